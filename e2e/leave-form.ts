import { Locator, Page } from '@playwright/test';
import { pickDay } from './applications';
import { textsOf } from './employee';
import { expect } from './sandbox';

const english = textsOf('eng');

export interface Leave {
  type?: string;
  purpose?: string;
  days?: [from: number, to: number];
  pick?: typeof pickDay;
  /** What else is entered with the dates. */
  withDays?: () => Promise<void>;
  /** What is seen of each panel before it is left. */
  look?: (heading: string) => Promise<void>;
  text?: typeof english;
}

export const openPanel = (page: Page) => page.locator('mat-expansion-panel.mat-expanded');
/** The row of a document, to be filled in or read. */
export const document = (page: Page, name: string) =>
  page.locator('app-document-upload, app-document-rows li').filter({ hasText: name });
export const pdf = (name: string) => ({ name, mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4 test') });

export async function next(page: Page, heading = '', text = english): Promise<void> {
  await openPanel(page)
    .getByRole('button', { name: new RegExp(`^(${text('NEXT_BTN')}|${text('DONE_BTN')})$`) })
    .click();
  if (heading) await expect(openPanel(page)).toContainText(text(heading));
}

export async function select(page: Page, field: string, option: string, text = english): Promise<void> {
  const list = page.getByRole('combobox', { name: text(field) });
  // It doesn't open before its choices have come.
  await expect(async () => {
    if ((await list.getAttribute('aria-expanded')) === 'false') await list.press('Enter');
    await expect(list).toHaveAttribute('aria-expanded', 'true', { timeout: 200 });
  }).toPass();
  await page.getByRole('option', { name: option }).click();
}

/** Fills in the panels of a new leave, up to the reason. */
export async function fillToReason(
  page: Page,
  {
    type = 'Earned Leave',
    purpose = 'Medical treatment',
    days = [10, 12],
    pick = pickDay,
    withDays,
    look,
    text = english,
  }: Leave = {},
): Promise<void> {
  await expect(openPanel(page)).toContainText('Anita Ghosh');
  await look?.('EMPLOYEE_DETAILS');
  await next(page, 'LEAVE_DETAILS', text);
  await select(page, 'LEAVE_DEPT', 'Judicial', text);
  await select(page, 'LEAVE_TYPE', type, text);
  await select(page, 'LEAVE_PURPOSE', purpose, text);
  await look?.('LEAVE_DETAILS');
  await next(page, 'LEAVE_DURATION_HEADER', text);
  await pick(page, text('LEAVE_FROM_DATE_FORMAT'), days[0]);
  await pick(page, text('LEAVE_TO_DATE_FORMAT'), days[1]);
  await withDays?.();
  await look?.('LEAVE_DURATION_HEADER');
  await next(page, 'LEAVE_RSN_DOC', text);
  await page.getByRole('textbox', { name: text('REASON_TITLE') }).fill('Treatment');
}

export async function choose(row: Locator, file: ReturnType<typeof pdf>): Promise<void> {
  await row.locator('input[type=file]').setInputFiles(file);
}

export async function closeUploadStatus(page: Page, counts: string): Promise<void> {
  const status = page.getByRole('dialog').filter({ hasText: `${counts} documents successfully uploaded.` });
  await status.getByRole('button').click();
  await expect(status).toBeHidden();
}
