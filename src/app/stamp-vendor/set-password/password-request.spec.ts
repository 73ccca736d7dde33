/*
 * Checks that only the exact texts 'FORGOT' and 'RESET' choose those modes, that anything else
 * means a first password, and that each mode adds just its own field.
 */
import { TITLES, modeFrom, passwordRequest } from './password-request';

it.each([
  [null, 'Set Stamp Vendor Password', {}],
  ['forgot', 'Set Stamp Vendor Password', {}],
  ['FORGOT', 'Forgot Stamp Vendor Password?', { forgetPwdFlag: 'Y' }],
  ['RESET', 'Reset Stamp Vendor Password', { curPwd: '#old' }],
])('mode %s: "%s", sends %j', (text, title, more) => {
  const mode = modeFrom(text);
  const request = passwordRequest(mode, '98', { secret: 'new', existing: 'old' }, (plain) => `#${plain}`);
  expect([TITLES[mode], request]).toEqual([title, { mob: '98', newPwd: '#new', ...more }]);
});
