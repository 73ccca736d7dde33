/*
 * Goes through combinations of the three flags: registering or a first password rules out signing
 * in, both can be offered together, and undefined, null or a small 'y' offer nothing.
 */
import { offersFrom } from './number-offers';

it.each([
  ['N', 'Y', 'N', 'signIn'],
  ['N', 'Y', 'Y', 'register'],
  ['N', 'N', 'Y', 'register'],
  ['N', 'N', 'N', ''],
  ['Y', 'Y', 'N', 'firstPassword'],
  ['Y', 'N', 'N', 'firstPassword'],
  ['Y', 'Y', 'Y', 'register,firstPassword'],
  [undefined, 'y', null, ''],
])('pwdResetFlag %s, loginBtn %s, registerBtn %s: %s', (pwdResetFlag, loginBtn, registerBtn, offered) => {
  const offers = Object.entries(offersFrom({ pwdResetFlag, loginBtn, registerBtn }));
  expect(offers.flatMap(([name, isOffered]) => (isOffered ? name : [])).join()).toBe(offered);
});
