// Opens a searched list of 3,000 options on a slow phone, and types into it.
import { button, offerDepartments } from '../../e2e/forms';
import { SLOWED, openPhone } from './slow-phone';

const LENGTH = 3000;

const { page, slowDown, close } = await openPhone();
await offerDepartments(page, LENGTH);
await page.goto('/ui?id=pvx.receipt.search');
await button(page, 'Continue To PAVEX 2.0').click();
const list = page.getByRole('combobox', { name: 'Department' });
/**
 * Found at full speed, so that the search for the field doesn't add to the frames counted.
 */
const field = await list.elementHandle();
const frames = await slowDown();
console.log(`a list of ${LENGTH} options, processor slowed ${SLOWED} times:`);

await field!.tap();
await page.getByRole('option').first().waitFor();
// Each report empties the count, so the next one covers the typing alone.
console.log(`opened\n${await frames()}`);

await page.keyboard.type('99', { delay: 150 });
// "Department 0" doesn't contain 99, so its removal shows that the search has taken effect.
await page.getByRole('option', { name: 'Department 0', exact: true }).waitFor({ state: 'detached' });
console.log(`searched\n${await frames()}`);

await close();
