/*
 * Checks that each kind of result block fits its page, in the phone build and in the web build. A
 * table gives for each block the form to open, the steps that bring up its results and a text to
 * wait for, and one loop runs through them all. A new kind of block needs only a new entry there.
 */
import { Page } from '@playwright/test';
import { button, chooseOption, fillIn, fillReceiptSearch } from './forms';
import { expect, test } from './sandbox';

const search = (page: Page) => button(page, 'SEARCH').click();

/** A form for each kind of block, how to come to its results, and something that stands in them. */
const BLOCKS: Record<string, { form: string; ask: (page: Page) => Promise<void>; shows: string | RegExp }> = {
  table: {
    form: 'pvx.receipt.search',
    ask: async (page) => {
      await chooseOption(page, page, 'Department', 'Finance');
      await search(page);
    },
    shows: 'Search Results',
  },
  lines: {
    form: 'pvx.challan.search',
    ask: async (page) => {
      await fillReceiptSearch(page);
      await search(page);
    },
    shows: /^Challans: \d+$/,
  },
  list: {
    form: 'pvx.grn.status',
    ask: async (page) => {
      await fillIn(page, { GRN: '192022230000100002', 'Enter text': 'abc123' });
      await search(page);
    },
    shows: 'Details',
  },
  register: { form: 'pvx.receipt.register', ask: search, shows: 'of 10000' },
  cards: { form: 'pvx.services', ask: () => Promise.resolve(), shows: 'আবেদন' },
  links: { form: 'pvx.services', ask: (page) => button(page, 'আবেদন').click(), shows: 'Tell us' },
};

for (const isMobileApp of [true, false]) {
  test(`every kind of block fits ${isMobileApp ? 'the phone' : 'the web'} build`, async ({ page, sandbox }, info) => {
    test.slow();
    await sandbox.settings({ isMobileApp });
    await page.goto('/ui?id=pvx.receipt.search');
    if (isMobileApp) {
      await button(page, 'Continue To PAVEX 2.0').click();
      // Only then is it remembered.
      await expect(page.getByRole('dialog')).toHaveCount(0);
    }
    for (const [name, { form, ask, shows }] of Object.entries(BLOCKS)) {
      // The last round has left the window at 1280 pixels, so it is narrowed again before the next
      // form is opened and filled in.
      await page.setViewportSize({ width: 360, height: 740 });
      await page.goto(`/ui?id=${form}`);
      await ask(page);
      const shown = page.getByText(shows).first();
      for (const width of [360, 1280]) {
        await page.setViewportSize({ width, height: 740 });
        await expect(shown).toBeVisible();
        await shown.scrollIntoViewIfNeeded();
        // Above zero when the page can be scrolled sideways: a document 375 pixels wide in a
        // window of 360 gives 15.
        const excess = await page.evaluate(() => document.documentElement.scrollWidth - innerWidth);
        expect(excess, `${name} at ${width} px`).toBeLessThanOrEqual(0);
        // Collects the texts of the cells whose content is wider than their box, so that a failure
        // names the cells instead of just counting them.
        const cut = await page
          .locator('th, td, dt, dd')
          .evaluateAll((cells) =>
            cells
              .filter(({ scrollWidth, clientWidth }) => scrollWidth > clientWidth)
              .map((cell) => cell.textContent.trim()),
          );
        expect(cut, `cells of the ${name} whose text leaves them at ${width} px`).toEqual([]);
        await page.screenshot({
          path: info.outputPath(`${name}-${width}.png`),
          animations: 'disabled',
          fullPage: name !== 'table',
        });
      }
    }
  });
}
