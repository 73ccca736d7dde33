/*
 * Starts the sandbox with the built app, opens it in Chromium at the size of a phone, and gives a
 * script the means to slow, swipe and measure it. A script prepares its page at full speed, calls
 * slowDown, and then calls the function it got back after each action. The script has to close
 * both browser and sandbox when it is done.
 */
import { resolve } from 'node:path';
import { CDPSession, Page, chromium, devices } from '@playwright/test';
import { Sandbox, startSandbox } from '../../sandbox/server';
import { findChromium } from '../chromium.mjs';

export const SLOWED = 4;
const LONG_FRAME = 50;

/** A small phone in front of the sandbox. `slowDown` makes it a slow one and starts to count its frames. */
export async function openPhone() {
  const sandbox: Sandbox = await startSandbox({ port: 0, distDir: resolve('dist') });
  const browser = await chromium.launch({ executablePath: findChromium() });
  const page: Page = await browser.newPage({
    ...devices['Pixel 5'],
    viewport: { width: 360, height: 740 },
    baseURL: sandbox.address,
  });
  const devtools: CDPSession = await page.context().newCDPSession(page);

  async function slowDown() {
    await devtools.send('HeapProfiler.collectGarbage'); // of what came before
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWED });
    // The counter lives in the current document, so a navigation ends it and a new call of
    // slowDown is needed.
    const frames = await page.evaluateHandle(() => {
      const figures = {
        times: [] as number[],
        last: performance.now(),
        // Frames at 100 and 180 ms give one of 80 ms, which counts as long.
        count(now: number) {
          figures.times.push(now - figures.last);
          figures.last = now;
          requestAnimationFrame(figures.count);
        },
      };
      requestAnimationFrame(figures.count);
      return figures;
    });
    /** Of the frames since the last call. */
    return async () => {
      // Taking the times out empties the list in the same step, so no frame is lost or reported
      // twice.
      const times = await frames.evaluate((figures) => figures.times.splice(0));
      return `  longest frame          ${Math.round(Math.max(...times))} ms
  frames over ${LONG_FRAME} ms      ${times.filter((time) => Math.round(time) > LONG_FRAME).length} of ${times.length}`;
    };
  }

  // A negative distance scrolls down. At 4,000 pixels a second, a swipe of 4000 takes about one
  // second.
  const swipe = (yDistance: number) =>
    devtools.send('Input.synthesizeScrollGesture', {
      x: 180,
      y: 400,
      yDistance,
      speed: 4000,
      gestureSourceType: 'mouse',
    });

  // The browser goes first, so that no open page still asks a server that is gone.
  const close = async () => {
    await browser.close();
    await sandbox.close();
  };
  return { sandbox, page, devtools, slowDown, swipe, close };
}
