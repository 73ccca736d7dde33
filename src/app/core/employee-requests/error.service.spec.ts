import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideTranslateService } from '@ngx-translate/core';
import { AppExit } from '../app-exit/app-exit.service';
import { DialogsService } from '../dialogs/dialogs.service';
import { FileDirService } from '../files/file-dir.service';
import { CustomRouteService } from '../navigation/custom-route.service';
import { SharedDataService } from '../navigation/shared-data.service';
import { ConfigService } from '../portals/config.service';
import { User } from '../employee-session/user';
import { ErrorService } from './error.service';

describe('ErrorService', () => {
  /** Dialogs stay open until the test presses a button. */
  const press: ((answer: boolean) => void)[] = [];
  const open = () => new Promise<boolean>((resolve) => press.push(resolve));
  const dialogs = { alert: vi.fn(open), confirm: vi.fn(open) };
  const exit = { exit: vi.fn(), openStore: vi.fn() };
  const files = { removeDirectory: vi.fn(async () => undefined as void) };
  let errors: ErrorService;

  beforeEach(() => {
    press.length = 0;
    vi.clearAllMocks();
    TestBed.configureTestingModule({
      providers: [
        provideRouter([{ path: '**', children: [] }]),
        provideTranslateService(),
        { provide: DialogsService, useValue: dialogs },
        { provide: AppExit, useValue: exit },
        { provide: FileDirService, useValue: files },
      ],
    });
    errors = TestBed.inject(ErrorService);
    TestBed.inject(User).parseJSONObject({ client_id: 'c1' }, '20');
  });

  afterEach(() => vi.useRealTimers());

  const isSignedIn = () => TestBed.inject(User).getSessionData() !== undefined;
  const dialogOpens = (count = 1) => vi.waitFor(() => expect(press).toHaveLength(count));

  it.each([
    [0, 'Something Went Wrong'],
    [401, ''],
    [429, 'Server is overloaded, try after some time'],
  ])('status %s: "%s"', (status, text) => expect(errors.parseError(status)).toBe(text));

  it.each<[errDesc: string | null | undefined, errCode: number | string | undefined, text: string]>([
    ['E1: Closed at 10:30 ', undefined, 'Closed at 10:30'],
    [' Closed ', 7, 'Closed'],
    [undefined, 511, 'Something Went Wrong'],
    [null, 5032, 'Something Went Wrong'],
    ['E1: Expired', '511', 'Expired'],
  ])('%j with code %j shows "%s" and does nothing else', async (errDesc, errCode, text) => {
    expect(errors.parseMsg(errDesc, errCode)).toBe(text);
    expect(errors.isDeciding).toBe(false);
  });

  it.each([511, 203])('signs out on %s once the user has read why', async (code) => {
    TestBed.inject(CustomRouteService).startWith('/dashboard');
    expect(errors.parseMsg('E1: Expired', code)).toBe('Expired');
    await dialogOpens();
    expect(TestBed.inject(SharedDataService).current.listener).toBe('closeDrawer');
    expect(isSignedIn()).toBe(true);

    press[0]!(true);
    await vi.waitFor(() => expect(isSignedIn()).toBe(false));
    expect(TestBed.inject(CustomRouteService).getCurrentRouteUrl()).toBe('/landing');
  });

  it('ends the session without a word when the user is in another portal', async () => {
    TestBed.inject(ConfigService).isPavex2.set(true);
    TestBed.inject(CustomRouteService).startWith('/pavex');
    errors.parseMsg('E1: Expired', 511);
    await vi.waitFor(() => expect(isSignedIn()).toBe(false));
    expect(press).toEqual([]);
    expect(TestBed.inject(CustomRouteService).getCurrentRouteUrl()).toBe('/pavex');
  });

  it.each([
    [true, exit.openStore],
    [false, exit.exit],
  ])('offers the update once, however many replies ask for it (%s)', async (update, way) => {
    errors.parseMsg('E1: Old app', 504);
    errors.parseMsg('E1: Old app', '504');
    await dialogOpens();
    expect(dialogs.confirm).toHaveBeenCalledWith('Error', 'E1: Old app', 'Update', 'Exit', { locked: true });
    expect(errors.isDeciding).toBe(true);

    press[0]!(update);
    await vi.waitFor(() => expect(errors.isDeciding).toBe(false));
    expect(way).toHaveBeenCalledOnce();
    expect(press).toHaveLength(1);
  });

  it('wipes after an update offer that is still open, not over it', async () => {
    errors.parseMsg('E1: Old app', 504);
    errors.parseMsg('E2: Blocked', 5032);
    await dialogOpens();
    expect(dialogs.alert).not.toHaveBeenCalled();
    press[0]!(true);
    await dialogOpens(2);
    press[1]!(true);
    await vi.waitFor(() => expect(exit.exit).toHaveBeenCalledOnce());
    expect([files.removeDirectory.mock.calls.length, isSignedIn()]).toEqual([1, false]);
  });

  it('closes a blocked app after its files are gone, or when they take too long', async () => {
    files.removeDirectory.mockReturnValueOnce(new Promise(() => undefined));
    errors.parseMsg('E2: Blocked', 5032);
    await dialogOpens();
    vi.useFakeTimers();
    press[0]!(true);
    await vi.advanceTimersByTimeAsync(4900);
    expect(exit.exit).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(200);
    expect(exit.exit).toHaveBeenCalledOnce();
  });
});
