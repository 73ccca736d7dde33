import { latestBirthDate } from '../birth-date/birth-date.component';
import { USUAL_SIGNS } from '../inputs/password-rules';
import { newSecretForm } from './new-secret-form';
import { passwordMessage } from './password-message';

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
  const { secret } = newSecretForm({ signs: USUAL_SIGNS, differs: '' }, false).controls;
  secret.setValue(password);
  expect(secret.errors ? passwordMessage(secret.errors) : undefined).toBe(message);
});

it('who is born on 29 February may sign up from 1 March on', () => {
  expect(latestBirthDate(new Date(2028, 1, 29))).toEqual(new Date(2014, 2, 1));
});
