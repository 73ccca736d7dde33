import { factFrom } from './proofs';
import { recoveryStartFrom } from './recovery-account';
import { resetRequest } from './reset-request';

const digest = (text: string) => `#${text}`;

it.each([
  [{ hasDob: 'Y', hasEmail: 'Y' }, 'D'],
  [{ hasDob: 'N', hasEmail: 'Y', hasPin: 'Y' }, 'E'],
  [{ hasGovtId: 'Y', hasPin: 'Y' }, 'G'],
  [{ hasPin: 'Y' }, 'P'],
  [{ hasBirthYear: 'Y' }, undefined],
])('of %j, %s stands in for the answer', (check, type) => expect(factFrom(check)).toBe(type));

it.each([
  [false, { typeId: '10', qpin: '', webPaswd: '#secret' }],
  [true, { typeId: '20', qpin: '#secret', webPaswd: '' }],
])('sets one secret, in the order of the servers (QPIN: %s)', (isPin, parts) => {
  const account = { id: 7, questionId: 2 };
  const given = { mobileNo: '9000000011', account, secret: 'secret', isPin };
  const request = resetRequest({ ...given, proof: { type: 'S', text: ' Blue' } }, digest);
  expect(request).toEqual({
    ...parts,
    pavexUserId: 7,
    loginId: '',
    mob: '9000000011',
    secId: 2,
    secType: 'S',
    secAns: '# Blue',
    deviceId: 'P71029',
  });
  expect(Object.keys(request).join()).toBe(
    'typeId,pavexUserId,loginId,mob,qpin,secId,secType,secAns,deviceId,webPaswd',
  );
  const byOther = resetRequest({ ...given, existing: 'other', deviceId: 'X12345' }, digest);
  const secrets = { qpin: isPin ? '#secret' : '#other', webPaswd: isPin ? '#other' : '#secret' };
  expect(byOther).toMatchObject({ ...secrets, secId: '', secAns: '', deviceId: 'X12345' });
  expect(byOther).not.toHaveProperty('secType');
});

it.each([
  [null, 'link', ''],
  [{ navigationId: 2 }, 'link', ''],
  [{ data: { users: [{ id: '5', mobileNo: '9000000034', secId: '2' }] } }, 'expired', '9000000034'],
  [{ mobileNo: '9000000037', pavexUserId: '5', pavexSeqQsId: '2', forAdmin: true }, 'first', '9000000037'],
  [{ mobileNo: '9000000037' }, 'link', ''],
])('%j is the way of who comes by "%s"', (state, way, mobileNo) => {
  const account = way === 'link' ? {} : { id: '5', questionId: '2' };
  expect(recoveryStartFrom(state)).toEqual({ way, mobileNo, account });
});
