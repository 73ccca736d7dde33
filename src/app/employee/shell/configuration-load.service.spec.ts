/*
 * Tests the configuration load, together with Connectivity where the two share the question about
 * another try. Controller, dialogs, exit and error service are stubs, while localStorage is real
 * and carries the time of the last load. The stubs are shared by all tests, so beforeEach resets
 * them before it creates a new ConfigurationLoad. Failures and open questions are played through
 * by choosing what the stubs return, and when.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { Subject, of, throwError } from 'rxjs';
import { AppExit } from '../../core/app-exit/app-exit.service';
import { Config } from '../../core/employee-configuration/config';
import { DialogsService } from '../../core/dialogs/dialogs.service';
import { ErrorService } from '../../core/employee-requests/error.service';
import { ReqResControllerService } from '../../core/employee-requests/req-res-controller.service';
import { ConfigurationLoad } from './configuration-load.service';
import { Connectivity } from './connectivity.service';

/**
 * Fails with a bare text, since the load passes the error to showToast as it is.
 */
const failed = () => throwError(() => 'Service Unavailable');

describe('the configuration load', () => {
  const controller = { getConfiguration: vi.fn(), getPavexConfiguration: vi.fn() };
  const dialogs = { confirm: vi.fn(), alert: vi.fn(), showToast: vi.fn() };
  const appExit = { exit: vi.fn() };
  const errors = { isDeciding: false, sentToStore: new Subject<void>() };
  const isConfLoaded = new Subject<true>();
  let load: ConfigurationLoad;

  beforeEach(() => {
    // This also drops the return values, so the successful answers have to be set again after it.
    vi.resetAllMocks();
    localStorage.clear();
    // ConfigurationLoad subscribes in its constructor and doesn't unsubscribe. A new Subject keeps
    // the instances of earlier tests from reacting, and it has to be in place before the inject
    // below.
    Object.assign(errors, { isDeciding: false, sentToStore: new Subject() });
    controller.getConfiguration.mockReturnValue(of(true));
    controller.getPavexConfiguration.mockReturnValue(of(true));
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: ReqResControllerService, useValue: controller },
        { provide: DialogsService, useValue: dialogs },
        { provide: AppExit, useValue: appExit },
        { provide: ErrorService, useValue: errors },
        { provide: Config, useValue: { isConfLoaded } },
      ],
    });
    load = TestBed.inject(ConfigurationLoad);
  });

  // The rows are no stored time, a stored one and a text that is no number; the first and last
  // both count as 0. Months start at 0, so the 5 is June.
  it.each([
    [null, '0', new Date(0)],
    [String(Date.UTC(2024, 5, 1)), '1717200000000', new Date(Date.UTC(2024, 5, 1))],
    ['no time', '0', new Date(0)],
  ])('asks for what changed since the last one: %s', (stored, lastLoadTm, at) => {
    if (stored) localStorage.setItem('lastLoadTime', stored);
    const two = (part: number) => String(part).padStart(2, '0');
    // Put together from local parts, as the service formats in local time, so the test holds in
    // any ordinary time zone. In UTC the second row gives 2024/06/01 00:00:00.
    const date = [at.getFullYear(), two(at.getMonth() + 1), two(at.getDate())].join('/');
    const body = { lastLoadTm, lastLoadDttm: `${date} ${two(at.getHours())}:${two(at.getMinutes())}:00` };

    load.getAppConfiguration();
    expect(controller.getConfiguration).toHaveBeenCalledWith(body);
    expect(controller.getPavexConfiguration).toHaveBeenCalledWith(body);
    // A precision of -4 allows a difference of less than 5,000 ms.
    expect(Number(localStorage.getItem('lastLoadTime'))).toBeCloseTo(Date.now(), -4);
  });

  it('repeats both steps on RETRY and leaves on EXIT', async () => {
    const loaded = vi.fn();
    isConfLoaded.subscribe(loaded);
    // The first step succeeds both times and only the second fails, yet a retry starts again from
    // the first.
    controller.getPavexConfiguration.mockReturnValueOnce(failed()).mockReturnValueOnce(failed());
    dialogs.confirm.mockResolvedValueOnce(true).mockResolvedValueOnce(false);

    load.getAppConfiguration();
    await vi.waitFor(() => expect(appExit.exit).toHaveBeenCalledTimes(1));
    expect(controller.getConfiguration).toHaveBeenCalledTimes(2);
    expect(dialogs.showToast).toHaveBeenCalledWith('Service Unavailable');
    expect(loaded).not.toHaveBeenCalled();
    // The first step alone doesn't count as a load, so no time is stored.
    expect(localStorage.getItem('lastLoadTime')).toBeNull();
  });

  it('leaves the way on to a dialog that the server asked for', async () => {
    // While the error service is deciding, neither the failure itself nor the two calls below may
    // open a question.
    errors.isDeciding = true;
    controller.getConfiguration.mockReturnValue(failed());
    load.getAppConfiguration();
    await load.retryConfig();
    await TestBed.inject(Connectivity).onOffline();
    expect(dialogs.confirm).not.toHaveBeenCalled();
    expect(dialogs.alert).not.toHaveBeenCalled();

    // The failed load is taken up again without a question.
    errors.sentToStore.next();
    expect(controller.getConfiguration).toHaveBeenCalledTimes(2);
  });

  it('offers another try after a network alert only when the load has failed', async () => {
    const connectivity = TestBed.inject(Connectivity);
    // Never answers by itself, so the load is still running when the network goes. The alert is
    // then shown, but no question follows it.
    const running = new Subject<true>();
    controller.getConfiguration.mockReturnValueOnce(running);
    load.getAppConfiguration();
    await connectivity.onOffline();
    expect(dialogs.alert).toHaveBeenCalledTimes(1);
    expect(dialogs.confirm).not.toHaveBeenCalled();

    let answer!: (again: boolean) => void;
    // Left unresolved, this keeps the question open until the test calls answer.
    dialogs.confirm.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
    running.error('Service Unavailable');
    await vi.waitFor(() => expect(dialogs.confirm).toHaveBeenCalledTimes(1));
    // The question is open already: an alert would close it in a browser.
    await connectivity.onOffline();
    expect(dialogs.alert).toHaveBeenCalledTimes(1);

    // The retry gets the successful answer set in beforeEach, since the running one was for a
    // single call. After that an alert brings no question again.
    answer(true);
    await vi.waitFor(() => expect(localStorage.getItem('lastLoadTime')).not.toBeNull());
    await connectivity.onOffline();
    expect(dialogs.alert).toHaveBeenCalledTimes(2);
    expect(dialogs.confirm).toHaveBeenCalledTimes(1);
  });
});
