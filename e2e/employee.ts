import { readFileSync } from 'node:fs';
import { Locator, Page } from '@playwright/test';
import { TestSandbox, expect } from './sandbox';

export type Language = 'eng' | 'ben';

/** Looks texts up in a translation table; members of a group as "GROUP.KEY". */
export function textsOf(language: Language): (key: string) => string {
  const table = JSON.parse(readFileSync(`src/assets/i18n/${language}.json`, 'utf8'));
  return (key) =>
    key
      .split('.')
      .reduce((group, name) => group[name], table)
      .trim();
}

const english = textsOf('eng');

export const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
export const back = (page: Page, text = english) => button(page, text('DIALOG.GO_BACK_STATUS'));
/** A card of the landing page. */
export const card = (page: Page, key: string, text = english) => page.getByRole('button', { name: text(key) });
/** The dialog that tells of a success. */
export const outcome = (page: Page, key: string) => page.getByText(english(`INFO_ALERT.${key}`), { exact: true });
export const banner = (page: Page) => page.locator('app-error-alert').getByRole('alert');

/** Taps the layer that explains a screen at its first visit. */
export const dismissOverlay = (page: Page, text = english) =>
  page
    .getByRole('dialog')
    .getByRole('button', { name: text('CLOSE_BTN') })
    .click();

export async function openFromDrawer(page: Page, key: string): Promise<void> {
  await button(page, english('MENU_TITLE')).click();
  await button(page, english(key)).click();
}

/** Starts the app for the first time and chooses the language. */
export async function openLanding(page: Page, language: Language = 'eng'): Promise<void> {
  await page.goto('/');
  await page.getByRole('button', { name: language === 'eng' ? 'English' : 'Bengali' }).click();
  await page.getByRole('button', { name: 'OK', exact: true }).click();
  await page.waitForURL('**/landing');
}

/** Fills in the employee's sign-in page. */
export async function signIn(page: Page, mobileNo: string, mpin: string, text = english): Promise<void> {
  await page.getByLabel(text('KAVO_PHONE_NO_ERR')).fill(mobileNo);
  await page.getByLabel(text('MPIN_FORM')).fill(mpin);
  await button(page, text('LOGIN_TITLE')).click();
}

/** The code of the last text message to a number, which may still be on its way. */
export async function lastCode({ state }: TestSandbox, mobileNo: string): Promise<string> {
  const message = () => state.textMessages.findLast(({ to }) => to === mobileNo);
  await expect.poll(message, { message: `a text message to ${mobileNo}` }).toBeTruthy();
  return message()!.text.match(/-(\d+)/)![1];
}

/** What was typed in secret, and every access token. */
export function secretsOf({ state }: TestSandbox, ...typed: string[]): RegExp {
  const secrets = [...typed, ...state.sessions.map(({ accessToken }) => accessToken)];
  // Whole words, since four digits may well stand in a port or a time.
  return new RegExp(`\\b(?:${secrets.join('|')})\\b`);
}

/** Holds an endpoint's answers back until the returned function is called, however slow the machine is. */
export async function holdAnswers(page: Page, path: string): Promise<() => void> {
  let release: () => void = () => undefined;
  const released = new Promise<void>((resolve) => (release = resolve));
  await page.route(`**${path}/**`, async (route) => {
    const response = await route.fetch();
    await released;
    // Whoever asked may have gone.
    await route.fulfill({ response }).catch(() => undefined);
  });
  return release;
}

/** Drags nothing and waits for nothing: two taps as an impatient finger makes them. */
export async function tapTwice(button: Locator): Promise<void> {
  await button.evaluate((element: HTMLElement) => {
    element.click();
    element.click();
  });
}

/** Everything that the page keeps or shows to others: stores, address and console lines. Call it before the walk. */
export function watchTraces(page: Page): () => Promise<string> {
  const lines: string[] = [];
  page.on('console', (message) => lines.push(message.text()));
  return async () => {
    const stores = await page.evaluate(async () => {
      const answerOf = <T>(request: IDBRequest<T>) =>
        new Promise<T>((resolve) => (request.onsuccess = () => resolve(request.result)));
      const rows: unknown[] = [{ ...localStorage }, { ...sessionStorage }, document.cookie];
      for (const { name } of await indexedDB.databases()) {
        const database = await answerOf(indexedDB.open(name!));
        for (const store of database.objectStoreNames) {
          rows.push(await answerOf(database.transaction(store).objectStore(store).getAll()));
        }
        database.close();
      }
      return JSON.stringify(rows);
    });
    return [page.url(), stores, ...lines].join('\n');
  };
}
