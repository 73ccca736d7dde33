/*
 * Follows the department's questions in a payment, where one answer decides the list or the amount
 * behind the next. The sandbox's lists can be made late or lost by name, and stay so until the
 * entry is removed. Each test begins as a signed-in member at the choice of a department and moves
 * on by NEXT or PROCEED, so the choices have to be made in the order in which the screen offers
 * them.
 */
import { Page } from '@playwright/test';
import { pickDay } from './applications';
import { beginAsMember, button, choose, leaveBy } from './payment-steps';
import { expect, test } from './sandbox';

const field = (page: Page, name: string) => page.getByLabel(name, { exact: true });
const isAt = (page: Page, step: string) => expect(page.locator('[aria-current="step"] .label')).toContainText(step);

test.beforeEach(({ sandbox }) => sandbox.settings({ isMobileApp: false }));
// Runs after each test, so a fault that the portals have noted fails even a test whose screens
// looked right.
test.afterEach(({ sandbox }) => expect(sandbox.state.portals.faults).toEqual([]));

test('nobody goes on with a list of other answers, or with one that is lost', async ({ page, sandbox }) => {
  const { lists } = sandbox.state.portals.payments;
  await beginAsMember(page, sandbox);
  await choose(page, 'Organization Name', 'Excise');
  await choose(page, 'Service', 'Licence Fee');
  await choose(page, 'User Type', 'Firm');
  await field(page, 'District').fill('North');
  await field(page, 'District').blur();
  await button(page, 'PROCEED').click();
  // The options carry the answer they were asked for: 'North, Circle 1' belongs to North, and
  // 'North-1, Range 2' to its first circle. A list left over from another district would show by
  // its name.
  await choose(page, 'Circle', 'North, Circle 1');
  await choose(page, 'Range', 'North-1, Range 2');
  await choose(page, 'Other Shops', 'None');
  await choose(page, 'Frequency', 'Every month');
  await pickDay(page, 'Period From', 1);
  // The period's end and the office, which its list doesn't offer, are none of the payer's business.
  await expect(button(page, 'NEXT')).toBeEnabled();

  lists['circles'] = 'late';
  await field(page, 'District').fill('South');
  // A finger leaves the field and presses in one.
  await button(page, 'NEXT').tap();
  // Long enough for a wrong step forward to show. The circle chosen for North no longer counts for
  // South, so NEXT has to stay disabled.
  await page.waitForTimeout(2000);
  await isAt(page, 'Department Details');
  await expect(button(page, 'NEXT')).toBeDisabled();

  lists['ranges'] = 'lost';
  await choose(page, 'Circle', 'South, Circle 1');
  await expect(page.getByText('Range: the list could not be loaded.')).toBeVisible();
  await expect(button(page, 'NEXT')).toBeDisabled();
  // The entry would lose the list again at the retry, so it goes first.
  delete lists['ranges'];
  await button(page, 'RETRY').click();
  await choose(page, 'Range', 'South-1, Range 1');
  await leaveBy(page, 'NEXT');
});

test('amounts that a department has fixed follow the answers behind them', async ({ page, sandbox }) => {
  await beginAsMember(page, sandbox);
  await choose(page, 'Organization Name', 'Public Libraries');
  await choose(page, 'Service', 'Membership');
  await choose(page, 'User Type', 'Individual');
  await button(page, 'PROCEED').click();
  await field(page, 'Remarks').fill('For my son');
  await field(page, 'Members').fill('3');
  // Members decides the amount, so changing it withdraws NEXT until PROCEED has fetched the
  // amounts again. Remarks must survive that. Three members then cost 450, which is 150 for each.
  await expect(button(page, 'NEXT')).toHaveCount(0);
  await button(page, 'PROCEED').click();
  await expect(field(page, 'Remarks')).toHaveValue('For my son');
  await leaveBy(page, 'NEXT');
  await expect(page.getByText('Rupees Four Hundred And Fifty only').first()).toBeVisible();
});

test('lost heads can be asked for again, and a service that was added by mistake taken back', async ({
  page,
  sandbox,
}) => {
  await beginAsMember(page, sandbox);
  await choose(page, 'Organization Name', 'Transport');
  await choose(page, 'Service', 'Road Tax');
  await choose(page, 'User Type', 'Individual');
  await button(page, 'PROCEED').click();
  await leaveBy(page, 'NEXT');
  sandbox.fail('/PAVEX/v2/svc/api/json/rt/p/gtw.payment.subservice.hoadtls', { status: 500 });
  await choose(page, 'Sub-Service', 'Urgent Fee');
  await page.getByRole('dialog').getByRole('button', { name: 'OK' }).click();
  await button(page, 'RETRY').click();
  await choose(page, 'HoA Description', 'Other receipts');
  await field(page, 'Amount(₹)').fill('100');

  // Quicker than the screen can follow.
  await button(page, 'Add another service').evaluate((pressed: HTMLElement) => (pressed.click(), pressed.click()));
  await isAt(page, 'Department Details');
  // Both clicks run in one piece of script, so the screen has no chance to redraw or disable the
  // button between them. The second must not take back the first payment as well, which is why one
  // payment with its amount of 100 is expected below.
  await button(page, 'CANCEL CURRENT PAYMENT').evaluate((pressed: HTMLElement) => (pressed.click(), pressed.click()));
  await leaveBy(page, 'NEXT');
  await expect(page.getByRole('button', { name: /^Payment \d/ })).toHaveCount(1);
  await expect(field(page, 'Amount(₹)')).toHaveValue('100');
});
