/*
 * Pins down three rules around choosing a secret: the sentence told for a weak password, the
 * latest birth date accepted, and when the whole form counts as valid. The first and last build
 * their form with newSecretForm from an entry of NEW_SECRET, so the settings are tested along with
 * the validators.
 */
import { latestBirthDate } from '../birth-date/birth-date.component';
import { newSecretForm } from './new-secret-form';
import { NEW_SECRET } from './new-secret-settings';
import { passwordMessage } from './password-message';

// A blank counts as a special character, "~" and "`" don't: "Abcdef1 " passes with its eight
// characters, "Abcdef1~`" fails.
it.each([
  ['', 'Must be at least 8 characters long, having at least 1 numeric, 1 uppercase, 1 lowercase, 1 special character.'],
  ['Abcdefg#', 'Must be having at least 1 numeric character .'],
  ['abcde1#', 'Must be at least 8 characters long , having at least 1 uppercase character .'],
  ['Abcdef1~`', 'Must be having at least 1 special character .'],
  ['abcdefgh', 'Must be having at least 1 numeric , 1 uppercase , 1 special character .'],
  ['Abcdef1', 'Must be at least 8 characters long , having at least 1 special character .'],
  ['Abcde1 ', 'Must be at least 8 characters long .'],
  ['Abcdef1 ', undefined],
])('a new password like "%s": %s', (password, message) => {
  const { secret } = newSecretForm(NEW_SECRET.recovery, false).controls;
  secret.setValue(password);
  expect(secret.errors ? passwordMessage(secret.errors) : undefined).toBe(message);
});

// Months count from 0. Fourteen years before 29 February 2028 there was no such day, so the limit
// is 1 March 2014.
it('who is born on 29 February may sign up from 1 March on', () => {
  expect(latestBirthDate(new Date(2028, 1, 29))).toEqual(new Date(2014, 2, 1));
});

// An empty profile secret means no change. Once one is entered, the existing one is needed too.
it.each([
  ['profile', false, { secret: '' }, 'VALID'],
  ['profile', false, { secret: 'Better#99', repetition: 'Better#99' }, 'INVALID'],
  ['profile', false, { secret: 'Better#99', repetition: 'Better#99', existing: 'any' }, 'VALID'],
  ['registration', false, { secret: 'Better#99', repetition: 'Better#99', existing: '123' }, 'INVALID'],
  ['registration', true, { secret: '4321', repetition: '4321', existing: 'any' }, 'VALID'],
  ['registration', true, { secret: '432', repetition: '432', existing: 'any' }, 'INVALID'],
] as const)('%s, QPIN: %s, %j is %s', (screen, isPin, values, status) => {
  const form = newSecretForm(NEW_SECRET[screen], isPin);
  form.patchValue(values);
  expect(form.status).toBe(status);
});
