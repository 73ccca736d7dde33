/*
 * Takes a vendor through asking for stamps, finding the requisition in the history and cancelling
 * it. Each denomination has a panel of its own, and the helpers always work on the one that is
 * open, so a new panel must be there before it is filled in. The totals follow from quantity times
 * denomination and are checked on the page and in what the sandbox received.
 */
import { Page } from '@playwright/test';
import { button, chooseOption, confirmEntries, fillIn } from './forms';
import { expect, test } from './sandbox';
import { openVendor } from './signed-in';

const REQUISITION = '/yelt/ui?id=pvx.stamp.requisition.parent.screen';
const HISTORY = '/yelt/ui?id=pvx.stamp.revised.history.screen';
const SERVICES = '/yelt-gws/api';

const dialog = (page: Page) => page.getByRole('dialog');
/**
 * Closed panels stay in the page but are hidden, so filtering by visibility leaves the open one.
 */
const stamps = (page: Page) => page.locator('app-yelt-p2-generic-form-child').filter({ visible: true });
const panels = (page: Page) => page.locator('mat-panel-title');
const total = (page: Page) => page.getByRole('status').filter({ hasText: 'Total' });
const requisition = (page: Page, id: string) => page.getByRole('row', { name: id });

test.afterEach(({ sandbox }) => expect(sandbox.state.portals.faults).toEqual([]));

/**
 * The category comes first because the denominations on offer depend on it.
 */
async function ask(page: Page, category: string, denomination: string, quantity: string): Promise<void> {
  await chooseOption(page, stamps(page), 'Category', category);
  // By how many there are, they are a list or searched by typing.
  await stamps(page).getByRole('combobox', { name: 'Denomination' }).click();
  await page.getByRole('option', { name: denomination, exact: true }).click();
  await fillIn(stamps(page), { Quantity: quantity });
}

async function askFor(page: Page, ...wanted: readonly [string, string, string][]): Promise<void> {
  // Inside the loop stamps is the wanted triple and hides the locator function of the same name.
  for (const [at, stamps] of wanted.entries()) {
    // The first panel is there from the start, so one is added from the second entry on.
    if (at) await button(page, 'Add a denomination').click();
    // Waiting for the new panel keeps ask from typing into the one before it.
    await expect(panels(page)).toHaveCount(at + 1);
    await ask(page, ...stamps);
  }
}

for (const place of ['browser', 'phone']) {
  test(`a vendor asks for stamps, for more than he first thought of, and finds them in his history (${place})`, async ({
    page,
    sandbox,
  }) => {
    if (place === 'phone') await sandbox.device('android');
    await openVendor(page, sandbox);
    await page.getByRole('button', { name: 'Stamp Requisition' }).click();
    await expect(page.getByLabel('Vendor ID')).toHaveValue('V001');
    await chooseOption(page, page, 'Collect from', 'Howrah Treasury');
    await askFor(page, ['Non-judicial', '₹100', '20.00'], ['Court fee', '₹50', '10']);
    // 20 of ₹100 make 2000 and 10 of ₹50 make 500.
    await expect(total(page)).toContainText('Total : ₹ 2500');

    await button(page, 'SAVE').click();
    // The first press of SAVE only asks. Choosing to add more returns to the form, and nothing has
    // been sent by then, as the single request below shows.
    await button(dialog(page), 'ADD MORE DENOMINATION').click();
    await button(page, 'Add a denomination').click();
    await expect(panels(page)).toHaveCount(3);
    await ask(page, 'Court fee', '₹10', '5');
    // 5 of ₹10 add 50 to the 2500.
    await expect(total(page)).toContainText('Total : ₹ 2550');
    await button(page, 'SAVE').click();
    // The s flag lets the pattern run across line breaks between the two parts of the message.
    await confirmEntries(page, /Success.*REQ000002/s);

    const [save, ...more] = sandbox.requests(`${SERVICES}/json/pvx.stamp.requisition.save`);
    expect(more).toEqual([]);
    // The total goes out as plain digits, whereas the amount of a row carries a comma, as in
    // 2,000.
    expect(save!.body).toMatchObject({
      req: { totalAmt: '2550', child: [{ amount: '2,000' }, { amount: '500' }, { amount: '50' }] },
    });
    // What has been sent stands as it is.
    for (const name of ['SAVE', 'Add a denomination', 'Remove this denomination']) {
      await expect(button(page, name)).toBeDisabled();
    }

    await page.goto(HISTORY);
    await expect(requisition(page, 'REQ000002')).toContainText('2550');
    await expect(requisition(page, 'REQ000002')).toContainText('Unpaid');
  });
}

test('another kind of stamps empties its own panel only, and without the first panel all begins anew', async ({
  page,
  sandbox,
}) => {
  await openVendor(page, sandbox, '9100000001', REQUISITION);
  await chooseOption(page, page, 'Collect from', 'Howrah Treasury');
  await fillIn(page, { Remarks: 'Before noon' });
  await askFor(page, ['Non-judicial', '₹100', '20'], ['Court fee', '₹50', '10']);

  // The second panel is the open one. Its denomination and quantity are emptied with the new
  // category, so its 500 drops out and the 2000 of the first remains.
  await chooseOption(page, stamps(page), 'Category', 'Non-judicial');
  // The drop-down has become a list that is searched.
  await expect(stamps(page).getByLabel('Denomination', { exact: true })).toHaveValue('');
  await expect(stamps(page).getByLabel('Quantity')).toHaveValue('');
  await expect(total(page)).toContainText('Total : ₹ 2000');

  // Opening the first panel makes it the one that stamps finds, and its quantity must be
  // untouched.
  await panels(page).first().click();
  await expect(stamps(page).getByLabel('Quantity')).toHaveValue('20');
  await button(page, 'Remove this denomination').click();
  // Declining the question leaves both panels in place.
  await button(dialog(page), 'CANCEL').click();
  await expect(panels(page)).toHaveCount(2);
  await button(page, 'Remove this denomination').click();
  await button(dialog(page), 'OK').click();
  // Removing the first panel takes the second with it and leaves one empty panel. The total falls
  // to 0, while the remarks, which lie outside the panels, stay.
  await expect(panels(page)).toHaveText(['1.']);
  await expect(total(page)).toContainText('Total : ₹ 0');
  await expect(page.getByLabel('Remarks')).toHaveValue('Before noon');

  await ask(page, 'Revenue', '₹5', '30');
  await button(page, 'SAVE').click();
  await confirmEntries(page, 'REQ000002');
  // 30 of ₹5 make 150. The new requisition is the last in the list.
  expect(sandbox.state.portals.requisitions.at(-1)).toMatchObject({ amount: 150 });
});

test('the Refresh button of a form keeps the vendor signed in', async ({ page, sandbox }) => {
  await openVendor(page, sandbox);
  await page.getByRole('button', { name: 'Stamp Requisition' }).click();
  await fillIn(page, { Remarks: 'Before noon' });
  await button(page, 'Refresh').click();
  // The entries are gone after the refresh, but the vendor's own id is filled in again, which
  // needs the session to be still there.
  await expect(page.getByLabel('Remarks')).toHaveValue('');
  await expect(page.getByLabel('Vendor ID')).toHaveValue('V001');
  await button(page, 'Back').click();
  await expect(page.getByRole('button', { name: 'Stamp Requisition' })).toBeVisible();
});

test('a requisition can be cancelled until it is paid', async ({ page, sandbox }) => {
  await openVendor(page, sandbox, '9100000001', HISTORY);
  await page.context().route('https://guides.example/**', (route) => route.fulfill({ body: 'Rules' }));
  const opened = page.waitForEvent('popup');
  await button(page, 'Rules for stamps').click();
  expect((await opened).url()).toBe('https://guides.example/stamps.pdf');

  const [only] = sandbox.state.portals.requisitions;
  // Changed in the sandbox after the page has loaded, so the page still offers to cancel and the
  // refusal comes with the answer.
  only.outcome = 'S';
  await button(page, 'Cancel').click();
  await expect(dialog(page)).toContainText('Cancel the requisition REQ000001?');
  await expect(button(dialog(page), 'CONFIRM')).toHaveClass(/danger/);
  await button(dialog(page), 'CONFIRM').click();
  await expect(dialog(page)).toContainText('This requisition has been paid.');
  await button(page, 'OK').click();

  // With this outcome the same requisition can be cancelled.
  only.outcome = 'P';
  await button(page, 'Cancel').click();
  await button(dialog(page), 'CONFIRM').click();
  await expect(dialog(page)).toContainText('The requisition REQ000001 has been cancelled.');
  await button(page, 'OK').click();
  // It was the sole requisition, so the history is now empty.
  await expect(page.getByText('No Data Found')).toBeVisible();
});
