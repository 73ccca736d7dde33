// Draws one form of 100 fields with the app's engine and with ngx-formly on a slow phone, and types into one of them.
import { execFileSync } from 'node:child_process';
import { resolve } from 'node:path';
import { Browser, chromium, devices } from '@playwright/test';
import { startSandbox } from '../../sandbox/server';
import { findChromium } from '../chromium.mjs';

const SLOWED = 4;
/**
 * Odd, so that the median is a run that was really measured: the fourth of seven in order.
 */
const RUNS = 7;
const TYPED = 'Twenty letters typed';

interface Figures {
  drawn: number;
  key: number;
}

// Blocks until the page is built, as the server below serves the result; a failed build throws,
// and nothing is measured.
execFileSync(process.execPath, ['node_modules/@angular/cli/bin/ng.js', 'build', '--configuration=forms'], {
  stdio: ['ignore', 'ignore', 'inherit'],
});
/**
 * Port 0 lets the system choose a free one; `measure` takes the address from the server.
 */
const server = await startSandbox({ port: 0, distDir: resolve('.angular/forms-page') });
const browser = await chromium.launch({ executablePath: findChromium() });
const runs: Record<'engine' | 'formly', Figures[]> = { engine: [], formly: [] };
// By turns, so that whatever else the machine does meets both.
for (let run = 0; run < RUNS; run++) {
  runs.engine.push(await measure(browser, '/'));
  runs.formly.push(await measure(browser, '/?formly'));
}
await browser.close();
await server.close();

console.log(`\nA form of 100 fields, processor slowed ${SLOWED} times, median of ${RUNS}:  engine   ngx-formly`);
row('press to painted form', ({ drawn }) => drawn);
row(`key to frame, of ${TYPED.length} keys`, ({ key }) => key);

function row(name: string, value: (figures: Figures) => number): void {
  const [engine, formly] = [runs.engine, runs.formly].map((all) =>
    `${median(all.map(value)).toFixed(1)} ms`.padStart(12),
  );
  console.log(`  ${name.padEnd(50)}${engine} ${formly}`);
}

/**
 * Each run gets a context of its own, so no cache or storage carries over from the last.
 */
async function measure(browser: Browser, address: string): Promise<Figures> {
  const context = await browser.newContext({
    ...devices['Pixel 5'],
    viewport: { width: 360, height: 740 },
    baseURL: server.address,
  });
  const page = await context.newPage();
  await page.goto(address);
  const devtools = await context.newCDPSession(page);
  // Set after the page has loaded, so that drawing and typing are slowed but loading is not.
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWED });
  // Waits until the page has noted at least `count` times, then gives all of them. The `&&` hands
  // over the array itself, not just true.
  const times = (count: number) =>
    page
      .waitForFunction((wanted) => {
        const { times } = window as unknown as { times: number[] };
        return times.length >= wanted && times;
      }, count)
      .then((handle) => handle.jsonValue() as Promise<number[]>);

  await page.getByRole('button', { name: 'Draw' }).click();
  await times(1);
  const field = page.getByRole('textbox', { name: 'Field 1', exact: true });
  await field.focus();
  for (const [at, letter] of [...TYPED].entries()) {
    await page.keyboard.press(letter === ' ' ? 'Space' : letter);
    // The first time is that of the drawing, so key 0 is done when there are two. Waiting after
    // each key keeps two keys from sharing a frame.
    await times(at + 2);
  }
  // 21 times for 20 keys: the first is the drawing, the rest are the keys.
  const [drawn, ...keys] = await times(TYPED.length + 1);
  await context.close();
  return { drawn: drawn!, key: median(keys) };
}

/**
 * Sorts a copy, as `sort` works in place. Of an even count it takes the upper middle value: for 20
 * keys the one at index 10.
 */
function median(values: number[]): number {
  return [...values].sort((a, b) => a - b)[Math.floor(values.length / 2)]!;
}
