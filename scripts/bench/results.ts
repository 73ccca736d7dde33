// Works with a register of 10,000 rows, and scrolls through 1,000 results, on a slow phone. Prints how smooth that was.
import { button, chooseOption } from '../../e2e/forms';
import { SLOWED, openPhone } from './slow-phone';

const { page, devtools, slowDown, swipe, close } = await openPhone();
/**
 * The pause lets late frames fall into the figures of the step that caused them.
 */
const settled = () => page.waitForTimeout(1500);

await page.goto('/ui?id=pvx.receipt.register');
await button(page, 'Continue To PAVEX 2.0').click();
await button(page, 'SEARCH').click();
await page.getByText('of 10000').waitFor();
await settled();
// Found before the phone is slowed: the browser's driver reads the whole page to find something.
const next = await button(page, 'Next page').elementHandle();
const byPayer = await button(page, 'Paid by').elementHandle();
const byAmount = await button(page, 'Amount (₹)').elementHandle();
const filter = await page.getByLabel('Filter').elementHandle();
const ofTable = await slowDown();
/**
 * The steps run in the order written, and each starts from what the one before left. Clearing the
 * filter relies on this: its keys go to the field that the filter step focused. The clicks are
 * made inside the page, which spares the driver's own checks before a press.
 */
const steps = {
  'at rest': () => Promise.resolve(),
  'next page': () => next!.evaluate((element) => (element as HTMLElement).click()),
  'sorted by text': () => byPayer!.evaluate((element) => (element as HTMLElement).click()),
  'sorted by amount': () => byAmount!.evaluate((element) => (element as HTMLElement).click()),
  filtered: async () => {
    await filter!.focus();
    await page.keyboard.type('jute', { delay: 150 });
  },
  'filter cleared': () => page.keyboard.press('ControlOrMeta+A').then(() => page.keyboard.press('Delete')),
};
console.log(`Register of 10,000 rows, processor slowed ${SLOWED} times:`);
for (const [name, step] of Object.entries(steps)) {
  await step();
  await settled();
  // Reading the figures also empties them, so each step reports only its own frames.
  console.log(`${name}\n${await ofTable()}`);
}

// Back to full speed for loading and searching. Opening another page also ends the frame counter
// of the old one, so slowDown has to be called again before the results are scrolled.
await devtools.send('Emulation.setCPUThrottlingRate', { rate: 1 });
await page.goto('/ui?id=pvx.receipt.search');
await chooseOption(page, page, 'Department', 'Finance');
await button(page, 'SEARCH').click();
const rows = page.locator('generic-form-search tbody tr');
await rows.first().waitFor();
await settled();
const ofResults = await slowDown();
const count = () => page.evaluate(() => document.querySelectorAll('generic-form-search tbody tr').length);
// Scrolling brings in further rows, so their number tells when all the results are there.
while ((await count()) < 1000) await swipe(-4000);
// The loop stops as soon as the last rows exist, perhaps still out of view; one more swipe moves
// on to them.
await swipe(-4000);
console.log(`1,000 results, scrolled to their end, processor slowed ${SLOWED} times:
${await ofResults()}`);

await close();
