import { Locator, Page } from '@playwright/test';

type Clicking = Parameters<Locator['click']>[0];
type Filling = Parameters<Locator['fill']>[1];

/** Between down and up, in milliseconds. What moves or goes meanwhile is missed. */
const PRESS = 100;
/** Nobody finds what to press on a new screen any sooner: it would be the second tap of a double tap. */
const GLANCE = 350;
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
  const presses = new WeakMap<Page, { url: string; target: string; at: number }>();
  locators.click = async function (options?: Clicking) {
    const page = this.page();
    const last = presses.get(page);
    const rest = () => (last ? last.at + GLANCE - Date.now() : 0);
    if (rest() > 0) {
      await this.waitFor({ state: 'attached', timeout: options?.timeout });
      // The screen may change only after this look at its address: what stands in the same place is the next screen's.
      const isNext = page.url() !== last?.url || String(this) === last.target;
      if (isNext) await new Promise((resolve) => setTimeout(resolve, rest()));
    }
    const url = page.url();
    await click.call(this, { delay: PRESS, ...options });
    presses.set(page, { url, target: String(this), at: Date.now() });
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
