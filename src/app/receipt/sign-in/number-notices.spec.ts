import { registrationOf } from '../core/state/registration';
import { noticeOf } from './number-notices';

const flags = (isReg: string, isWebReg: string, isMobReg: string) => ({ isReg, isWebReg, isMobReg });

it.each([
  ['web', flags('N', 'N', 'N'), 'Mobile no is not registered.', '/p2-register'],
  ['app', flags('N', 'N', 'N'), 'Mobile no is not registered.', '/p2-register'],
  ['web', flags('Y', 'Y', 'N'), undefined, undefined],
  ['app', flags('Y', 'N', 'Y'), undefined, undefined],
  ['web', flags('Y', 'N', 'Y'), 'Mobile no is not registered in web.<br/>Set your web password', '/p2-register'],
  ['app', flags('Y', 'Y', 'N'), 'Mobile no is not registered in mobile app.<br/>Set your Q-PIN', '/p2-register'],
  ['web', flags('Y', 'N', 'N'), 'Set your web password', '/p2-forgotPassword'],
  ['app', flags('Y', 'N', 'N'), 'Set your Q-PIN', '/p2-forgotPassword'],
])('%s, %j: "%s" leads to %s', (build, answer, message, leadsTo) => {
  const notice = noticeOf(registrationOf(answer, build === 'app'), build === 'app');
  expect([notice?.message, notice?.leadsTo]).toEqual([message, leadsTo]);
});
