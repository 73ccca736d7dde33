// Draws 200 records with editors in their rows on a slow phone, scrolls through them, and types into one.
import { button, chooseOption } from '../../e2e/forms';
import { SLOWED, openPhone } from './slow-phone';

const { page, slowDown, swipe, close } = await openPhone();
await page.goto('/ui?id=pvx.demand.search');
await button(page, 'Continue To PAVEX 2.0').click();
await chooseOption(page, page, 'Department', 'Finance');
/**
 * Found before the phone is slowed, and pressed from within the page, so that little of the
 * driver's work falls into the figures.
 */
const search = await button(page, 'SEARCH').elementHandle();
const frames = await slowDown();
console.log(`200 records with editors, processor slowed ${SLOWED} times:`);

await search!.evaluate((element) => (element as HTMLElement).click());
// Some editors in the rows are enough to go on: the records that follow come with the scrolling
// below.
await page.waitForFunction(() => document.querySelectorAll('tbody app-field-cell').length > 3);
console.log(`drawn\n${await frames()}`);

const count = () => page.evaluate(() => document.querySelectorAll('tbody tr').length);
while ((await count()) < 200) await swipe(-4000);
await swipe(-4000);
console.log(`scrolled to their end\n${await frames()}`);

const last = page.locator('tbody tr').last();
// Brings the last row to the middle of the screen; the wait below then holds until its input is
// there.
await last.evaluate((row) => row.scrollIntoView({ block: 'center' }));
const remark = last.locator('input[name=remark]');
await remark.waitFor();
await remark.focus();
await page.waitForTimeout(1500);
// Throws away the frames of scrolling and focusing, so that the next figures cover the typing
// alone.
await frames();
await page.keyboard.type('Paid in two parts', { delay: 150 });
console.log(`typed into one\n${await frames()}`);

await close();
