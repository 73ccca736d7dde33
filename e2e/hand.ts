import { Locator, Page } from '@playwright/test';

type Clicking = Parameters<Locator['click']>[0];
type Filling = Parameters<Locator['fill']>[1];

/** Between down and up, in milliseconds. What moves or goes meanwhile is missed. */
const PRESS = 100;
/** Amounts, codes and numbers with all that people copy along. */
const NUMBER = /^[+₹(-]?[\d\u09E6-\u09EF\u0660-\u0669 ,.)-]+$/u;
const PASTED_INTO = 'input:is([type=text], [type=tel], [type=number], [type=password], :not([type]))';

const practised = new WeakSet<object>();

/** From now on every page of the worker is used as a hand does it: presses last, and numbers are pasted. */
export async function useByHand(page: Page): Promise<void> {
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  const locators = Object.getPrototypeOf(page.locator('html')) as Locator;
  if (practised.has(locators)) return;
  practised.add(locators);

  const { click, fill } = locators;
  locators.click = function (options?: Clicking) {
    return click.call(this, { delay: PRESS, ...options });
  };
  locators.fill = async function (text: string, options?: Filling) {
    if (!NUMBER.test(text) || !(await this.evaluate((field, kinds) => field.matches(kinds), PASTED_INTO, options))) {
      return fill.call(this, text, options);
    }
    await paste(this, text);
  };
}

async function paste(field: Locator, text: string): Promise<void> {
  const element = (await field.elementHandle())!;
  await element.waitForElementState('editable');
  await element.selectText();
  await element.evaluate((_, copied) => navigator.clipboard.writeText(copied), text);
  await field.press('ControlOrMeta+v');
}
