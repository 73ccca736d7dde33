// Opens a searched list of 3,000 options on a slow phone, and types into it.
import { button } from '../../e2e/forms';
import { SLOWED, openPhone } from './slow-phone';

const LENGTH = 3000;

const { page, slowDown, close } = await openPhone();
await page.route('**/api/ui/g/pvx.receipt.search*', async (route) => {
  const response = await route.fetch();
  const reply = await response.json();
  const [list] = reply.data.fields.filter(({ label }: { label: string }) => label === 'Department');
  list.options = Array.from({ length: LENGTH }, (_, at) => ({ key: String(at), val: `Department ${at}` }));
  await route.fulfill({ response, json: reply });
});
await page.goto('/ui?id=pvx.receipt.search');
await button(page, 'Continue To PAVEX 2.0').click();
const list = page.getByRole('combobox', { name: 'Department' });
const field = await list.elementHandle();
const frames = await slowDown();
console.log(`a list of ${LENGTH} options, processor slowed ${SLOWED} times:`);

await field!.tap();
await page.getByRole('option').first().waitFor();
console.log(`opened\n${await frames()}`);

await page.keyboard.type('99', { delay: 150 });
await page.getByRole('option', { name: 'Department 0' }).waitFor({ state: 'detached' });
console.log(`searched\n${await frames()}`);

await close();
