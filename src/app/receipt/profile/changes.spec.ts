/*
 * Checks what changes() lists when typed values are held against stored ones. Each case lays its
 * edits over the stored profile and expects the labels and values as they would be shown, in the
 * order of the list.
 */
import type { PersonalDetails } from '../personal-fields/personal-form';
import { ProfileValues, changes } from './changes';

const option = (key: string, val: string) => ({ key, val });
/**
 * The gender has an empty key on purpose of the comparison: picking { key: 'F', val: 'Female' } is
 * no change, because changes() compares the `val` of a choice.
 */
const stored: PersonalDetails = {
  firstName: 'Rama',
  middleName: 'Devi',
  lastName: 'Das',
  birthDate: new Date(1990, 11, 25),
  gender: option('', 'Female'),
  email: 'rama@example.org',
  address: '12 Lake Road',
  address2: 'North',
  state: option('10', 'Norvale'),
  pincode: '700001',
  govtId: option('2', 'PAN Card'),
  cardNo: 'ABCDE1234F',
};
/**
 * Stored details have no such members; changes() reads a missing one as '', so these empty values
 * count as unchanged.
 */
const nothingNew = { password: '', qPin: '', securityQuestion: null, securityAnswer: '' };
const typed = (edits: Partial<ProfileValues>): ProfileValues => ({ ...stored, ...nothingNew, ...edits });

// Dates are compared by day, so nine o'clock on the stored day is no change. An ID removed with
// its number gives one entry, for the type. The stars of a password or an answer match its length,
// three for 'Red'.
it.each<[string, Partial<ProfileValues>, string[]]>([
  ['nothing', {}, []],
  [
    'the same day and choice, picked again',
    { birthDate: new Date(1990, 11, 25, 9), gender: option('F', 'Female') },
    [],
  ],
  [
    'what may be missing',
    { middleName: '', birthDate: null, email: '', address2: '' },
    ['Middle Name: [Deleted]', 'Date of Birth: [Deleted]', 'Email: [Deleted]', 'Address Line2: [Deleted]'],
  ],
  ['an ID and its number', { govtId: null, cardNo: '' }, ['Govt. ID Type: [Deleted]']],
  ['a number', { cardNo: 'ABCDE1234G' }, ['ID No.: ABCDE1234G']],
  [
    'a password and a question',
    { password: 'Better#9', securityQuestion: option('2', 'Which?'), securityAnswer: 'Red' },
    ['Password: ********', 'Security Question: Which?', 'Security Answer: ***'],
  ],
  ['a QPIN', { qPin: '4321' }, ['QPIN: ****']],
  [
    'all else',
    {
      firstName: 'Rita',
      lastName: 'Roy',
      birthDate: new Date(1991, 0, 5),
      gender: option('O', 'Other'),
      email: 'r@example.org',
      address: '1 Hill Road',
      state: option('11', 'Eastmark'),
      pincode: '700002',
    },
    [
      'First Name: Rita',
      'Last Name: Roy',
      'Birth Date: 05-01-1991',
      'Gender: Other',
      'Email ID: r@example.org',
      'Address Line1: 1 Hill Road',
      'State: Eastmark',
      'Pin: 700002',
    ],
  ],
])('lists %s', (_, edits, expected) => {
  expect(changes(stored, typed(edits)).map(({ label, val }) => `${label}: ${val}`)).toEqual(expected);
});
