/*
 * Checks both ways into a VendorSession, begin with the token server's answer and takeOver with a
 * client id and digest, against the environment's session and local storage. The request service
 * is mocked, so a test decides what the servers say and sees which calls go out. After a refusal
 * the whole of both storages is compared, since an answer without a usable user must leave no
 * trace. Both are emptied before each test, as the tests share them.
 */
import { TestBed } from '@angular/core/testing';
import { EMPTY, Observable, lastValueFrom, of, throwError } from 'rxjs';
import { provideTestEnvironment } from '../../core/environment/testing/test-environment';
import { ConfigService } from '../../core/portals/config.service';
import { P2DialogsService } from '../../receipt/core/dialogs/p2-dialogs.service';
import { P2ConfigService } from '../../receipt/core/state/p2-config.service';
import { VENDOR_SESSION, VendorSession } from './vendor-session.service';
import { YeltConfigService } from '../../receipt/core/vendor-servers/yelt-config.service';
import { YELTReqResControllerService } from '../../receipt/core/vendor-servers/yelt-reqres.controller.service';

/**
 * EMPTY completes without a value, which is enough for enter: it subscribes without waiting for an
 * answer.
 */
const injectValuesIntoSession = vi.fn(() => EMPTY);
const getYeltAuthUserDetails = vi.fn<() => Observable<unknown>>();
const role = { roleId: 61, roleAbbr: 'VNDR', roleDesc: 'Stamp Vendor' };
/**
 * Two roles, 61 and 62, so that a test can tell the first from the other.
 */
const user = { firstName: 'Gopal', lastName: 'Saha', roles: [role, { ...role, roleId: 62 }] };
const KEYS = { clientId: 'C', tokenDigest: 'digest' };
/**
 * begin looks for users under extras, while takeOver's answer has them at the top. Without
 * arguments the list is empty.
 */
const tokenFor = (...users: unknown[]) => ({ client_id: 'C', access_token: 'T', extras: { users } });

const authLogout = vi.fn<() => Observable<unknown>>();

let session: VendorSession;

beforeEach(() => {
  sessionStorage.clear();
  localStorage.clear();
  // The mock outlives a test, so earlier calls would otherwise break the check that it was not
  // called.
  injectValuesIntoSession.mockClear();
  const requests = {
    provide: YELTReqResControllerService,
    useValue: { authLogout, getYeltAuthUserDetails, injectValuesIntoSession },
  };
  const dialogs = { provide: P2DialogsService, useValue: {} };
  TestBed.configureTestingModule({ providers: [provideTestEnvironment(), VENDOR_SESSION, requests, dialogs] });
  TestBed.inject(ConfigService).isYELT.set(true);
  session = TestBed.inject(VendorSession);
});

it.each([
  ['nobody', tokenFor()],
  ['a user without a role', tokenFor({ ...user, roles: [] })],
  ['a user, but no token', { extras: { users: [user] } }],
])('an answer with %s signs nobody in, and leaves all as it was', (_, data) => {
  // Something to lose: a refusal must neither add keys nor clear those already there.
  sessionStorage.setItem('c_data_3', 'digest');
  expect(session.begin(data)).toBe(false);
  expect([{ ...sessionStorage }, { ...localStorage }]).toEqual([{ c_data_3: 'digest' }, {}]);
  expect(TestBed.inject(YeltConfigService).isLoggedIn()).toBe(false);
  expect(injectValuesIntoSession).not.toHaveBeenCalled();
});

it.each([
  ['nobody', of({ users: [] })],
  ['a user without a role', of({ users: [{ firstName: 'Gopal' }] })],
  ['no answer', throwError(() => 'Request timed out.')],
])('a session taken over for %s leaves no keys', async (_, answer) => {
  getYeltAuthUserDetails.mockReturnValue(answer);
  const error = vi.fn();
  session.takeOver(KEYS, vi.fn()).subscribe({ error });
  // takeOver decides in an async step, so even a ready answer fails only after subscribe has
  // returned.
  await vi.waitFor(() => expect(error).toHaveBeenCalled());
  expect([{ ...sessionStorage }, { ...localStorage }]).toEqual([{}, {}]);
  expect(TestBed.inject(YeltConfigService).isLoggedIn()).toBe(false);
});

it('signs a vendor in for his portal alone, in his first role', async () => {
  getYeltAuthUserDetails.mockReturnValue(of({ users: [user] }));
  await lastValueFrom(session.takeOver(KEYS, vi.fn()));
  expect(sessionStorage.getItem('userSessionData')).toBeTruthy();
  expect(session.begin(tokenFor(user))).toBe(true);
  // takeOver left the user under this key; a later begin must not leave him there.
  expect(sessionStorage.getItem('userSessionData')).toBeNull();
  const { isLoggedIn, currentRole, loggedInUserName } = TestBed.inject(YeltConfigService);
  expect([isLoggedIn(), currentRole(), loggedInUserName()]).toEqual([true, '61', 'Gopal Saha']);
  expect(TestBed.inject(P2ConfigService).isLoggedIn()).toBe(false);
  expect(injectValuesIntoSession).toHaveBeenLastCalledWith({ ...role, roleId: '61' });
});

it.each([
  ['stays', false, 'Old'],
  ['gives way, and is signed out at the servers', true, 'C'],
])('who is signed in as somebody else is asked, and %s', async (_, gives, client) => {
  // Rama has mobileNo 1 and the arriving user has none, so isSame fails on that field and takeOver
  // asks mayReplace. The client id Old also differs from C, which leads to auth.end instead of
  // clearSessionData.
  session.begin({ ...tokenFor({ ...user, firstName: 'Rama', mobileNo: '1' }), client_id: 'Old' });
  getYeltAuthUserDetails.mockReturnValue(of({ users: [user] }));
  const ended: unknown[] = [];
  // Records the client id held at the moment of the logout call: Old shows that the call goes out
  // before useKeys writes C.
  authLogout.mockImplementation(() => of(ended.push(sessionStorage.getItem('o_data_6'))));
  expect(await lastValueFrom(session.takeOver(KEYS, async () => gives))).toBe(gives);
  expect(ended).toEqual(gives ? ['Old'] : []);
  expect([sessionStorage.getItem('o_data_6'), localStorage.getItem('o_data_6')]).toEqual([client, client]);
  expect(TestBed.inject(YeltConfigService).loggedInUserName()).toBe(gives ? 'Gopal Saha' : 'Rama Saha');
});
