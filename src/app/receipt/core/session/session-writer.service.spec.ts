import { TestBed } from '@angular/core/testing';
import { provideTestEnvironment } from '../../../core/environment/testing/test-environment';
import { P2ConfigService } from '../state/p2-config.service';
import { P2AuthService } from './p2-auth.service';
import { SessionWriter } from './session-writer.service';
import { p2Session } from '../state/storage-keys';

const token = { client_id: 'C', access_token: 'T', client_type: 'U', expires_in: 3600, created_at: 1 };
const answer = (...users: unknown[]) => ({ ...token, extras: { users } });

let writer: SessionWriter;
const end = vi.fn(() => sessionStorage.clear());

beforeEach(() => {
  sessionStorage.clear();
  localStorage.clear();
  end.mockClear();
  const auth = { provide: P2AuthService, useValue: { end } };
  TestBed.configureTestingModule({ providers: [provideTestEnvironment(), SessionWriter, auth] });
  writer = TestBed.inject(SessionWriter);
});

it.each([
  ['without a user', answer()],
  ['without a token', { ...answer({ uId: 'D1' }), access_token: null }],
  ['that is none', null],
])('an answer %s leaves no trace', (_, data) => {
  sessionStorage.setItem('c_data_3', 'digest');
  expect(writer.token(data)).toBeUndefined();
  expect([{ ...sessionStorage }, { ...localStorage }]).toEqual([{ c_data_3: 'digest' }, {}]);
});

it.each([
  [{ firstName: 'Anil', lastName: 'Roy', fullName: 'A. Roy' }, 'Anil Roy'],
  [{ lastName: 'Roy', fullName: 'অনিল রায়' }, 'অনিল রায়'],
  [{ lastName: 'Roy' }, 'Roy'],
  [{ userFirstName: 'Anil', userMiddleName: '', userLastName: 'Roy', firstName: 'A' }, 'Anil Roy'],
])('%j is greeted as %s', (names, shown) => {
  writer.token(answer(names));
  const state = TestBed.inject(P2ConfigService);
  expect([p2Session.get('u_data_n'), state.loggedInUserName(), state.loggedInProfile().userName]).toEqual(
    Array(3).fill(shown),
  );
});

it('whoever signs in takes the place of the one before, and only then', () => {
  writer.token(answer({ uId: 'D1' }));
  p2Session.set('loginInFlag', 'true');
  writer.token(answer());
  expect([end.mock.calls.length, p2Session.get('u_data')]).toEqual([0, { uId: 'D1' }]);
  writer.token(answer({ uId: 'D2' }));
  expect([end.mock.calls.length, p2Session.get('u_data')]).toEqual([1, { uId: 'D2' }]);
  expect(p2Session.has('loginInFlag')).toBe(false);
});

it('a user who has changed his name keeps all else', () => {
  writer.changed({ userFirstName: 'রমা' });
  expect(p2Session.has('u_data')).toBe(false);

  const roles = [{ roleId: '1', roleAbbr: 'PUBL', roleDesc: 'Public' }];
  writer.token(answer({ id: '501', mobileNo: '9000000011', firstName: 'Rama', lastName: 'Das', roles }));
  writer.changed({ userFirstName: 'রমা', userMiddleName: '', userLastName: 'দাস' });
  const state = TestBed.inject(P2ConfigService);
  expect(p2Session.get('u_data')).toMatchObject({ id: '501', firstName: 'Rama', userFirstName: 'রমা', roles });
  expect([p2Session.get('u_data_n'), state.loggedInUserName()]).toEqual(['রমা দাস', 'রমা দাস']);
  expect([state.loggedInProfile().userMobile, state.roles()]).toEqual(['9000000011', roles]);
});

it('a role without a description is not called by that of the one before', () => {
  writer.role({ roleAbbr: 'DEF', roleDesc: 'Defacement' });
  writer.role({ roleAbbr: 'MIS' });
  const { currentRole, currentRoleDesc } = TestBed.inject(P2ConfigService);
  expect([p2Session.get('o_data_8'), currentRole(), currentRoleDesc()]).toEqual(['MIS', 'MIS', '']);
  expect(p2Session.has('o_data_9')).toBe(false);
});

it("a role's menu joins the public one once, however often it comes", () => {
  const row = (s_menu_text: string, s_menu_parent = 'Dashboard') => ({ s_menu_text, s_menu_parent, s_data: '[]' });
  p2Session.set('u_modules', [row('A'), row('B')]);
  for (let times = 0; times < 2; times++) writer.menu([row('B'), row('C'), row('B', 'C')]);
  expect(p2Session.get('u_modules')).toEqual([row('A'), row('B'), row('C'), row('B', 'C')]);
  expect(p2Session.get('allModule')).toEqual([row('B'), row('C'), row('B', 'C')]);
});
