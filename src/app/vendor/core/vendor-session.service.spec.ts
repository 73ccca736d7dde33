/*
 * Checks that VendorSession signs in a vendor who has a role, and otherwise changes nothing. begin
 * gets a token answer and takeOver the users' answer itself, and both reply with a boolean at
 * once. The tests look at storage, the state in YeltConfigService and the calls to the mocked
 * request service.
 */
import { TestBed } from '@angular/core/testing';
import { EMPTY } from 'rxjs';
import { provideTestEnvironment } from '../../core/environment/testing/test-environment';
import { P2ConfigService } from '../../receipt/core/state/p2-config.service';
import { VENDOR_SESSION, VendorSession } from './vendor-session.service';
import { YeltConfigService } from './yelt-config.service';
import { YELTReqResControllerService } from './yelt-reqres.controller.service';

const injectValuesIntoSession = vi.fn(() => EMPTY);
const role = { roleId: 61, roleAbbr: 'VNDR', roleDesc: 'Stamp Vendor' };
/**
 * The roles differ only in roleId, so the result shows which one was taken.
 */
const user = { firstName: 'Gopal', lastName: 'Saha', roles: [role, { ...role, roleId: 62 }] };
const tokenFor = (...users: unknown[]) => ({ client_id: 'C', access_token: 'T', extras: { users } });

let session: VendorSession;

beforeEach(() => {
  sessionStorage.clear();
  localStorage.clear();
  injectValuesIntoSession.mockClear();
  const requests = { provide: YELTReqResControllerService, useValue: { injectValuesIntoSession } };
  TestBed.configureTestingModule({ providers: [provideTestEnvironment(), VENDOR_SESSION, requests] });
  session = TestBed.inject(VendorSession);
});

// A row brings its own call, so both ways in are held to the same rule: false, and no change.
it.each<[string, (session: VendorSession) => boolean]>([
  ['a token for nobody', (session) => session.begin(tokenFor())],
  ['a token for a user without a role', (session) => session.begin(tokenFor({ ...user, roles: [] }))],
  ['a user without a token', (session) => session.begin({ extras: { users: [user] } })],
  ['a hand-over of nobody', (session) => session.takeOver({ users: [] })],
  ['a hand-over of a user without a role', (session) => session.takeOver({ users: [{ firstName: 'Gopal' }] })],
])('%s signs nobody in, and leaves all as it was', (_, enter) => {
  // A key from before, which shows that a refusal does not clear storage either.
  sessionStorage.setItem('c_data_3', 'digest');
  expect(enter(session)).toBe(false);
  expect([{ ...sessionStorage }, { ...localStorage }]).toEqual([{ c_data_3: 'digest' }, {}]);
  expect(TestBed.inject(YeltConfigService).isLoggedIn()).toBe(false);
  expect(injectValuesIntoSession).not.toHaveBeenCalled();
});

it('signs a vendor in for his portal alone, in his first role', () => {
  // takeOver alone has to put the user under userSessionData; begin, called next, has to leave
  // that key empty.
  session.takeOver({ users: [user] });
  expect(sessionStorage.getItem('userSessionData')).toBeTruthy();
  expect(session.begin(tokenFor(user))).toBe(true);
  expect(sessionStorage.getItem('userSessionData')).toBeNull();
  const { isLoggedIn, currentRole, loggedInUserName } = TestBed.inject(YeltConfigService);
  expect([isLoggedIn(), currentRole(), loggedInUserName()]).toEqual([true, '61', 'Gopal Saha']);
  expect(TestBed.inject(P2ConfigService).isLoggedIn()).toBe(false);
  // roleId goes in as the number 61 and has to arrive as text, with the abbreviation and
  // description unchanged.
  expect(injectValuesIntoSession).toHaveBeenLastCalledWith({ ...role, roleId: '61' });
});
