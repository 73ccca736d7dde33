/*
 * Corrects rows of a table of demands, ticks some and sends them, once on a wide and once on a
 * narrow screen. Rows draw their controls only when near the visible part, so the helpers scroll
 * to a row or wait for its controls before using it. After sending, the search is repeated to see
 * that the sandbox kept the changes and that the selection is gone.
 */
import { Locator, Page } from '@playwright/test';
import { pickDay } from './applications';
import { button, chooseOption, confirmEntries, fillIn, openForm } from './forms';
import { expect, test } from './sandbox';

const SAVE = '/PAVEX/v2/svc/api/json/pvx.demand.save';
const row = (page: Page, number: string) => page.locator('tbody tr').filter({ hasText: number });
const tick = (row: Locator) => row.getByRole('checkbox');

/** A row has its controls only while the reader is near. */
async function pick(row: Locator, isPicked: boolean): Promise<void> {
  await row.scrollIntoViewIfNeeded();
  await tick(row).setChecked(isPicked);
}

async function search(page: Page): Promise<void> {
  await button(page, 'SEARCH').click();
  // A remark field in the first row shows that the results have come and that the controls near
  // the top are drawn.
  await expect(row(page, 'DMD130001').getByLabel('Remark')).toBeVisible();
}

test.afterEach(({ sandbox }) => expect(sandbox.state.portals.faults).toEqual([]));

// The narrow run skips the check against the column of actions, which is made only above 600 px.
for (const width of [1280, 360]) {
  test(`demands are corrected in their table, and the ticked ones sent, ${width} px wide`, async ({
    page,
    sandbox,
  }) => {
    await page.setViewportSize({ width, height: 740 });
    await openForm(page, sandbox, 'pvx.demand.search');
    await chooseOption(page, page, 'Department', 'Finance');
    await search(page);
    // All rows share one list of offices, so a single request has to do for the whole table.
    expect(sandbox.requests('/PAVEX/v2/svc/api/json/pvx.offices.lov')).toHaveLength(1);
    await button(page, 'SUBMIT').click();
    await expect(page.getByText('You have not done any changes')).toBeVisible();

    const [first, second, third, disputed] = ['1', '2', '3', '5'].map((digit) => row(page, `DMD13000${digit}`)) as [
      Locator,
      Locator,
      Locator,
      Locator,
    ];
    await first.getByRole('switch').click();
    await pickDay(first, 'Received on', 10);
    await chooseOption(page, first, 'Office', 'Treasury Office, Siliguri');
    await chooseOption(page, first, 'Bank', 'Cooperative Bank of Norvale');
    // Collects the values whose text is wider than its input, so a failure names the very entries
    // that are cut off.
    const cut = first
      .locator('td input')
      .evaluateAll((inputs) =>
        (inputs as HTMLInputElement[])
          .filter(({ scrollWidth, clientWidth }) => scrollWidth > clientWidth)
          .map(({ value }) => value),
      );
    expect(await cut).toEqual([]);
    // The remark lies behind the column of actions, and the browser takes it for seen.
    const remark = first.getByLabel('Remark');
    const edgeOf = async (part: Locator, side: 'left' | 'right') =>
      part.evaluate((element, side) => element.getBoundingClientRect()[side], side);
    const frame = page.getByRole('region', { name: 'Search Results' });
    // How far the field reaches past the right edge of the frame. If that is 140, scrolling by 160
    // leaves it ending 20 px inside the frame, visible by position yet under the column of
    // actions.
    const behind = (await edgeOf(remark, 'right')) - (await edgeOf(frame, 'right'));
    await frame.evaluate((element, by) => (element.scrollLeft += by), behind + 20);
    // Past the icon that empties the list.
    await page.keyboard.press('Tab');
    await page.keyboard.press('Tab');
    await expect(remark).toBeFocused();
    if (width > 600) {
      // Zero or less means that the field ends where the column begins, or before it. It is polled
      // because the table may need a moment to scroll.
      const covered = async () => (await edgeOf(remark, 'right')) - (await edgeOf(first.locator('.acts'), 'left'));
      await expect.poll(covered).toBeLessThanOrEqual(0);
    }
    await pick(first, true);
    await second.scrollIntoViewIfNeeded();
    await fillIn(second, { Remark: 'Paid in two parts' });
    await pick(second, true);
    await pick(third, true);
    // Ticks are set, taken back and set again, so that a selection which merely gathers presses
    // would be found out. The first and second rows remain.
    await pick(second, false);
    await disputed.scrollIntoViewIfNeeded();
    await expect(tick(disputed)).toBeDisabled();
    await pick(second, true);
    await pick(third, false);

    await button(page, 'SUBMIT').click();
    await expect(page.getByRole('dialog')).toContainText('Treasury Office, Siliguri');
    await confirmEntries(page, '2 demands have been sent.');
    const [{ body }] = sandbox.requests(SAVE);
    // An array inside toMatchObject must agree in length too, so the unticked third demand would
    // fail this. The switched row sends true, the untouched one still the N it has.
    expect(body).toMatchObject({
      req: {
        child: [
          { demandNo: 'DMD130001', received: true, officeId: '1305', remark: '' },
          { demandNo: 'DMD130002', received: 'N', officeId: '1302', remark: 'Paid in two parts' },
        ],
      },
    });

    await search(page);
    await expect(page.getByText('0 selected')).toBeVisible();
    await expect(first.getByRole('switch')).toBeChecked();
    await expect(first.getByRole('combobox', { name: 'Office' })).toContainText('Siliguri');
    await expect(tick(first)).not.toBeChecked();
    // Only the frame of the table may scroll sideways, never the page as a whole.
    expect(await page.evaluate(() => document.documentElement.scrollWidth - innerWidth)).toBeLessThanOrEqual(0);
  });
}
