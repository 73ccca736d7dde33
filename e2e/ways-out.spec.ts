/*
 * Checks that a person who leaves the app leaves nothing behind for whoever uses the browser or
 * phone next. PORTALS tells how each kind of user gets in, what would betray them and how the next
 * person reaches the sign-in again. WAYS lists the ways out of each portal, with the places where
 * they exist and the address they end on. Both tables are flattened into one test per portal, way
 * and place, which enters, leaves, and then looks at the servers' sessions, the visible page and
 * the traces in the browser.
 */
import { Page } from '@playwright/test';
import { PASSWORD, QPIN } from '../sandbox/receipt/people';
import { openSession } from '../sandbox/receipt/sessions';
import { arrivalOf } from '../sandbox/stamp-vendor/web-app';
import { card, openLanding, textsOf, watchTraces } from './employee';
import { button, fillIn } from './forms';
import { TestSandbox, expect, test } from './sandbox';
import { signInAt, signOut } from './signed-in';

type Place = 'browser' | 'phone';
interface Walk {
  page: Page;
  sandbox: TestSandbox;
}
interface Portal {
  /** What the next person must not read. */
  person: RegExp;
  /** From the landing page to the home screen, as a person goes. */
  enter: (walk: Walk, place: Place) => Promise<void>;
  /**
   * Awaited by the test after enter, so enter may return while the home screen is still loading.
   */
  home: string;
  /** From where the way out ends to the sign-in, which shows a field of this name. */
  comeAgain: (page: Page) => Promise<void>;
  asksFor: string;
}
/**
 * The name goes into the test's title. The end is awaited after leave, so leave may return while
 * the app is still on its way there.
 */
type Way = [name: string, places: readonly Place[], leave: (walk: Walk) => Promise<void>, end: string];

const text = textsOf('eng');
const [LANDING, HOME, VENDOR_LOGIN] = ['/landing', '/pavex', '/yelt-login'];
const BOTH = ['browser', 'phone'] as const;

const dialog = (page: Page) => page.getByRole('dialog');
/**
 * Needs the simulated phone on the page's window, so it serves the ways out that are listed for
 * the phone.
 */
const pressBack = (page: Page) => page.evaluate(() => window.simulatedPhone.pressBack());
/**
 * Returns without waiting for the navigation, as page.goBack would; restart waits for the load
 * instead.
 */
const goBack = (page: Page) => page.evaluate(() => history.back());
const vendorCard = (page: Page) => page.getByRole('button', { name: 'Log in to Stamp Management' });

/** These ways out lead through a new start of the app. */
async function restart(page: Page, leave: () => Promise<void>): Promise<void> {
  // Listening has to start before leave: a load that came during it would be missed, and the wait
  // would run into the timeout.
  const started = page.waitForEvent('load');
  await leave();
  await started;
}

async function openLogin(page: Page): Promise<void> {
  await button(page, 'Menu').click();
  await page.locator('p2-drawer').getByRole('button', { name: 'Login' }).click();
}

/**
 * satisfies checks each entry against Portal yet keeps the three names as keys, so WAYS doesn't
 * compile when a portal has no list of ways out.
 */
const PORTALS = {
  employee: {
    // By his name the last employee is greeted at the sign-in, until he is forgotten there.
    person: /ANITA01/,
    enter: ({ page, sandbox }) => signInAt(page, sandbox, 'ANITA01', 'ULVO'),
    home: '/dashboard',
    comeAgain: (page) => card(page, 'LOGIN_KAVO_BTN').click(),
    asksFor: text('MPIN_FORM'),
  },
  receipt: {
    person: /রমা|9000000011/,
    enter: async ({ page }, place) => {
      await openLanding(page);
      await card(page, 'LOGIN_AS_PAVEX_2_BTN').click();
      await openLogin(page);
      // The sign-in asks for the Q-PIN on the phone and for the password in the browser.
      const secret: Record<string, string> = place === 'phone' ? { 'Q-PIN': QPIN } : { Password: PASSWORD };
      await fillIn(page, { 'Mobile No.': '9000000011', ...secret, 'Enter text': 'abc123' });
      await button(page, 'LOGIN').click();
    },
    home: '/p2-dashboard',
    comeAgain: async (page) => {
      // The ways out end on two pages: from /landing the portal's card comes first, while on
      // /pavex the menu is already at hand.
      if (page.url().endsWith(LANDING)) await card(page, 'LOGIN_AS_PAVEX_2_BTN').click();
      await openLogin(page);
    },
    asksFor: 'Mobile No.',
  },
  vendor: {
    person: /Gopal|9100000001/,
    enter: async ({ page }) => {
      await openLanding(page);
      await vendorCard(page).click();
      await page.getByLabel('Mobile No.').fill('9100000001');
      await page.getByRole('radio', { name: 'Password' }).click();
      await page.getByLabel('Password', { exact: true }).last().fill(PASSWORD);
      await button(page, 'LOGIN').click();
    },
    home: '/yelt-dashboard',
    comeAgain: async (page) => {
      // After a lost session the page is /yelt-login, which shows the field already, so nothing is
      // pressed.
      if (page.url().endsWith(LANDING)) await vendorCard(page).click();
    },
    asksFor: 'Mobile No.',
  },
} satisfies Record<string, Portal>;

/**
 * The test compares this name, because this way out needs a second tab and can't expect the
 * session to end at the servers.
 */
const CLOSED_TAB = 'closing the tab';

const openStart: Way = [
  'opening the start address',
  ['browser'],
  async ({ page }) => void (await page.goto('/')),
  LANDING,
];
/**
 * Closing leads nowhere by itself: the test opens the start address in the tab that remains, and
 * LANDING is what it must show.
 */
const closeTab: Way = [CLOSED_TAB, ['browser'], ({ page }) => page.close(), LANDING];
const signOutByToolbar = async ({ page }: Walk) => {
  await signOut(page).click();
  await button(page, 'YES, LOG OUT').click();
};
/**
 * Takes the sessions away at the servers alone, then reloads, so the app must learn of it from an
 * answer. The end differs: /pavex for the receipt portal, /yelt-login for vendors.
 */
const loseSession = (end: string): Way => [
  'the servers have ended the session',
  BOTH,
  async ({ page, sandbox }) => {
    sandbox.state.portals.sessions = [];
    await page.reload();
  },
  end,
];

const WAYS: Record<keyof typeof PORTALS, readonly Way[]> = {
  employee: [
    [
      'signing out',
      BOTH,
      async ({ page }) => {
        await button(page, text('MENU_TITLE')).click();
        await page
          .locator('app-drawer')
          .getByRole('button', { name: text('LOGOUT_LINK') })
          .click();
        await button(page, text('DIALOG.YES_STATUS')).click();
      },
      LANDING,
    ],
    [
      'the back key',
      ['phone'],
      async ({ page }) => {
        await pressBack(page);
        await button(page, text('DIALOG.YES_STATUS')).click();
      },
      LANDING,
    ],
    [
      'Back, and Forward again',
      ['browser'],
      async ({ page }) => {
        await page.goBack();
        // Going forward must not bring the dashboard back, so the way ends on the landing page
        // like the others.
        await page.goForward();
      },
      LANDING,
    ],
    openStart,
    closeTab,
    [
      'the servers have ended the session',
      BOTH,
      async ({ page, sandbox }) => {
        // Employees' sessions are kept apart from the portals'. There is no reload here: the app
        // meets the loss when the notifications are opened, and OK leads out.
        sandbox.state.sessions = [];
        await page
          .getByRole('banner')
          .getByRole('button', { name: text('NOTIFICATION_TITLE') })
          .click();
        await button(page, text('DIALOG.OK_STATUS')).last().click();
      },
      LANDING,
    ],
  ],
  receipt: [
    ['signing out', BOTH, signOutByToolbar, HOME],
    [
      'the back key',
      ['phone'],
      async ({ page }) => {
        await pressBack(page);
        await expect(page).toHaveURL(HOME);
        await pressBack(page);
        // The third press is the one that loads the app anew. The first went to /pavex within the
        // running app, so wrapping that in restart would wait for a load that doesn't come.
        await restart(page, () => pressBack(page));
      },
      LANDING,
    ],
    [
      'Back, twice',
      ['browser'],
      async ({ page }) => {
        await page.goBack();
        await expect(page).toHaveURL(HOME);
        await restart(page, () => goBack(page));
      },
      LANDING,
    ],
    openStart,
    closeTab,
    loseSession(HOME),
    [
      'somebody else wants to sign in',
      ['browser'],
      async ({ page }) => {
        await page.locator('p2-toolbar .logo').click();
        await page.locator('p2-action-tiles').getByRole('button', { name: 'Departmental Activities' }).click();
      },
      '/ui/login?data=pvx.department.login',
    ],
  ],
  vendor: [
    ['signing out', BOTH, (walk) => restart(walk.page, () => signOutByToolbar(walk)), LANDING],
    ['the back key', ['phone'], ({ page }) => restart(page, () => pressBack(page)), LANDING],
    ['Back', ['browser'], ({ page }) => restart(page, () => goBack(page)), LANDING],
    openStart,
    closeTab,
    loseSession(VENDOR_LOGIN),
    [
      'somebody else has arrived from the web app',
      ['browser'],
      async ({ page, sandbox: { state } }) => {
        await page.goto(arrivalOf(openSession(state.portals, state.portals.vendors[1]!.user!)));
        await button(dialog(page), 'YES').click();
        // Waits until the second vendor's profile is filled in, so that the search for traces of
        // the first doesn't run on a page still loading.
        await expect(page.getByLabel('Vendor ID')).toHaveValue('V002');
      },
      '/yelt/ui?id=yelt.vendor.profile.screen',
    ],
  ],
};

/** Also what is stored as base64. */
const readable = (stored: string) =>
  stored + stored.replace(/[\w+/]{12,}={0,2}/g, (base64) => Buffer.from(base64, 'base64').toString());

/**
 * Joins the two lists of sessions, so that one check fits employees, receipt users and vendors
 * alike.
 */
const sessionsAt = ({ state }: TestSandbox) =>
  [...state.sessions, ...state.portals.sessions].map(({ clientId }) => clientId);

/**
 * A way with two places becomes two cases: the employee's six ways make eight tests, as signing
 * out and the ended session are tried in both places.
 */
const cases = Object.entries(WAYS).flatMap(([name, ways]) =>
  ways.flatMap(([way, places, leave, end]) =>
    places.map((place) => ({ name, portal: PORTALS[name as keyof typeof PORTALS] as Portal, way, place, leave, end })),
  ),
);

for (const { name, portal, way, place, leave, end } of cases) {
  test(`${name} portal, ${place}: after ${way} the next person finds nothing`, async ({ page: next, sandbox }) => {
    // Closing a tab needs another that survives it. The person gets a second page of the same
    // context, which shares localStorage and cookies, and the next person the first page.
    const page = way === CLOSED_TAB ? await next.context().newPage() : next;
    await page.addInitScript(() => localStorage.setItem('firstLoad', 'true'));
    if (place === 'phone') await sandbox.device('android');
    await sandbox.settings({ isMobileApp: place === 'phone' });
    await portal.enter({ page, sandbox }, place);
    await expect(page).toHaveURL(portal.home);
    const [own, ...more] = sessionsAt(sandbox);
    // With exactly one session after signing in, own is sure to be this person's, and the later
    // checks look for the right clientId.
    expect(more).toEqual([]);

    await leave({ page, sandbox });
    if (page !== next) await next.goto('/');
    await expect(next).toHaveURL(end);
    // A closed tab can't tell them.
    if (way !== CLOSED_TAB) await expect.poll(() => sessionsAt(sandbox)).not.toContain(own);
    await expect(next.locator('body')).not.toContainText(portal.person);
    const left = readable(await watchTraces(next)());
    expect(left).not.toContain(own);
    expect(left).not.toMatch(portal.person);

    // Two ways end elsewhere, at the departmental login and on the second vendor's profile;
    // comeAgain has no path from there.
    if (![LANDING, HOME, VENDOR_LOGIN].includes(end)) return;
    await portal.comeAgain(next);
    await expect(next.getByLabel(portal.asksFor).first()).toBeVisible();
    await expect(next.locator('body')).not.toContainText(portal.person);
  });
}
