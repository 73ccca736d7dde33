/*
 * Starts the app from nothing and follows it through the splash, the language choice and the
 * landing page, then on to the other portals and to addresses opened directly. The tests share a
 * few locator helpers and choose(), which must be called on the way to the language screen and
 * returns once the landing address is reached. The sandbox fixture plays the servers: it lists the
 * requests that came, makes chosen paths fail, and holds the configuration from which the expected
 * slide texts are built. Settings are changed before the first goto, because the app loads them as
 * it starts.
 */
import { Page } from '@playwright/test';
import { expect, test } from './sandbox';

const CONFIGURATION = '/mobile/app/ws/lov/r/p/appSplash';
const NOTICES = '/pavexappsvc/svc/rest/config/fetchConfig.html';
const INBOX_TYPES = '/mobile/app/ws/lov/r/p/inboxType';

const header = (page: Page) => page.getByRole('banner');
const splash = (page: Page) => page.locator('app-splash > .start-picture');
/**
 * Finds the portal's name as header text or as the alternative text of a picture, so one check
 * serves whichever way a portal shows it.
 */
const title = (page: Page, text: string) => header(page).getByText(text).or(header(page).getByAltText(text));
const card = (page: Page, name: string) => page.getByRole('button', { name });

/** The app's first start, up to the landing page. */
async function choose(page: Page, language: 'English' | 'Bengali'): Promise<void> {
  // The card only raises a question, and OK is what settles the language. Waiting for the address
  // lets callers reload or press the next card without cutting the change of screen short.
  await card(page, language).click();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page).toHaveURL('/landing');
}

test('the first start asks for the language once, and the landing page speaks it ever after', async ({
  page,
  sandbox,
}) => {
  // Noted before the navigation, so loading the page counts towards the 2000 ms compared below.
  // That check is a lower bound: a slow machine can't break it.
  const opened = Date.now();
  await page.goto('/');
  await expect(splash(page)).toBeVisible();
  await expect(header(page)).toHaveCount(0);

  await expect(page.getByRole('heading', { name: 'Select Your Language' })).toBeVisible();
  // This list is read once and not polled, so it has to come after the heading is visible. The
  // destructuring fixes the order of the three requests, and the empty rest proves that no fourth
  // was made.
  const [configuration, notices, inboxTypes, ...others] = sandbox.requests();
  expect(configuration.url).toContain(CONFIGURATION);
  expect(configuration.body.req.lastLoadTm).toBe('0');
  expect(configuration.time - opened).toBeGreaterThanOrEqual(2000);
  expect(notices.url).toContain(NOTICES);
  expect(inboxTypes.url).toContain(INBOX_TYPES);
  expect(others).toEqual([]);

  // Cancelling comes first, to show that a card alone leaves the user on the language screen.
  await card(page, 'Bengali').click();
  await expect(page.getByText('Do you want to proceed with Bengali?')).toBeVisible();
  await page.getByRole('button', { name: 'CANCEL' }).click();
  await expect(page).toHaveURL('/language');

  await choose(page, 'Bengali');
  // An array makes toHaveText compare the number and order of the cards as well as their words.
  // The third title is expected in English even when Bengali is chosen.
  await expect(page.locator('app-landing > .cards strong')).toHaveText([
    'Kavo ইউজার হিসেবে লগইন',
    'Pavex-এর মাধ্যমে পেমেন্ট',
    'Log in to Stamp Management',
    'পেনশনভোগী হিসেবে লগইন',
    'জনসাধারণ হিসেবে লগইন',
  ]);

  // After the reload the splash returns, but the Bengali card appears without choose() being
  // called again, which is how the test sees that the language was kept.
  await page.reload();
  await expect(splash(page)).toBeVisible();
  await expect(card(page, 'পেনশনভোগী হিসেবে লগইন')).toBeVisible();
});

test('announcements pass by, cut to what a slide holds, and can be read whole', async ({ page, sandbox }) => {
  // The clock has to be installed before the page loads, so that the timers the app sets while
  // starting are under the test's control. Running it for 2000 ms then takes the start past the
  // splash's wait.
  await page.clock.install();
  await page.goto('/');
  await page.clock.runFor(2000);
  await choose(page, 'English');
  const { announcements, notices } = sandbox.state.configuration;
  const count = announcements.length + notices.length;
  const slides = page.locator('carousel-swiper article');
  // Slides that are not on show are marked inert. The locator is evaluated anew at each use, so it
  // follows the carousel as it moves.
  const shown = page.locator('carousel-swiper article:not([inert])');

  // The second text is cut to its first 107 characters plus three dots, 110 in all; the third
  // announcement has an empty paragraph, and the notices are expected whole.
  await expect(slides.locator('p')).toHaveText([
    announcements[0].text!,
    announcements[1].text!.slice(0, 107) + '...',
    '',
    ...notices.map(({ noticeDesc }) => noticeDesc),
  ]);

  // Each slide has ten seconds. The clock runs on by itself, too.
  await page.clock.runFor(4000);
  await expect(shown).toContainText(announcements[0].title);
  // 4 s and 7 s make 11 s, which is past the first slide's ten and far from the twenty at which
  // the second would go. The margins leave room for the time that passes by itself.
  await page.clock.runFor(7000);
  await expect(shown).toContainText(announcements[1].title);
  const readMore = shown.getByRole('button', { name: 'Read More' });
  await readMore.click();
  await expect(page.getByRole('dialog')).toContainText(announcements[1].text!);
  // Each jump of 11 s would be enough to change the slide. The open dialog holds it during the
  // first jump and the focus, returned to the button, during the second; only after blur() does
  // the third jump move the carousel on.
  await page.clock.runFor(11000);
  await page.getByRole('button', { name: 'OK' }).click();
  await page.clock.runFor(11000);
  await expect(readMore).toBeFocused();
  await readMore.blur();
  await page.clock.runFor(11000);
  await expect(shown).not.toContainText(announcements[1].title);

  // The button's name holds position and total, so three announcements and two notices give "5 /
  // 5". A slide chosen this way is still there after more than its ten seconds.
  await page.getByRole('button', { name: `${count} / ${count}` }).click();
  await expect(shown).toContainText(notices[1].noticeTitle);
  await page.clock.runFor(11000);
  await expect(shown).toContainText(notices[1].noticeTitle);
});

test('a start goes on without the inbox types, but not past a server that ends it', async ({ page, sandbox }) => {
  // This failure is a plain status and the start goes on to the language choice. The later one
  // carries an errCode and a description, and it holds the app on the splash with the message and
  // an Update button.
  sandbox.fail(INBOX_TYPES, { status: 503, times: 9 });
  await page.goto('/');
  await choose(page, 'English');

  sandbox.reset();
  sandbox.fail(INBOX_TYPES, { errCode: 504, errDesc: 'E504:This version is too old' });
  await page.reload();
  await expect(page.getByText('This version is too old')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Update' })).toBeVisible();
  await expect(splash(page)).toBeVisible();
});

// A row gives the landing card, the address it opens, the title in the header and the buttons to
// press, in order, to get out again: two for the first portal, one for the second.
for (const [name, path, portal, way] of [
  ['Pay through Pavex', '/pavex', 'PAVEX 2.0', ['Menu', 'Exit PAVEX']],
  ['Log in to Stamp Management', '/yelt-login', 'Telvar', ['Home']],
] as const) {
  test(`"${name}" opens another portal, which is left through a new start`, async ({ page, sandbox }) => {
    await sandbox.settings({ isMobileApp: false });
    await page.goto('/');
    await choose(page, 'English');

    // Slow code of the portal's screen must not bring the landing page, and with it the old shell, back.
    await page.route('**/*.js', async (route) => {
      await new Promise((resolve) => setTimeout(resolve, 300));
      await route.continue();
    });
    // The observer must be in place before the card is pressed. Its array stays in the page and
    // goes on filling, and jsonValue() copies what it holds at that moment. The handle dies with
    // its document, so the portal has to open without a page load.
    const shells = await page.evaluateHandle(() => {
      const seen: string[] = [];
      new MutationObserver((changes) => {
        const added = changes.flatMap(({ addedNodes }) => [...addedNodes]).filter((node) => node instanceof Element);
        // Only the inserted nodes themselves are listed, not the elements they bring inside them.
        // The pattern matches the start of a tag name, so app-pavexapp is caught by "pavex".
        seen.push(...added.map(({ localName }) => localName).filter((tag) => /^app-(mkavo|pavex|landing)/.test(tag)));
      }).observe(document, { subtree: true, childList: true });
      return seen;
    });
    await card(page, name).click();

    // The router puts a screen right after its outlet, so this waits until the portal's delayed
    // screen is really there. The list of shells is not polled and would prove little if read
    // earlier.
    await expect(page.locator('main > router-outlet + *')).toBeVisible();
    await expect(page).toHaveURL(path);
    await expect(title(page, portal)).toBeVisible();
    expect(await shells.jsonValue()).toEqual(['app-pavexapp']);

    for (const button of way) await page.getByRole('button', { name: button }).click();
    await expect(splash(page)).toBeVisible();
    await expect(card(page, name)).toBeVisible();
  });
}

test('the address that the app is opened with chooses the shell and the first screen', async ({ page, sandbox }) => {
  await sandbox.settings({ isMobileApp: false });
  await page.goto('/');
  await choose(page, 'Bengali');

  for (const [address, portal, shown] of [
    ['/p2-login', 'PAVEX 2.0', 'Mobile No.'],
    ['/#/p2-login', 'PAVEX 2.0', 'Mobile No.'],
    ['/set-vendor-pw?mob=9000000001', 'Telvar', 'Set Stamp Vendor Password'],
  ] as const) {
    // The blank page makes each address a fresh opening of the app. A goto that changes only the
    // part after # would stay in the same document and start nothing.
    await page.goto('about:blank');
    await page.goto(address);
    await expect(title(page, portal), address).toBeVisible();
    await expect(page.getByText(shown).first()).toBeVisible();
  }

  // These two addresses are not kept: the app starts through the splash and ends on the landing
  // page.
  for (const address of ['/dashboard', '/login']) {
    await page.goto(address);
    await expect(splash(page), address).toBeVisible();
    await expect(page, address).toHaveURL('/landing');
  }

  await page.goto('/faq');
  await expect(header(page)).toContainText('প্রশ্ন');
  await header(page).getByRole('button').first().click();
  await expect(page).toHaveURL('/landing');

  // An unknown address leads to the language choice, even though Bengali was chosen at the top of
  // this test.
  await page.goto('/no-such-page');
  await expect(page.getByRole('heading', { name: 'Select Your Language' })).toBeVisible();
  await expect(header(page)).toHaveCount(0);
});
