import { TestBed } from '@angular/core/testing';
import { PersistentService } from '../database/persistent.service';
import { User } from './user';

describe('User', () => {
  const employee = {
    access_token: 'digest',
    client_id: 'c1',
    extras: {
      users: [
        {
          uId: 'ABC',
          tag: 'Office A',
          roles: [
            { roleId: '1', roleAbbr: 'HHOA' },
            { roleId: '2', roleAbbr: 'ULVO' },
          ],
        },
        { uId: 'D', tag: ' office a ' },
        { uId: 'E', tag: 'Office B', roles: null },
        { uId: 'F', tag: '' },
      ],
      profile: { name: 'A. Roy', mobileNo: '9000000001' },
    },
  };
  let user: User;

  beforeEach(async () => {
    await TestBed.inject(PersistentService).setLogin({ user_name: '', mobile_no: '' });
    user = TestBed.inject(User);
    await user.remembered;
  });

  const remembered = (name: string) => vi.waitFor(() => expect(user.getLoginDetails()?.user_name).toBe(name));

  it('knows its IDs by name and in any case', () => {
    user.parseJSONObject(employee, '10');
    expect(user.getOfficeNames()).toEqual(['Office A', 'Office B', 'No Name']);
    expect([user.isUserExists('abc'), user.isUserExists('ab')]).toEqual([true, false]);
  });

  it('takes the role of the current ID', () => {
    user.parseJSONObject(employee, '10');
    user.setCurrentUserId('ABC');
    user.setCurrentRoleId('1');
    expect(user.getCurrentRoleAbbr()).toBe('HHOA');
    user.setCurrentUserId('D');
    expect([user.getCurrentRoleAbbr(), user.getModules()]).toEqual(['', []]);
  });

  it('starts each sign-in empty, though the last one was never ended', () => {
    user.parseJSONObject(employee, '10');
    user.setCurrentUserId('ABC');
    user.setCurrentRoleId('1');
    user.parseJSONObject({ access_token: 'other' }, '30');
    expect([user.getUserIds(), user.getCurrentUserId(), user.getCurrentRoleId(), user.getProfile()]).toEqual([
      [],
      '',
      '',
      undefined,
    ]);
    user.setGuestModules({ Pay: [] });
    user.parseJSONObject({}, '20');
    expect(user.getModules()).toEqual([]);
  });

  it('remembers employees only, past the sign-out', async () => {
    user.parseJSONObject(employee, '10');
    await remembered('A. Roy');
    user.clearInstance();
    user.parseJSONObject({ extras: { profile: { name: 'Pensioner', mobileNo: '9000000009' } } }, '20');
    expect(await TestBed.inject(PersistentService).getLogin()).toEqual({
      user_mobile: '9000000001',
      user_name: 'A. Roy',
    });
  });

  it('loses the profile with a reply that has none', () => {
    user.parseJSONObject(employee, '10');
    user.parseUserProfile({ users: [] });
    expect([user.getProfile(), user.getUserIds()]).toEqual([undefined, []]);
  });
});
