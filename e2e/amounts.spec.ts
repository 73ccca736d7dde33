/*
 * Takes an amount field in three different places and enters the same table of amounts into each.
 * `expectAsRead` does the entering and compares what the field shows, or that it refuses the
 * entry, with the column for whole rupees or for paise.
 */
import { Locator } from '@playwright/test';
import { button, next, select } from './applications';
import { tapTwice, textsOf } from './employee';
import { openForm } from './forms';
import { expect, test } from './sandbox';
import { openSignedIn, signInAt } from './signed-in';

const text = textsOf('eng');
/**
 * Stands in the table where a field must refuse the amount, instead of the text it should show.
 */
const WRONG = 'wrong';

/** Typed or pasted, and what fields for whole rupees, and others, make of it. */
const AMOUNTS = [
  ['100.00', '100', '100.00'],
  ['99.50', WRONG, '99.50'],
  ['1,25,000', '125000', '125000'],
  ['₹ 500', '500', '500'],
  ['1e5', WRONG, WRONG],
  ['-50', WRONG, '-50'],
  ['٥٠', '50', '50'],
  ['৫০০', '500', '500'],
] as const;

/**
 * `takes` picks the column. `99.50` is refused where only whole rupees are taken, and stays as it
 * is where paise are allowed.
 */
async function expectAsRead(field: Locator, takes: 'rupees' | 'paise'): Promise<void> {
  for (const [amount, rupees, paise] of AMOUNTS) {
    const expected = takes === 'rupees' ? rupees : paise;
    // `fill` sets the whole text at once, as pasting does, while `pressSequentially` sends single
    // keys. A field that cleans up after each key could treat the two differently.
    const enter = [() => field.fill(amount), () => field.pressSequentially(amount)];
    for (const by of enter) {
      // Typing adds to what is there, so the previous amount has to go first.
      await field.fill('');
      await by();
      await field.blur();
      // The amount serves as the message, so a failure names the row. For a refused amount only
      // the mark counts, not the text left in the field.
      await expect(field, amount).toHaveAttribute('aria-invalid', String(expected === WRONG));
      if (expected !== WRONG) await expect(field, amount).toHaveValue(expected);
    }
  }
}

test('an employee borrows the amount that he reads', async ({ page, sandbox }) => {
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await tapTwice(button(page, 'Loan'));
  await next(page, 'LOAN_SEARCH_TITLE');
  await select(page, 'LOAN_CATEGORY', 'Provident fund advance');
  await select(page, 'TYPE_LOAN', 'General Provident Fund');
  await select(page, 'LOAN_DETAILS', 'Temporary advance');
  await next(page, 'HOA_DETAILS_TITLE');
  await next(page, 'LOAN_APPLICATION_TITLE');
  await expectAsRead(page.getByLabel(text('LOAN_AMOUNT')), 'rupees');
});

test('a past payment is made again with the amount that is read', async ({ page, sandbox }) => {
  await sandbox.settings({ isMobileApp: false });
  await openSignedIn(page, sandbox);
  await page.goto('/p2-payment/repay?paymentId=6900001');
  await button(page, 'OK').click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  // Some of the amounts are above the limit.
  const warning = page.getByRole('dialog').getByRole('button', { name: 'OK' });
  // One that is closing already can't be pressed any more.
  await page.addLocatorHandler(warning, () => warning.click({ timeout: 2000 }).catch(() => undefined));
  await expectAsRead(page.getByLabel('Amount', { exact: true }).first(), 'rupees');
});

test('a form of the servers takes the amount that is read', async ({ page, sandbox }) => {
  await openForm(page, sandbox, 'pvx.receipt.search', false);
  await expectAsRead(page.getByLabel('Amount from (₹)'), 'paise');
});
