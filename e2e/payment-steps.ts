import { FrameLocator, Locator, Page } from '@playwright/test';
import { TestSandbox, expect } from './sandbox';
import { openSignedIn } from './signed-in';

export const button = (within: Page | Locator | FrameLocator, name: string) =>
  within.getByRole('button', { name, exact: true });

export async function choose(page: Page, field: string, option: string) {
  await page.getByRole('combobox', { name: field }).click();
  await page.getByRole('option', { name: option, exact: true }).click();
}

/** Presses a button that leads to another step, and waits for that: each step has a button of the same name. */
export async function leaveBy(page: Page, name: string) {
  const current = page.locator('[aria-current="step"] .label');
  const label = await current.innerText();
  await button(page, name).click();
  await expect(current).not.toHaveText(label);
}

/** From the review to the numbers of the payment. */
export async function confirm(page: Page, { mode = 'Online Payment', bank = 'Bank of Norvale' } = {}) {
  await page.getByLabel('Verified and checked').check();
  await leaveBy(page, 'NEXT');
  await choose(page, 'Payment Mode', mode);
  await choose(page, 'Bank', bank);
  await button(page, 'NEXT').dblclick();
}

export async function dismissNumbers(page: Page) {
  await page.getByRole('dialog').getByRole('button', { name: 'OK' }).click();
  await expect(button(page, 'PAY NOW')).toBeVisible();
}

/** From the sign-in to the choice of a department. */
export async function beginAsMember(page: Page, sandbox: TestSandbox) {
  await openSignedIn(page, sandbox);
  await page.goto('/p2-payment');
  await button(page, 'ACCEPT').click();
  await button(page, 'Self').click();
  await expect(page.getByLabel('Depositor Name', { exact: true })).toHaveValue('রমা দাস');
  await button(page, 'NEXT').click();
  await button(page, 'CONFIRM').click();
}
