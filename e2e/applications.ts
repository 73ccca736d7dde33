import { Browser, Locator, Page, TestInfo } from '@playwright/test';
import { Language, tapTwice, textsOf } from './employee';
import { expect, TestSandbox } from './sandbox';
import { signInAt } from './signed-in';

const english = textsOf('eng');
export const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
/** Chooses in the action sheet. */
export const act = (page: Page, name: string) =>
  page.locator('app-forms-action-sheet').getByRole('button', { name, exact: true }).click();

/** Somebody else at a browser of their own. */
export async function visitor(
  browser: Browser,
  baseURL: string | undefined,
  sandbox: TestSandbox,
  ...identity: [uId: string, roleAbbr: string, language?: Language]
): Promise<Page> {
  const context = await browser.newContext({ baseURL, viewport: { width: 360, height: 740 }, hasTouch: true });
  const page = await context.newPage();
  await signInAt(page, sandbox, ...identity);
  return page;
}

/** From the home screen to an application form, with an impatient finger: it must open but once. */
export async function openForm(page: Page, name: string, module = 'ULVO'): Promise<void> {
  await button(page, module).click();
  await tapTwice(button(page, name));
}

/** However fast a finger taps, no lookup and no submission goes out twice. */
export function expectEachOnce(sandbox: TestSandbox): void {
  const sent = ['lov', 'gateway'].flatMap((server) =>
    sandbox.requests(`/mobile/app/ws/${server}/r/p`).map(({ url, body }) => {
      const [, name] = /\/r\/p\/([^/?]+)/.exec(url)!;
      return `${name} ${JSON.stringify(body.req)}`;
    }),
  );
  // The shell counts what waits, at each return to the home screen.
  const own = sent.filter((request) => !request.startsWith('inboxCount '));
  expect(own.filter((request, index) => own.indexOf(request) !== index)).toEqual([]);
}

/** From the home screen to the application that waits on top of the inbox. */
export async function takeAction(page: Page, subject: string, text = english): Promise<void> {
  await page.getByRole('button', { name: new RegExp(`^${text('NOTIFICATION_TITLE')} `) }).click();
  await page.getByRole('listitem').filter({ hasText: subject }).first().click();
  await button(page, text('TAKE_ACTION_BTN')).click();
}

/** Chooses whom an application goes to. */
export async function sendTo(page: Page, authority: string, text = english): Promise<void> {
  await page.getByRole('row', { name: authority }).click();
  await button(page, text('SUBMIT_BTN')).click();
}

/** Reads the result of an action, and leaves it. */
export async function confirmResult(page: Page, status: string, text = english): Promise<void> {
  // Another one may follow at once.
  const dialog = page.getByRole('dialog').filter({ hasText: status });
  await dialog.getByRole('button', { name: text('INFO_ALERT.INFO_STATUS') }).click();
  await expect(dialog).toBeHidden();
}

/** The authority's last word on an application, chosen in the action sheet. It leads back to the inbox. */
export async function decide(page: Page, decision: 'Approve' | 'Reject'): Promise<void> {
  await act(page, decision);
  await button(page, english('DIALOG.YES_STATUS')).click();
  await confirmResult(page, decision === 'Approve' ? 'APPROVED' : 'REJECTED');
  await expect(page).toHaveURL('/notification');
}

/** Picks a day of the month that the calendar shows first. */
export async function pickDay(place: Page | Locator, field: string, day: number): Promise<void> {
  const page = 'goto' in place ? place : place.page();
  await place.getByRole('textbox', { name: field }).press('Enter');
  const calendar = page.locator('mat-calendar');
  // A calendar that is still opening takes the day, but stays.
  await page
    .locator('mat-datepicker-content')
    .evaluate((content) => Promise.all(content.getAnimations().map(({ finished }) => finished)));
  await calendar.getByText(String(day), { exact: true }).click();
  await expect(calendar).toHaveCount(0);
}

/** Keeps pictures of a walk. Nothing may be left untranslated or stick out of a small screen. */
export function looks(info: TestInfo): (page: Page, name: string) => Promise<void> {
  let shots = 0;
  return async (page, name) => {
    await expect(page.locator('body')).not.toContainText(/\b[A-Z]{3,}_[A-Z_]+\b/);
    expect(await page.evaluate(() => window.document.documentElement.scrollWidth)).toBeLessThanOrEqual(360);
    await page.screenshot({ path: info.outputPath(`${++shots} ${name}.png`), animations: 'disabled' });
  };
}

export const openPanel = (page: Page) => page.locator('mat-expansion-panel.mat-expanded');
/** The row of a document, to be filled in or read. */
export const document = (page: Page, name: string) =>
  page.locator('app-document-upload, app-document-rows li').filter({ hasText: name });
/** Reads a document as the authority does. */
export async function download(page: Page, name: string, fileName: string): Promise<void> {
  const saved = page.waitForEvent('download');
  await document(page, name)
    .getByRole('button', { name: english('DOWNLOAD_BTN') })
    .click();
  expect((await saved).suggestedFilename()).toBe(fileName);
}
export const pdf = (name: string) => ({ name, mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4 test') });

export async function next(page: Page, heading = '', text = english): Promise<void> {
  await openPanel(page)
    .getByRole('button', { name: new RegExp(`^(${text('NEXT_BTN')}|${text('DONE_BTN')})$`) })
    .click();
  if (heading) await expect(openPanel(page)).toContainText(text(heading));
}

export async function select(page: Page, field: string, option: string | RegExp, text = english): Promise<void> {
  const list = page.getByRole('combobox', { name: text(field) });
  // It doesn't open before its choices have come.
  await expect(async () => {
    if ((await list.getAttribute('aria-expanded')) === 'false') await list.press('Enter');
    await expect(list).toHaveAttribute('aria-expanded', 'true', { timeout: 200 });
  }).toPass();
  await page.getByRole('option', { name: option }).click();
}

export async function choose(row: Locator, file: ReturnType<typeof pdf>): Promise<void> {
  await row.locator('input[type=file]').setInputFiles(file);
}

export async function closeUploadStatus(page: Page, counts: string): Promise<void> {
  const status = page.getByRole('dialog').filter({ hasText: `${counts} documents successfully uploaded.` });
  await status.getByRole('button').click();
  await expect(status).toBeHidden();
}
