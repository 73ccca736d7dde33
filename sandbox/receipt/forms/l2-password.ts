/*
 * Lets a signed-in user set a high-security password, proven by a one-time code. The refusal
 * compares the two entries and ties the mobile number to the code; only then does `follows` store
 * the password with the member who has that number. The save has no series, so the password does
 * not enter the records of sent forms.
 */
import type { ServedForm } from './served-form';

/**
 * Each lookahead demands one kind of character and the end sets the length. 'Abcdef1!' has eight
 * characters and passes; 'abcdef1!' lacks a capital. A space counts as a sign, being neither
 * letter nor digit.
 */
const RULE = '^(?=.*[0-9])(?=.*[A-Z])(?=.*[a-z])(?=.*[^A-Za-z0-9]).{8,20}$';

/** The high-security password of administrators. The screen that leads here hands over `mobile_flag`, "M" or "W". */
export const L2_PASSWORD: ServedForm = {
  definitions: [
    {
      id: 'pvx.l2password.set',
      header: 'Set High Security Password',
      type: 'eform',
      fields: [
        { id: 'mobile_flag', type: 'hidden', label: 'Source', seq: '1', mandatory: 'Y' },
        { id: 'uId', type: 'session', label: 'User', seq: '2' },
        {
          id: 'l2Password',
          type: 'password',
          label: 'New password',
          seq: '10',
          mandatory: 'Y',
          defaults: { 'hash-type': 'sha512', hint: 'With a digit, a capital, a small letter and a sign' },
          validations: { 'validation-regex': RULE, 'validation-regex-hint': '8 to 20 characters of all four kinds' },
        },
        {
          id: 'l2PasswordAgain',
          type: 'password',
          label: 'New password again',
          seq: '20',
          mandatory: 'Y',
          defaults: { 'hash-type': 'sha512' },
          validations: { confirmPasswordValidation: { fieldId: 'l2Password' } },
        },
        {
          id: 'mob',
          type: 'tel',
          label: 'Mobile No',
          seq: '30',
          mandatory: 'Y',
          defaults: { value: '#session.mobileNo#', minlength: '10', maxlength: '10' },
        },
        { id: 'proof', type: 'otp', label: 'OTP', seq: '40', mandatory: 'Y' },
        { id: 'btnSubmit', type: 'button', label: 'Set Password', seq: '90', action: 'pvx.l2password.save' },
      ],
    },
  ],
  saves: {
    'pvx.l2password.save': {
      told: () => 'Your high-security password has been set.',
      // Both password fields name the same `hash-type`, so equal entries stay equal when they are
      // compared here.
      refusal: ({ l2Password, l2PasswordAgain, mob }, { provenNumber }) => {
        if (l2Password !== l2PasswordAgain) return 'The two passwords differ.';
        // The member is looked up by `mob` afterwards. Without this test a code sent to one number
        // could set the password of somebody with another.
        return mob === provenNumber ? undefined : 'The code was sent to another number.';
      },
      // Takes the first member with this number and changes nothing if there is none.
      follows: ({ l2Password, mob }, { state }) => {
        const member = state.portals.members.find(({ user }) => user.mobileNo === mob);
        if (member) member.highSecurity = String(l2Password);
      },
    },
  },
};
