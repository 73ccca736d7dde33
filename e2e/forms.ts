/*
 * These helpers work a form as its user does, by labels, roles and visible texts. A test opens the
 * form with openForm, enters values with fillIn, chooseOption or pickDate, and sends them through
 * the dialog that confirmEntries handles. offerDepartments changes what the server replies, so it
 * has to come before openForm. Where a helper takes `within`, it can be kept to a part of the
 * page.
 */
import { Locator, Page } from '@playwright/test';
import { TestSandbox, expect } from './sandbox';

export const button = (within: Page | Locator, name: string) => within.getByRole('button', { name, exact: true });

/** Opens a form that the servers describe, as a browser's user sees it. */
export async function openForm(page: Page, sandbox: TestSandbox, id: string, isMobileApp = false): Promise<void> {
  // The settings come before the page is opened, so that the app starts with them.
  await sandbox.settings({ isMobileApp });
  await page.goto(`/ui?id=${id}`);
  await expect(page.locator('app-field-grid').first()).toBeVisible();
  if (isMobileApp) await button(page, 'Continue To PAVEX 2.0').click();
}

/** From now on so many departments can be chosen in the receipt search, and no others. */
export async function offerDepartments(page: Page, length: number): Promise<void> {
  await page.route('**/api/ui/g/pvx.receipt.search/**', async (route) => {
    // The real reply is fetched and only the options of Department are exchanged, so the rest of
    // the form stays as the server describes it. A length of 3 gives the keys 0, 1 and 2.
    const response = await route.fetch();
    const reply = (await response.json()) as { resp: { data: { fields: { label: string; options?: unknown }[] } } };
    const options = Array.from({ length }, (_, at) => ({ key: `${at}`, val: `Department ${at}` }));
    reply.resp.data.fields.find(({ label }) => label === 'Department')!.options = options;
    await route.fulfill({ response, json: reply });
  });
}

/**
 * Fills the fields in the order they are written in. Each is left again at once, so that whatever
 * a form does on leaving a field happens before the next one.
 */
export async function fillIn(within: Page | Locator, values: Readonly<Record<string, string>>): Promise<void> {
  for (const [label, value] of Object.entries(values)) {
    await within.getByLabel(label, { exact: true }).fill(value);
    await within.getByLabel(label, { exact: true }).blur();
  }
}

export async function chooseOption(page: Page, within: Page | Locator, label: string, option: string): Promise<void> {
  await within.getByLabel(label, { exact: true }).click();
  // Sought in the whole page and not in `within`, as an open list may be drawn outside the form it
  // belongs to.
  await page.getByRole('option', { name: option, exact: true }).click();
}

/** Looks the entries through, sends them, and takes note of the answer. */
export async function confirmEntries(page: Page, answer: string | RegExp): Promise<void> {
  const dialog = page.getByRole('dialog');
  await dialog.getByLabel('Verified and checked').check();
  await button(dialog, 'CONFIRM').click();
  // The answer appears in the same dialog, and this waits for it before OK is pressed.
  await expect(dialog).toContainText(answer);
  await button(dialog, 'OK').click();
  await expect(dialog).toHaveCount(0);
}

/** Thirteen receipts. */
export async function fillReceiptSearch(page: Page): Promise<void> {
  await chooseOption(page, page, 'Department', 'Health and Family Welfare');
  await chooseOption(page, page, 'Office', 'District Hospital, Howrah');
  await pickDate(page, 'Paid from', '2025', 'MAY', '1');
  await pickDate(page, 'Paid until', '2025', 'MAY', '31');
}

/**
 * The parts go from coarse to fine, such as 2025, MAY, 1: the period button leads to the years,
 * and each choice opens the next view. The day comes last, since the calendar closes on it. The
 * exact match keeps 1 from meeting 10 or 31.
 */
export async function pickDate(page: Page, field: string, ...parts: readonly string[]): Promise<void> {
  await page.getByRole('textbox', { name: field }).press('Enter');
  const calendar = page.locator('mat-calendar');
  await calendar.locator('.mat-calendar-period-button').click();
  for (const part of parts) await calendar.getByText(part, { exact: true }).click();
  await expect(calendar).toHaveCount(0);
}
