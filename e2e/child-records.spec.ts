/*
 * Works with sandbox forms made up of panels, either repeated items or successive steps. The tests
 * fill the open panel through `record`, count and read the panels through `titles`, and compare
 * sums, shared values and the stored record. Sums are worked out again after each change, so most
 * steps wait for the expected amount before going on.
 */
import { Page } from '@playwright/test';
import { pickDay } from './applications';
import { button, chooseOption, confirmEntries, fillIn, openForm } from './forms';
import { expect, test } from './sandbox';

/**
 * Closed panels stay in the page but hidden, so this finds the open one. While one panel closes
 * and another opens, both can match for a moment.
 */
const record = (page: Page) => page.locator('app-p2-generic-form-child').filter({ visible: true });
const titles = (page: Page) => page.locator('mat-panel-title');
const INCOMPLETE = 'Please enter all the mandatory fields first!';

test.afterEach(({ sandbox }) => expect(sandbox.state.portals.faults).toEqual([]));

test('a bill adds up whatever happens to its items', async ({ page, sandbox }) => {
  await openForm(page, sandbox, 'pvx.bill.items');
  await fillIn(page, { 'Bill number': 'B-17', Supplier: 'Das & Sons' });
  await pickDay(page, 'Bill date', 5);
  await chooseOption(page, page, 'Head of account', '2052-13 Office expenses');

  // Article, quantity, rate, expected amount and delivery. 2 × 100 gives 200, and with 36 tax
  // 236.00; `two` is no number, so its amount is `NA`.
  const items = [
    ['Stationery', '2', '100', '236.00', 'In full'],
    ['Furniture', 'two', '500', 'NA', 'In part'],
    ['Computers', '1', '1000', '1180.00', 'In full'],
  ];
  for (const [at, [article, quantity, rate, amount, delivered]] of items.entries()) {
    // The form opens with one empty item, so the button is needed only from the second round on.
    // It is disabled until the new item is filled in.
    if (at) await button(page, 'Add an item').click();
    await expect(titles(page)).toHaveCount(at + 1);
    await expect(button(page, 'Add an item')).toBeDisabled();
    await chooseOption(page, record(page), 'Article', article!);
    await fillIn(record(page), { Quantity: quantity!, 'Rate (₹)': rate! });
    await record(page).getByLabel(delivered!).check();
    await expect(titles(page).last()).toHaveText(`${at + 1}. Article : ${article} Amount : ${amount} As invoiced`);
  }
  const totals = page.getByRole('status').filter({ hasText: 'Total' });
  // Only the items with an amount count: tax 36 + 180 = 216, total 236 + 1180 = 1416.
  await expect(totals).toHaveText('Tax : ₹ 216 Total : ₹ 1416 Rupees One Thousand Four Hundred And Sixteen only');

  await titles(page).first().click();
  // Waits until the first item is the open one, since `Remove this item` would otherwise remove
  // the one filled in last.
  await expect(record(page).getByLabel('Quantity')).toHaveValue('2');
  await button(page, 'Remove this item').click();
  await expect(titles(page)).toHaveText([/^1\. Article : Furniture/, /^2\. Article : Computers/]);
  await expect(totals).toHaveText('Tax : ₹ 180 Total : ₹ 1180 Rupees One Thousand One Hundred And Eighty only');

  await expect(record(page).getByLabel('In part')).toBeChecked();
  // 2 × 499.50 is 999, with 179.82 tax 1178.82. Together with the 1180 of the other item that
  // makes 2358.82.
  await fillIn(record(page), { Quantity: '2', 'Rate (₹)': '499.50' });
  await expect(totals).toHaveText('Tax : ₹ 359.82 Total : ₹ 2358.82');

  await expect(button(page, 'SUBMIT')).toBeDisabled();
  await page.getByLabel('It agrees').check();
  await button(page, 'SUBMIT').click();
  await expect(page.getByRole('dialog')).toContainText('Computers');
  await confirmEntries(page, 'BIL000001');
  const [{ values }] = sandbox.state.portals.records;
  // Items are stored in their new order, without the removed one. The rate is a number, quantity
  // and amount are text, and `In part` and `In full` become `P` and `A`.
  expect(values).toMatchObject({
    totalAmt: '2358.82',
    child: [
      { itemId: '2', quantity: '2', rate: 499.5, amount: '1178.82', state: 'P' },
      { itemId: '3', quantity: '1', rate: 1000, amount: '1180.00', state: 'A' },
    ],
  });
});

test('the amount of an item is that of its last change, whatever answers last', async ({ page, sandbox }) => {
  const AMOUNT = '/PAVEX/v2/svc/api/json/pvx.bill.amount';
  await openForm(page, sandbox, 'pvx.bill.items');
  await fillIn(record(page), { Quantity: '2', 'Rate (₹)': '100' });
  const amount = record(page).getByLabel('Amount (₹)');
  await expect(amount).toHaveValue('236.00');
  // Filling in the item has already sent some requests, so the next one is recognised by counting
  // on from here.
  const asked = sandbox.requests(AMOUNT).length;
  sandbox.fail(AMOUNT, { delay: 1500 });
  await record(page).getByLabel('Quantity').fill('3');
  // The delayed request must be the one for quantity 3. If the rate changed before it was sent,
  // the delay would strike the wrong request.
  await expect.poll(() => sandbox.requests(AMOUNT).length).toBe(asked + 1);
  await fillIn(record(page), { 'Rate (₹)': '200' });
  await expect(amount).toHaveValue('708.00');
  // Outlasts the delay. A late result for 3 at 100 would be 354, and must not replace the 708 for
  // 3 at 200.
  await page.waitForTimeout(1500);
  await expect(amount).toHaveValue('708.00');
});

test('what the items of a bill share, and in what they must differ', async ({ page, sandbox }) => {
  await openForm(page, sandbox, 'pvx.bill.items');
  const dialog = page.getByRole('dialog');
  await fillIn(record(page), { 'Order number': 'O-1' });
  await chooseOption(page, record(page), 'Article', 'Furniture');
  await fillIn(record(page), { Quantity: '2', 'Rate (₹)': '100', 'Discount (₹)': '10' });
  const total = page.getByRole('status').filter({ hasText: 'Total' });
  // The discount is taken off each piece: 2 × (100 − 10) is 180, and with tax 212.4.
  await expect(total).toContainText('₹ 212.4 ');

  await fillIn(record(page), { 'Rate (₹)': '0' });
  await expect(dialog).toContainText('Value of Rate (₹) cannot be less than the Discount (₹)');
  await button(dialog, 'OK').click();
  await fillIn(record(page), { 'Rate (₹)': '100', Quantity: '1' });
  // With a single piece there is no discount. The 10 entered before no longer counts, so the total
  // is 100 with 18 tax.
  await expect(record(page).getByLabel('Discount (₹)')).toBeDisabled();
  await expect(total).toContainText('₹ 118 ');

  await button(page, 'Add an item').click();
  await expect(titles(page)).toHaveCount(2);
  // The order number belongs to the whole bill: a further item takes it over and can't change it.
  await expect(record(page).getByLabel('Order number')).toHaveValue('O-1');
  await expect(record(page).getByLabel('Order number')).toHaveAttribute('readonly');
  await chooseOption(page, record(page), 'Article', 'Furniture');
  await expect(dialog).toContainText('Duplicate Data');
  await button(dialog, 'OK').click();
  // The article chosen twice is taken out again, which leaves the title without a name.
  await expect(titles(page).last()).toHaveText('2. As invoiced');
  await chooseOption(page, record(page), 'Article', 'Computers');

  await titles(page).first().click();
  // The other one is still closing.
  const first = page.getByRole('region', { name: /^1\./ });
  // Entering the same number again changes nothing. A different one, as below, drops the further
  // items, because they were entered for the old order.
  await fillIn(first, { 'Order number': 'O-1' });
  await expect(titles(page)).toHaveCount(2);
  await fillIn(first, { 'Order number': 'O-2' });
  await expect(titles(page)).toHaveCount(1);
  await expect(total).toContainText('₹ 118 ');
});

test('a grant is applied for in steps', async ({ page, sandbox }) => {
  await openForm(page, sandbox, 'pvx.grant.apply');
  await expect(titles(page)).toHaveText([/1\. Applicant/, /2\. Purpose/, /3\. Bank account/]);
  await chooseOption(page, page, 'Scheme', 'Self-help groups');

  await fillIn(record(page), { Name: 'Rama Das', 'Mobile No': '9000000001' });
  await record(page).getByLabel('District').fill('how');
  await page.getByRole('option', { name: 'Howrah' }).click();
  await button(record(page), 'Next').click();
  await expect(record(page).getByLabel('Purpose')).toBeVisible();
  // The purpose is still empty here: `Next` doesn't insist on it, so the gap comes to light only
  // on submitting.
  await button(record(page), 'Next').click();
  await fillIn(record(page), { IFSC: 'DELT0000101', 'Account number': '123456789' });
  await expect(record(page).getByLabel('Branch')).toHaveValue('Delta Bank, Howrah');

  await button(page, 'SUBMIT').click();
  await expect(page.getByText(INCOMPLETE)).toBeVisible();
  // The refused submit opens the step with the gap and puts the cursor there, although the last
  // step was open. Nothing has been sent.
  await expect(record(page).getByLabel('Purpose')).toBeFocused();
  expect(sandbox.requests('/PAVEX/v2/svc/api/json/pvx.grant.save')).toEqual([]);

  await fillIn(record(page), { Purpose: 'A loom for the group in Uluberia', 'Amount (₹)': '120000' });
  await pickDay(page, 'Begins on', 5);
  await button(record(page), 'Previous').click();
  await expect(record(page).getByLabel('Name')).toHaveValue('Rama Das');

  // Submits from the first step. All steps count, not only the open one, and their values end up
  // side by side in a single record.
  await button(page, 'SUBMIT').click();
  await confirmEntries(page, 'GRT000001');
  expect(sandbox.state.portals.records[0]!.values).toMatchObject({
    schemeId: 'S2',
    applicantName: 'Rama Das',
    purpose: 'A loom for the group in Uluberia',
    accountNo: '123456789',
  });
});
