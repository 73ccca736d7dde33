/*
 * Checks how a reloaded page settles its stored session: a fake server answer is fed into
 * SessionRestore, and the signals of both portals' states and the router calls show the outcome.
 * The table covers a single answer per case, the last test repeated asking under fake timers. Both
 * build on provide(), which fills sessionStorage and wires the injector, so it must run before
 * SessionRestore is injected. The sign-in flag is set by the tests themselves, since it decides
 * whether the user counts as signed in to that portal.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { Observable, Subject, throwError } from 'rxjs';
import { provideTestEnvironment } from '../../core/environment/testing/test-environment';
import { TransportFailure } from '../../core/request/exchange';
import { ConfigService } from '../../core/portals/config.service';
import { P2DialogsService } from '../core/dialogs/p2-dialogs.service';
import { YeltConfigService } from '../core/vendor-servers/yelt-config.service';
import { YELTReqResControllerService } from '../core/vendor-servers/yelt-reqres.controller.service';
import { P2ReqResControllerService } from '../core/request/p2-reqres.controller.service';
import { P2ConfigService } from '../core/state/p2-config.service';
import { p2Session } from '../core/state/storage-keys';
import { SessionRestore } from './session-restore.service';

const showToast = vi.fn();

function provide(portal: string, asked: () => Observable<'S'>) {
  sessionStorage.clear();
  p2Session.set('o_data_6', 'client');
  p2Session.set('o_data_7', 'digest');
  // The null entry stands in for a gap in the list of roles. It must be dropped on the way into
  // the state: the table expects one role, not two.
  p2Session.set('u_data', { roles: [null!, { roleId: '61', roleAbbr: 'PUBL' }] });
  // The service of the portal that is not open gets an empty object. A call that strayed there
  // would throw a TypeError, which ask() counts as 'unknown', so the session would be forgotten
  // and the rows with "S" would fail.
  const [own, other] = [P2ReqResControllerService, YELTReqResControllerService];
  TestBed.configureTestingModule({
    providers: [
      provideTestEnvironment(),
      { provide: portal === 'vendor' ? other : own, useValue: { verifyAuthDetailsFromSession: asked } },
      { provide: portal === 'vendor' ? own : other, useValue: {} },
      { provide: P2DialogsService, useValue: { showToast } },
    ],
  });
  TestBed.inject(ConfigService).isYELT.set(portal === 'vendor');
  // The redirect to the vendor's login runs through the real P2AuthService and ends at this spy,
  // so no route has to exist.
  return vi.spyOn(TestBed.inject(Router), 'navigateByUrl').mockResolvedValue(true);
}

it.each([
  ['S', 'receipt', 'loginInFlag', true],
  ['F', 'receipt', 'loginInFlag', false],
  ['S', 'vendor', 'vendorInFlag', true],
  ['F', 'vendor', 'vendorInFlag', false],
  // Signed in by a form of the servers, and so not for the vendor's dashboard.
  ['S', 'vendor', 'loginInFlag', false],
  // No answer: the page may have been left while it asked.
  [new TransportFailure('status'), 'receipt', 'loginInFlag', true],
] as const)(
  'after a reload the servers\' "%s" says whether a session of the %s portal with its %s is open',
  async (answer, portal, flag, isOpen) => {
    // A Subject holds the answer back, so that the state can be looked at while the check is still
    // under way.
    const check = new Subject<'S'>();
    const navigate = provide(portal, () => check);
    p2Session.set(flag, 'true');
    const states = [P2ConfigService, YeltConfigService].map((state) => TestBed.inject(state));
    const { isLoggedIn, isSessionChecked, roles } = portal === 'vendor' ? states[1]! : states[0]!;
    const checked = TestBed.inject(SessionRestore).loadSessionData();
    expect(isSessionChecked()).toBe(false);

    // lastValueFrom() settles on completion, so "S" needs both calls. "F" arrives as an error: it
    // is no TransportFailure and hence means 'unknown', while the TransportFailure of the last row
    // means 'no answer'.
    if (answer === 'S') check.next('S');
    if (answer === 'S') check.complete();
    else check.error(answer);
    await checked;
    expect([isSessionChecked(), isLoggedIn(), roles().length]).toEqual([true, isOpen, Number(answer !== 'F')]);
    // Counts over both states: an open session may show up in one portal, never in the two at
    // once.
    expect(states.filter((state) => state.isLoggedIn())).toHaveLength(Number(isOpen));
    // The vendor's screens can do nothing without it.
    expect(navigate.mock.calls).toEqual(answer === 'F' && portal === 'vendor' ? [['/yelt-login']] : []);
    // The row without an answer leaves askAgain() waiting on a real ten-second timer. Finding
    // o_data_6 gone, it would stop instead of asking once more.
    sessionStorage.clear();
  },
);

it('a session that the servers say nothing of goes on, and they are asked until they do', async () => {
  vi.useFakeTimers();
  const answers = [new TransportFailure('status'), new TransportFailure('timeout'), 'F'];
  // The factory runs at each subscription, so every attempt takes the next answer off the list.
  const navigate = provide('vendor', () => throwError(() => answers.shift()));
  p2Session.set('vendorInFlag', 'true');
  // The mock is shared by the whole file, and the row without an answer has already called it.
  showToast.mockClear();
  await TestBed.inject(SessionRestore).loadSessionData();
  const { isLoggedIn } = TestBed.inject(YeltConfigService);
  await vi.advanceTimersByTimeAsync(10_000);
  // The second failure has come by now. The toast still counts one, because askAgain() shows it
  // before its loop and not within it.
  expect([isLoggedIn(), showToast.mock.calls.length, navigate.mock.calls.length]).toEqual([true, 1, 0]);
  await vi.advanceTimersByTimeAsync(10_000);
  // The third answer, "F" after 20 seconds, is a verdict: the list is used up, the session
  // forgotten and the vendor sent to the login.
  expect([isLoggedIn(), answers.length, navigate.mock.calls]).toEqual([false, 0, [['/yelt-login']]]);
  expect(p2Session.has('o_data_6')).toBe(false);
  vi.useRealTimers();
});
