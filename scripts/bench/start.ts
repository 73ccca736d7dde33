// Prints how long a phone with a slow processor takes to the splash and to a landing page that can be used.
import { execFileSync } from 'node:child_process';
import { resolve } from 'node:path';
import { Browser, chromium, devices } from '@playwright/test';
import { openLanding } from '../../e2e/employee';
import { startSandbox } from '../../sandbox/server';
import { findChromium } from '../chromium.mjs';

const SLOWED = 4;
const RUNS = 7;
/** The splash screen waits two seconds by rule, and ends its wait with this request. */
const CONFIGURATION = 'appSplash';

/**
 * In milliseconds. The first two count from the start of the navigation, the last from the
 * splash's request to the moment the page is usable.
 */
interface Start {
  firstPaint: number;
  usable: number;
  afterWait: number;
}

// Builds the empty page to compare with, and throws if that fails. The app itself is taken from
// dist as it lies there.
execFileSync(process.execPath, ['node_modules/@angular/cli/bin/ng.js', 'build', '--configuration=empty'], {
  stdio: ['ignore', 'ignore', 'inherit'],
});
const browser = await chromium.launch({ executablePath: findChromium() });
const empty = await measure(browser, '.angular/empty-page', 'app-root p');
const app = await measure(browser, 'dist', 'app-landing button', true);
await browser.close();

/**
 * The app stands first and the empty page second, in the order of the heading below.
 */
const row = (name: string, value: (start: Start) => number) =>
  console.log(`  ${name.padEnd(26)}${format(value(app))}   ${format(value(empty))}`);
console.log(`\nStart, processor slowed ${SLOWED} times, empty cache, median of ${RUNS}:        app   empty page`);
row('first paint', ({ firstPaint }) => firstPaint);
row('usable', ({ usable }) => usable);
console.log(`  after the splash's wait   ${format(app.afterWait)}`);

function format(time: number): string {
  return `${Math.round(time)} ms`.padStart(16);
}

/**
 * Serves one folder and opens it RUNS times. Each run gets a context of its own, so nothing is
 * cached from the run before, but all start from the same stored state. With storeLanguage, a
 * first visit to the landing page creates that state, and its cost stays out of the figures.
 */
async function measure(browser: Browser, folder: string, usable: string, storeLanguage = false): Promise<Start> {
  const server = await startSandbox({ port: 0, distDir: resolve(folder) });
  const options = { ...devices['Pixel 5'], viewport: { width: 360, height: 740 }, baseURL: server.address };
  const first = await browser.newContext(options);
  if (storeLanguage) await openLanding(await first.newPage());
  // IndexedDB has to be asked for: otherwise only cookies and local storage are carried over.
  const storageState = await first.storageState({ indexedDB: true });
  await first.close();

  const starts: Start[] = [];
  for (let run = 0; run < RUNS; run++) {
    const context = await browser.newContext({ ...options, storageState });
    const page = await context.newPage();
    const devtools = await context.newCDPSession(page);
    // Set before the navigation, so that loading and starting are slowed as well.
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWED });
    await page.goto('/');
    // What lies beneath the start picture can't be used yet.
    const shown = await page.waitForFunction((selector) => {
      // Tests a point halfway across the element and 5 pixels below its top: at x 20, y 300 and
      // width 100 that is (70, 305). Only if the topmost element there is the wanted one, or lies
      // within it, does the wait end.
      const { x = 0, y = 0, width = 0 } = document.querySelector(selector)?.getBoundingClientRect() ?? {};
      // The time is taken inside the page, so the driver's way back doesn't add to it.
      return document.elementFromPoint(x + width / 2, y + 5)?.closest(selector) && performance.now();
    }, usable);
    const firstPaint = await page.evaluate(
      () => performance.getEntriesByName('first-contentful-paint')[0]?.startTime ?? 0,
    );
    // Without such a request the start is 0, and the time after the wait equals the usable time.
    const waitEnds = await page.evaluate(
      (request) => performance.getEntriesByType('resource').find(({ name }) => name.includes(request))?.startTime ?? 0,
      CONFIGURATION,
    );
    const end = Number(await shown.jsonValue());
    starts.push({ firstPaint, usable: end, afterWait: end - waitEnds });
    await context.close();
  }
  await server.close();
  // Each figure gets its own median, so the three may come from different runs.
  const middle = (value: (start: Start) => number) => median(starts.map(value));
  return {
    firstPaint: middle((it) => it.firstPaint),
    usable: middle((it) => it.usable),
    afterWait: middle((it) => it.afterWait),
  };
}

function median(values: number[]): number {
  // Sorts the given array in place, which here is a fresh one from map. Of seven values it takes
  // the fourth; an even number would give the upper of the middle two.
  return values.sort((a, b) => a - b)[Math.floor(values.length / 2)]!;
}
