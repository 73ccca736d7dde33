import { ElementHandle, Locator, Page } from '@playwright/test';

type Clicking = Parameters<Locator['click']>[0];
type Filling = Parameters<Locator['fill']>[1];

/** Between down and up, in milliseconds. What moves or goes meanwhile is missed. */
const PRESS = 100;
/** Nobody finds what to press on what has just come up any sooner: it would be the second tap of a double tap. */
const GLANCE = 350;
const LAYERS =
  '.cdk-overlay-pane, .cdk-overlay-backdrop, mat-sidenav-container, dialog, [aria-modal=true], simulated-phone';
/** Amounts, codes and numbers with all that people copy along. */
const NUMBER = /^[+₹(-]?[\d\u09E6-\u09EF\u0660-\u0669 ,.)-]+$/u;
const PASTED_INTO = 'input:is([type=text], [type=tel], [type=number], [type=password], :not([type]))';

const practised = new WeakSet<object>();
const presses = new WeakMap<Page, { url: string; target: string; element: ElementHandle; at: number }>();

/** From now on every page of the worker is used as a hand does it: presses last, and numbers are pasted. */
export async function useByHand(page: Page): Promise<void> {
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  const locators = Object.getPrototypeOf(page.locator('html')) as Locator;
  if (practised.has(locators)) return;
  practised.add(locators);

  const { fill } = locators;
  for (const way of ['click', 'dblclick', 'tap', 'check', 'uncheck'] as const) {
    const press = locators[way];
    locators[way] = async function (this: Locator, options?: Clicking) {
      const page = this.page();
      const element = (await this.elementHandle({ timeout: options?.timeout }))!;
      await glance(this, element);
      const url = page.url();
      await press.call(this, way === 'click' ? { delay: PRESS, ...options } : options);
      presses.set(page, { url, target: String(this), element, at: Date.now() });
    };
  }
  locators.fill = async function (text: string, options?: Filling) {
    if (!NUMBER.test(text) || !(await this.evaluate((field, kinds) => field.matches(kinds), PASTED_INTO, options))) {
      return fill.call(this, text, options);
    }
    await paste(this, text);
  };
}

/** Two taps of a finger in one place, whatever lies there by the second. The time is the browser's, so load doesn't stretch it. */
export async function doubleTap(target: Locator, pause = 150): Promise<void> {
  const page = target.page();
  const { x, y, width, height } = (await target.boundingBox())!;
  const touchPoints = [{ x: x + width / 2, y: y + height / 2 }];
  const browser = await page.context().newCDPSession(page);
  await page.waitForTimeout(GLANCE);
  const began = Date.now();
  for (const after of [0, pause]) {
    const timestamp = (began + after) / 1000;
    await browser.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints, timestamp });
    await browser.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp });
    await page.waitForTimeout(after ? GLANCE : pause);
  }
}

/** Only what has stood beside the last press is found at once. */
async function glance(target: Locator, element: ElementHandle): Promise<void> {
  const last = presses.get(target.page());
  if (!last || Date.now() - last.at > GLANCE) return;
  // The screen may change only after this look: what stands in the same place is the next screen's.
  const isNext = target.page().url() !== last.url || String(target) === last.target;
  if (!isNext && (await isOnScreen(last.element)) && (await isOnScreen(element))) return;
  await new Promise((resolve) => setTimeout(resolve, last.at + GLANCE - Date.now()));
}

/** Neither gone, nor in something that lies over the screen. */
function isOnScreen(element: ElementHandle): Promise<boolean> {
  const look = (found: Element, layers: string) => found.isConnected && !found.closest(layers);
  return element.evaluate(look, LAYERS).catch(() => false);
}

async function paste(field: Locator, text: string): Promise<void> {
  const element = (await field.elementHandle())!;
  await element.waitForElementState('editable');
  await element.selectText();
  await element.evaluate((_, copied) => navigator.clipboard.writeText(copied), text);
  await field.press('ControlOrMeta+v');
}
