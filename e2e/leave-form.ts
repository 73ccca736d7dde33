import { Page } from '@playwright/test';
import { next, openPanel, pickDay, select } from './applications';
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
