// Works with a register of 10,000 rows, and scrolls through 1,000 results, on a slow phone. Prints how smooth that was.
import { button, chooseOption } from '../../e2e/forms';
import { SLOWED, openPhone } from './slow-phone';

const { page, devtools, slowDown, swipe, close } = await openPhone();
const open = async (form: string) => {
  await page.goto(`/ui?id=${form}`);
  const greeting = button(page, 'Continue To PAVEX 2.0');
  await greeting.waitFor({ timeout: 3000 }).then(
    () => greeting.click(),
    () => undefined, // it greets once
  );
};
const settled = () => page.waitForTimeout(1500);

await open('pvx.receipt.register');
await button(page, 'SEARCH').click();
await page.getByText('of 10000').waitFor();
await settled();
const ofTable = await slowDown();
const filter = page.getByLabel('Filter');
for (const step of [
  () => button(page, 'Next page').click(),
  () => page.getByRole('button', { name: 'Paid by' }).click(),
  () => page.getByRole('button', { name: 'Amount (₹)' }).click(),
  () => filter.pressSequentially('jute', { delay: 150 }),
  () => filter.fill(''),
]) {
  await step();
  await settled();
}
console.log(`Register of 10,000 rows, turned over, sorted and filtered, processor slowed ${SLOWED} times:
${await ofTable()}`);

await devtools.send('Emulation.setCPUThrottlingRate', { rate: 1 });
await open('pvx.receipt.search');
await chooseOption(page, page, 'Department', 'Finance');
await button(page, 'SEARCH').click();
const rows = page.locator('generic-form-search tbody tr');
await rows.first().waitFor();
await settled();
const ofResults = await slowDown();
while ((await rows.count()) < 1000) await swipe(-4000);
await swipe(-4000);
console.log(`1,000 results, scrolled to their end, processor slowed ${SLOWED} times:
${await ofResults()}`);

await close();
