/*
 * Checks how a session counts its requests, admits actions and goes back, with dialogs, routes and
 * user replaced by stubs. Each test gets a new session that was opened on `/leave`, while the
 * spies are shared and cleared beforehand.
 */
import { TestBed } from '@angular/core/testing';
import { Subject, of, throwError } from 'rxjs';
import { provideTranslateService } from '@ngx-translate/core';
import { DialogsService } from '../../core/dialogs/dialogs.service';
import { CustomRouteService } from '../../core/navigation/custom-route.service';
import { User } from '../../core/employee-session/user';
import { OpenedApplication } from '../menu/application-hand-over.service';
import { ApplicationSession } from './application-session';

describe('a visit of an application screen', () => {
  const dialogs = { showLoader: vi.fn(), clearToast: vi.fn(), hideLoader: vi.fn(), alert: vi.fn() };
  const routes = { getCurrentRouteUrl: vi.fn(), pop: vi.fn() };
  let session: ApplicationSession;

  beforeEach(() => {
    vi.clearAllMocks();
    dialogs.alert.mockResolvedValue(undefined);
    // Comes before the injection below, because the session keeps the path it finds at its
    // creation and `leave` compares with it.
    routes.getCurrentRouteUrl.mockReturnValue('/leave');
    TestBed.configureTestingModule({
      providers: [
        ApplicationSession,
        provideTranslateService(),
        { provide: OpenedApplication, useValue: { heading: '' } },
        { provide: DialogsService, useValue: dialogs },
        { provide: CustomRouteService, useValue: routes },
        { provide: User, useValue: { isApplicant: () => true, getCurrentRole: () => undefined } },
      ],
    });
    session = TestBed.inject(ApplicationSession);
  });

  it('keeps one loader up from the first request to the end of the last, however each ends', () => {
    const [first, second] = [new Subject(), new Subject()];
    session.load(first).subscribe();
    // The empty handler keeps RxJS from reporting the failure as an unhandled error.
    session.load(second).subscribe({ error: () => undefined });
    // Begins and ends at once while two others run, so the loader must stay.
    session.load(of(1)).subscribe();
    first.complete();
    expect(dialogs.hideLoader).not.toHaveBeenCalled();
    second.error('failed');
    expect([dialogs.showLoader, dialogs.hideLoader].map((call) => call.mock.calls.length)).toEqual([1, 1]);
  });

  it('ends its requests when it closes, but not a download', () => {
    const [lookup, download] = [new Subject(), new Subject()];
    session.load(lookup).subscribe();
    session.counted(download).subscribe();
    session.ngOnDestroy();
    expect([lookup.observed, download.observed]).toEqual([false, true]);
    // `closed` replays its signal, so even a request made after the closing is never subscribed
    // to.
    session.load(lookup).subscribe();
    expect(lookup.observed).toBe(false);
  });

  it('takes one action at a time, and the next after an abandoned or failed one', async () => {
    const answer = new Subject<string>();
    const action = vi.fn(() => session.ask(answer));
    const running = session.act(action);
    // Returns at once, without calling the action, since the first still waits for its answer.
    await session.act(action);
    expect([action.mock.calls.length, session.busy()]).toEqual([1, true]);

    // Completing without a value makes `ask` reject with an `EmptyError`, which `act` swallows:
    // `running` resolves.
    answer.complete();
    await running;
    expect(session.busy()).toBe(false);

    // Any other error reaches the caller, yet the session is free again.
    await expect(session.act(() => session.ask(throwError(() => new Error('fault'))))).rejects.toThrow('fault');
    expect(session.busy()).toBe(false);
  });

  it('tells the first failure only, and goes back once', async () => {
    // The second call ends at `hasFailed`; the first shows its alert and then leaves, so the
    // further `leave` does nothing.
    await Promise.all([session.failAndLeave('FIRST'), session.failAndLeave('SECOND')]);
    session.leave();
    expect([dialogs.alert.mock.calls.length, routes.pop.mock.calls.length]).toEqual([1, 1]);
  });

  // In the second case the route is still `/leave`: only the flag set by `ngOnDestroy` prevents
  // the step back.
  it.each([
    ['another screen is shown', () => routes.getCurrentRouteUrl.mockReturnValue('/dashboard')],
    ['it was left and opened again', () => session.ngOnDestroy()],
  ])('does not go back once %s', (_when, happens) => {
    happens();
    session.leave();
    expect(routes.pop).not.toHaveBeenCalled();
  });
});
