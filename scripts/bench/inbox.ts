// Scrolls an inbox of 1,000 requests to its end and back on a slow phone, and prints how smooth that was.
import { resolve } from 'node:path';
import { chromium, devices } from '@playwright/test';
import { signInAt } from '../../e2e/signed-in';
import { startSandbox } from '../../sandbox/server';
import { findChromium } from '../chromium.mjs';

const SLOWED = 4;
const LONG_FRAME = 50;

const sandbox = await startSandbox({ port: 0, distDir: resolve('dist') });
const browser = await chromium.launch({ executablePath: findChromium() });
const page = await browser.newPage({
  ...devices['Pixel 5'],
  viewport: { width: 360, height: 740 },
  baseURL: sandbox.address,
});
await signInAt(page, { state: sandbox.control.state }, 'DIR100', 'HDAA');
await page.getByRole('button', { name: /^Inbox/ }).click();
await page.getByRole('listitem').first().waitFor();

const list = page.locator('app-notification .list');
const position = () =>
  list.evaluate((element) => {
    const { scrollTop, scrollHeight, clientHeight } = element;
    const cards = element.querySelector('app-inbox-cards')!;
    return {
      atTop: scrollTop <= 0 && cards.firstElementChild!.textContent.includes('Casual Leave from 04/01/2027'),
      atEnd:
        scrollTop + clientHeight >= scrollHeight - 1 && cards.lastElementChild!.textContent.includes('Leave, 1000'),
    };
  });
await position(); // what the browser's driver does at its first call is none of the app's

const devtools = await page.context().newCDPSession(page);
await devtools.send('HeapProfiler.collectGarbage'); // of the sign-in
await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWED });
const bench = await page.evaluateHandle(() => {
  const cards = document.querySelector('app-inbox-cards')!.getElementsByTagName('button');
  const figures = {
    frames: [] as number[],
    mostCards: 0,
    last: performance.now(),
    count(now: number) {
      figures.frames.push(now - figures.last);
      figures.mostCards = Math.max(figures.mostCards, cards.length);
      figures.last = now;
      requestAnimationFrame(figures.count);
    },
  };
  requestAnimationFrame(figures.count);
  return figures;
});

async function swipeUntil(end: 'atTop' | 'atEnd'): Promise<void> {
  while (!(await position())[end]) {
    await devtools.send('Input.synthesizeScrollGesture', {
      x: 180,
      y: 400,
      yDistance: end === 'atEnd' ? -4000 : 4000,
      speed: 4000,
      gestureSourceType: 'mouse',
    });
  }
}

const started = Date.now();
await swipeUntil('atEnd');
await swipeUntil('atTop');
const seconds = (Date.now() - started) / 1000;
const { frames, mostCards } = await bench.jsonValue();

console.log(`Inbox of 1,000 requests, scrolled to its end and back, processor slowed ${SLOWED} times:
  longest frame          ${Math.round(Math.max(...frames))} ms
  frames over ${LONG_FRAME} ms      ${frames.filter((time) => time > LONG_FRAME).length} of ${frames.length}
  most cards held        ${mostCards}
  time                   ${seconds.toFixed(1)} s`);

await browser.close();
await sandbox.close();
