import { Page } from '@playwright/test';
import { button, chooseOption, confirmEntries, fillIn } from './forms';
import { expect, test } from './sandbox';
import { openVendor } from './signed-in';

const HISTORY = 'pvx.stamp.revised.history.screen';

const record = (page: Page) => page.locator('app-yelt-p2-generic-form-child').filter({ visible: true });
const total = (page: Page) => page.getByRole('status').filter({ hasText: 'Total' });

test.afterEach(({ sandbox }) => expect(sandbox.state.portals.faults).toEqual([]));

async function ask(page: Page, category: string, denomination: string, quantity: string): Promise<void> {
  await chooseOption(page, record(page), 'Category', category);
  await record(page).getByRole('combobox', { name: 'Denomination' }).click();
  await page.getByRole('option', { name: denomination, exact: true }).click();
  await fillIn(record(page), { Quantity: quantity });
}

test('a vendor asks for stamps, more than he thought of first, and finds them in his history', async ({
  page,
  sandbox,
}) => {
  await openVendor(page, sandbox);
  await page.getByRole('button', { name: 'Stamp Requisition' }).click();
  await expect(page.getByLabel('Vendor ID')).toHaveValue('V001');
  await chooseOption(page, page, 'Collect from', 'Howrah Treasury');
  await ask(page, 'Non-judicial', '₹100', '20');
  await expect(record(page).getByLabel('Amount (₹)')).toHaveValue('2000');

  await button(page, 'Add a denomination').click();
  await ask(page, 'Court fee', '₹50', '10');
  await expect(total(page)).toContainText('Total : ₹ 2500');
  await button(page, 'SAVE').click();
  await button(page.getByRole('dialog'), 'ADD MORE DENOMINATION').click();
  await button(page, 'Add a denomination').click();
  await ask(page, 'Court fee', '₹10', '5');
  await expect(total(page)).toContainText('Total : ₹ 2550');

  await button(page, 'SAVE').click();
  await confirmEntries(page, 'Your requisition has the number REQ000002.');

  await page.goto(`/yelt/ui?id=${HISTORY}`);
  await expect(page.getByRole('row', { name: /REQ000002/ })).toContainText('2550');
});
