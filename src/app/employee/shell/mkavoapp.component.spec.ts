/*
 * Runs the real shell, with its header, drawer, router and session, against replaced dialogs,
 * server calls and app exit. The screens are empty components on the employee portal's own paths
 * and route data, so the tests see what the shell makes of a route. Most tests sign in through
 * signIn, build a history with open and then tap buttons by their label with press. Navigation and
 * the drawer's code arrive asynchronously, which is why many expectations wait. No translations
 * are loaded, so the labels on the page are the translation keys themselves.
 */
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideTranslateService } from '@ngx-translate/core';
import { Observable, Subject, firstValueFrom, of, throwError } from 'rxjs';
import { AppExit } from '../../core/app-exit/app-exit.service';
import { Config } from '../../core/employee-configuration/config';
import { DialogOpener } from '../../core/dialogs/dialog-opener.service';
import { DialogsService } from '../../core/dialogs/dialogs.service';
import { ReqResControllerService } from '../../core/employee-requests/req-res-controller.service';
import { ENVIRONMENT } from '../../core/environment/environment';
import { CustomRouteService } from '../../core/navigation/custom-route.service';
import { SharedDataService } from '../../core/navigation/shared-data.service';
import { employeeRoutes } from '../../employee.routes';
import { User } from '../../core/employee-session/user';
// The shell fetches it when it is needed, which takes long on a busy machine.
import './drawer/drawer.component';
import { ConfigurationLoad } from './configuration-load.service';
import { BackKey } from './back-key.service';
import { MkavoappComponent } from './mkavoapp.component';
import { SignOut } from './sign-out.service';

/**
 * What signIn gives the role from the start. The getModules mock answers with Tours instead, so a
 * test can tell modules that were loaded later from these.
 */
const modules = {
  Leave: [{ id: 'submitLeave', text: 'Apply', type: 'extform' }],
  '0': [{ id: '7', text: 'Pay slip', type: 'report' }],
};

@Component({ template: '', changeDetection: ChangeDetectionStrategy.OnPush })
class Screen {}

/** The shell sees of its screens only what their routes say. */
const routesOfShell = employeeRoutes.flatMap(({ path, data }) => (data ? { path, data, component: Screen } : []));

/**
 * Fails with a plain string, the form in which the shell's error handlers take a text to show.
 * Being a function, it gives each use its own observable.
 */
const unreachable = () => throwError(() => "Sorry, it's taking longer than usual!");

describe('the employee shell', () => {
  // Only what the shell calls is replaced. busy has to be a real signal, because the shell and the
  // drawer read it as one; it stays false throughout.
  const dialogs = {
    busy: signal(false),
    confirm: vi.fn(),
    alert: vi.fn(),
    showToast: vi.fn(),
    preload: vi.fn(),
    showLoader: vi.fn(),
    clearToast: vi.fn(),
    hideLoader: vi.fn(),
    acknowledgeInfo: vi.fn(),
  };
  const controller = { logout: vi.fn(), getLov: vi.fn(), getModules: vi.fn<(pair: object) => Observable<true>>() };
  const appExit = { exit: vi.fn() };
  let fixture: ComponentFixture<MkavoappComponent>;
  let user: User;
  let routes: CustomRouteService;

  beforeEach(async () => {
    // Wipes the calls and the answers of all mocks, so the default answers have to be set after it
    // and before each test.
    vi.resetAllMocks();
    dialogs.confirm.mockResolvedValue(true);
    dialogs.acknowledgeInfo.mockReturnValue(false);
    controller.logout.mockReturnValue(of(true));
    controller.getLov.mockReturnValue(of([{ cnt: '7' }]));
    // Stores modules for whatever pair is asked for, as a successful load would. It reads user
    // only when called, by which time the line further down has set it.
    controller.getModules.mockImplementation((pair) => {
      user.takeModules('10', pair, { Tours: modules.Leave }, {});
      return of(true as const);
    });
    TestBed.configureTestingModule({
      imports: [MkavoappComponent],
      providers: [
        provideRouter(routesOfShell),
        provideTranslateService(),
        { provide: ENVIRONMENT, useValue: {} },
        { provide: DialogsService, useValue: dialogs },
        { provide: ReqResControllerService, useValue: controller },
        { provide: ConfigurationLoad, useValue: { getAppConfiguration: vi.fn() } },
        { provide: AppExit, useValue: appExit },
      ],
    });
    // The components keep their templates and styles in separate files, which have to be resolved
    // before one can be created.
    await TestBed.compileComponents();
    user = TestBed.inject(User);
    routes = TestBed.inject(CustomRouteService);
    // Gives an inbox to HHOA alone. Of the two roles in signIn, role 1 therefore has a bell and
    // role 2, ULVO, has none.
    TestBed.inject(Config).parseJSONObject({ config: [{ key: 'role4Inbox', val: 'HHOA' }] });
    fixture = TestBed.createComponent(MkavoappComponent);
    await fixture.whenStable();
  });

  // Type 10 is an employee with user ID FIN1, two roles and role 1 current. Another type, such as
  // 20, gets a profile but no user IDs, roles or modules.
  function signIn(type = '10'): void {
    const roles = [
      { roleId: '1', roleAbbr: 'HHOA', roleDesc: 'Head of office' },
      { roleId: '2', roleAbbr: 'ULVO', roleDesc: 'Employee' },
    ];
    const users = type === '10' ? [{ uId: 'FIN1', roles }] : [];
    user.parseJSONObject({ extras: { profile: { name: 'Mitali' }, users } }, type);
    // The rest sets a current user ID and role, which only the employee has.
    if (type !== '10') return;
    user.setCurrentUserId('FIN1');
    user.setCurrentRoleId('1');
    user.takeModules('10', { userId: 'FIN1', roleId: '1' }, modules, {});
  }

  /** Opens the last path with the others below it. */
  async function open(...paths: string[]): Promise<void> {
    // With a single path this list is empty, so that path is pushed onto an empty history. With
    // '/landing', '/dashboard', '/profile' the first two lie below and the third is opened on top.
    routes.startWith(...paths.slice(0, -1));
    routes.push(paths.at(-1)!);
    // The shell writes this value when a route is activated, so the wait covers the navigation and
    // the shell's own reaction to it.
    await vi.waitFor(() => expect(TestBed.inject(SharedDataService).current.currentRouteUrl).toBe(paths.at(-1)));
    await fixture.whenStable();
  }

  const element = () => fixture.nativeElement as HTMLElement;
  const text = (selector: string) => element().querySelector(selector)?.textContent.trim();
  // Compares only the beginning, so a label may be followed by more text, such as a count. Icon
  // buttons have no text and are found by their aria-label.
  const button = (label: string) =>
    [...element().querySelectorAll('button')].find(
      (found) => found.textContent.trim().startsWith(label) || found.ariaLabel?.startsWith(label),
    );

  async function press(label: string): Promise<void> {
    // A button may come late, for instance while the drawer's code is still being loaded. The
    // label is passed to expect so that a failure names the missing button.
    await vi.waitFor(() => expect(button(label), label).toBeDefined());
    button(label)!.click();
    await fixture.whenStable();
  }

  // Follows the whole way: the menu button opens the drawer, MODULE_TITLE unfolds the modules, and
  // a tap on one opens its screen, titles the header and closes the drawer again.
  it('offers the modules of the role in the drawer, and opens one', async () => {
    signIn();
    await open('/landing', '/dashboard');
    await press('MENU_TITLE');
    await vi.waitFor(() => expect(text('app-drawer .name')).toBe('Mitali'));
    await press('MODULE_TITLE');
    await press('Leave');
    expect(routes.getCurrentRouteUrl()).toBe('/module-features');
    await vi.waitFor(() => expect(text('app-header h1')).toBe('Leave'));
    expect(element().querySelector('.mat-drawer-opened')).toBeNull();
  });

  // The rows cover both sides of the limit, 99 and 100, and counts that arrive as strings as well
  // as numbers.
  it.each([
    ['0', '0'],
    ['7', '7'],
    [99, '99'],
    [100, '99+'],
    ['250', '99+'],
  ])('shows an inbox count of %s as %s', async (cnt, shown) => {
    controller.getLov.mockReturnValue(of([{ cnt }]));
    signIn();
    await open('/landing', '/dashboard');
    expect(text('app-header .badge')).toBe(shown);
  });

  it('shows no inbox to pensioners, and 0 where the servers fail or count nothing', async () => {
    signIn('20');
    await open('/landing', '/dashboard');
    expect(element().querySelector('.badge')).toBeNull();
    // The call is not even made for a pensioner, rather than made and its result hidden.
    expect(controller.getLov).not.toHaveBeenCalled();

    signIn();
    for (const answer of [of([]), unreachable()]) {
      // Starts from 5, so that the 0 expected below can only come from the answer and not from the
      // initial value.
      TestBed.inject(Config).setInboxCount(5);
      controller.getLov.mockReturnValue(answer);
      // Leaves the home screen first. Opening it again is then a real navigation, which makes the
      // shell fetch the count.
      await open('/landing');
      await open('/landing', '/dashboard');
      expect(text('app-header .badge')).toBe('0');
    }
    // Of the two answers only the failed one is reported; an empty one passes silently as 0.
    expect(dialogs.showToast).toHaveBeenCalledTimes(1);
  });

  it('switches the role, and keeps the earlier one when that fails', async () => {
    signIn();
    await open('/landing', '/dashboard');
    await press('MENU_TITLE');
    await press('USERNAME_ID');
    // Applies to the next call only. The second tap on the role gets the default answer again and
    // succeeds.
    controller.getModules.mockReturnValueOnce(unreachable());
    await press('Employee');
    expect(user.getCurrentRoleId()).toBe('1');
    expect(dialogs.showToast).toHaveBeenCalledWith("Sorry, it's taking longer than usual!");
    // The refresh is sent only once a role has been entered, so a failed switch must leave no
    // trace of it on the bus.
    expect(TestBed.inject(SharedDataService).current.listener).not.toBe('refreshDashboard');

    // Needs no new tap on the menu button, because a failed switch leaves the list of user IDs
    // open.
    await press('Employee');
    expect(controller.getModules).toHaveBeenLastCalledWith({ userId: 'FIN1', roleId: '2' });
    expect(user.getCurrentRoleId()).toBe('2');
    expect(TestBed.inject(SharedDataService).current.listener).toBe('refreshDashboard');
    // The new role is ULVO, which has no inbox, so the bell goes together with its count.
    expect(element().querySelector('app-header .badge')).toBeNull();
    await press('MODULE_TITLE');
    // Tours comes from the getModules mock, which proves that the drawer shows the modules loaded
    // with the switch and not those of role 1.
    expect(button('Tours')).toBeDefined();
  });

  it('shows the menu to the next party, whatever the last one had open', async () => {
    signIn();
    await open('/landing', '/dashboard');
    await press('MENU_TITLE');
    await press('USERNAME_ID');
    // The list of user IDs has taken the menu's place, so its pages are gone from the drawer.
    expect(button('SETTINGS_TITLE')).toBeUndefined();
    // The change of session data alone sets the drawer back to its menu; nothing else is tapped in
    // between.
    user.clearInstance();
    signIn('20');
    await fixture.whenStable();
    expect(button('SETTINGS_TITLE')).toBeDefined();
  });

  it('signs out although the server cannot be reached', async () => {
    signIn();
    await open('/landing', '/dashboard');
    // Set after signing in and only for the logout call. The session has to end and the landing
    // screen has to open all the same, with the error shown.
    controller.logout.mockReturnValue(unreachable());
    await press('MENU_TITLE');
    await press('LOGOUT_LINK');
    await vi.waitFor(() => expect(user.getUserType()).toBe(''));
    expect(dialogs.showToast).toHaveBeenCalledWith("Sorry, it's taking longer than usual!");
    await vi.waitFor(() => expect(routes.getCurrentRouteUrl()).toBe('/landing'));
  });

  it('acts on the events of the bus and takes them off it', async () => {
    signIn();
    await open('/landing', '/dashboard');
    await press('MENU_TITLE');
    await vi.waitFor(() => expect(element().querySelector('.mat-drawer-opened')).not.toBeNull());
    const shared = TestBed.inject(SharedDataService);
    shared.update({ listener: 'closeDrawer' });
    // No wait is needed: the shell answers within the update call and has emptied the event by the
    // time it returns.
    expect(shared.current.listener).toBe('');
    await vi.waitFor(() => expect(element().querySelector('.mat-drawer-opened')).toBeNull());
  });

  it('leads back from a drawer page that was opened by its address, without a session', async () => {
    await open('/landing', '/terms');
    // Without a session HeaderSettings swaps the menu button for the back arrow, which the next
    // step presses.
    expect(button('MENU_TITLE')).toBeUndefined();
    await press('DIALOG.GO_BACK_STATUS');
    expect(routes.getCurrentRouteUrl()).toBe('/landing');
  });

  describe('on the back key', () => {
    type Step = () => void;
    // Compares the whole list of calls, so it also fails if the question was asked twice. The
    // message is the second argument of confirm.
    const asked = (message: string) => () =>
      expect(dialogs.confirm.mock.calls.map((call) => call[1])).toEqual([`DIALOG.${message}`]);
    const told = (message: string) => () => expect(dialogs.showToast).toHaveBeenCalledWith(`DIALOG.${message}`);
    const nothing = () => undefined;
    // Answers the question with no; the default set before each test is yes.
    const stay = () => dialogs.confirm.mockResolvedValue(false);
    // Leaves FIN2 as the only user ID, so the current FIN1 with role 1 is no longer among those
    // the employee has.
    const unlink = () => user.parseUserProfile({ users: [{ uId: 'FIN2', roles: [{ roleId: '9' }] }] });
    const unlinkAll = () => user.parseUserProfile({ users: [] });
    // Brings the same user ID and role again, but as a fresh profile, after which the modules have
    // to be loaded before going back.
    const relink = () =>
      user.parseUserProfile({ users: [{ uId: 'FIN1', roles: [{ roleId: '1', roleDesc: 'Head of office' }] }] });
    // The same, except that loading the modules fails, so the user IDs must stay on screen.
    const relinkOffline = () => {
      relink();
      controller.getModules.mockReturnValue(unreachable());
    };

    // Each row gives the history, a step taken just before the key, the path expected afterwards
    // and a check on the dialogs. The history is opened in a session, so '/landing' at its bottom
    // is where a sign-out ends up.
    it.each<[situation: string, history: string[], before: Step, after: string, then: Step]>([
      ['asks on the home screen', ['/landing', '/dashboard'], stay, '/dashboard', asked('LOGOUT_MSG')],
      ['signs out from it', ['/landing', '/dashboard'], nothing, '/landing', asked('LOGOUT_MSG')],
      ['signs out from the profile form', ['/landing', '/ulvo'], nothing, '/landing', asked('LOGOUT_MSG')],
      ['signs out from the first role choice', ['/landing', '/profile'], nothing, '/landing', asked('LOGOUT_MSG')],
      ['goes back from the user IDs', ['/landing', '/dashboard', '/profile'], nothing, '/dashboard', nothing],
      ['wants a role', ['/landing', '/dashboard', '/profile'], unlink, '/profile', told('ROLE_PROCEED_MSG')],
      ['wants a user ID', ['/landing', '/dashboard', '/profile'], unlinkAll, '/profile', told('ADD_PROCEED_MSG')],
      ['loads missing modules first', ['/landing', '/dashboard', '/profile'], relink, '/dashboard', nothing],
      ['stays without them', ['/landing', '/dashboard', '/profile'], relinkOffline, '/profile', nothing],
      ['leaves an application', ['/landing', '/dashboard', '/leave'], nothing, '/dashboard', asked('BACK_MSG')],
      ['keeps an application', ['/landing', '/dashboard', '/leave'], stay, '/leave', asked('BACK_MSG')],
      ['goes one step back elsewhere', ['/landing', '/login'], nothing, '/landing', nothing],
    ])('%s', async (_, history, before, after, then) => {
      signIn();
      await open(...history);
      before();
      TestBed.inject(BackKey).onBackKeyDown();
      // Where the path should not change, this passes at once, which is why the path is compared
      // again at the end.
      await vi.waitFor(() => expect(routes.getCurrentRouteUrl()).toBe(after));
      await vi.waitFor(then);
      // What the key started has run to its end by now, or the path would still change.
      await new Promise((resolve) => setTimeout(resolve));
      expect(routes.getCurrentRouteUrl()).toBe(after);
    });

    // The logo must not be a way round the back key's conditions: from the user IDs it still wants
    // a role, and from an application it still asks.
    it.each<[path: string, before: Step, then: Step]>([
      ['/profile', unlink, told('ROLE_PROCEED_MSG')],
      ['/leave', stay, asked('BACK_MSG')],
    ])('follows the same rule when the logo leads home from %s', async (path, before, then) => {
      signIn();
      await open('/landing', '/dashboard', path);
      before();
      await press('HOME_TITLE');
      await vi.waitFor(then);
      expect(routes.getCurrentRouteUrl()).toBe(path);
    });

    // The presses come at 10,000, 18,000 and 25,999 ms. The first gap is exactly 8,000 and counts
    // as too late, so the second press starts a new wait; the next gap is 7,999 and exits.
    it('exits on the second press within 8 seconds', async () => {
      await open('/landing');
      const now = vi.spyOn(Date, 'now');
      const backKey = TestBed.inject(BackKey);
      for (const time of [10_000, 18_000]) {
        now.mockReturnValue(time);
        backKey.onBackKeyDown();
      }
      expect(appExit.exit).not.toHaveBeenCalled();
      now.mockReturnValue(25_999);
      backKey.onBackKeyDown();
      expect(appExit.exit).toHaveBeenCalledTimes(1);
      // Gives the real clock back, or the time would stand still for whatever runs next.
      now.mockRestore();
    });

    it('closes what lies over the screen, one layer at a time', async () => {
      signIn();
      await open('/landing', '/dashboard', '/settings');
      const backKey = TestBed.inject(BackKey);
      // Even a dialog opened as locked has to give way to the back key.
      const dialog = TestBed.inject(DialogOpener).open(Screen, {}, { locked: true });
      backKey.onBackKeyDown();
      // Waits until the dialog is really gone, as otherwise the next press would still meet it.
      await firstValueFrom(dialog.afterClosed());
      const closePanel = vi.fn();
      // The function returned by takeOver ends the takeover; until it is called, the key goes to
      // closePanel.
      const giveBack = backKey.takeOver(closePanel);

      // Makes the next press count as used up by an information message, which therefore comes
      // before the panel.
      dialogs.acknowledgeInfo.mockReturnValueOnce(true);
      backKey.onBackKeyDown();
      expect(closePanel).not.toHaveBeenCalled();
      backKey.onBackKeyDown();
      expect(closePanel).toHaveBeenCalledTimes(1);
      expect(routes.getCurrentRouteUrl()).toBe('/settings');
      // With the panel out of the way, the key moves through the history again, from the settings
      // to the home screen.
      giveBack();
      backKey.onBackKeyDown();
      await vi.waitFor(() => expect(routes.getCurrentRouteUrl()).toBe('/dashboard'));
    });
  });

  it('ends an idle session at once, in silence, whether or not a language was chosen', () => {
    const signOut = TestBed.inject(SignOut);
    // Nobody is signed in yet, so no logout may be sent.
    signOut.expire();
    expect(controller.logout).not.toHaveBeenCalled();

    // Keeps the logout request open for as long as the test wants, so its failure can arrive in
    // the middle of the next session.
    const late = new Subject<true>();
    controller.logout.mockReturnValueOnce(late);
    signIn();
    signOut.expire();
    // The session is over although the server has not answered.
    expect(user.getUserType()).toBe('');
    signIn();
    // The late failure belongs to the session that has ended. It must neither end the new one nor
    // show a message.
    late.error("Sorry, it's taking longer than usual!");
    expect(user.getUserType()).toBe('10');
    expect(dialogs.showToast).not.toHaveBeenCalled();
  });
});
