/*
 * Types Bengali digits through an input method and checks what the forms send, both while the
 * composition is open and after it has ended. The tests are declared twice, with the desktop's
 * user agent and with Android's, because the amount is expected to follow at different moments.
 * Composing goes through a DevTools session, which ties these tests to Chromium.
 */
import { Locator } from '@playwright/test';
import { button, chooseOption, fillReceiptSearch, openForm } from './forms';
import { expect, test } from './sandbox';
import { openVendor } from './signed-in';

const AMOUNT = '/yelt-gws/api/json/pvx.stamp.requisition.amount';
const ANDROID = 'Mozilla/5.0 (Linux; Android 14) AppleWebKit/537.36 Chrome/130.0.0.0 Mobile Safari/537.36';

/** Key by key, as an input method does. The composition stays open; what this yields ends it. */
async function compose(field: Locator, text: string): Promise<() => Promise<unknown>> {
  const browser = await field.page().context().newCDPSession(field.page());
  await field.focus();
  // Each step replaces the composition so far: ৫, then ৫০, then ৫০০, with the caret at its end.
  for (let end = 1; end <= text.length; end++) {
    await browser.send('Input.imeSetComposition', { text: text.slice(0, end), selectionStart: end, selectionEnd: end });
  }
  return () => browser.send('Input.insertText', { text });
}

for (const isAndroid of [false, true]) {
  test.describe(isAndroid ? 'on Android' : 'on a desktop', () => {
    if (isAndroid) test.use({ userAgent: ANDROID });

    test('a service hears the quantity that was composed', async ({ page, sandbox }) => {
      await openVendor(page, sandbox);
      await page.getByRole('button', { name: 'Stamp Requisition' }).click();
      await chooseOption(page, page, 'Category', 'Court fee');
      await chooseOption(page, page, 'Denomination', '₹10');
      const [quantity, amount] = [page.getByLabel('Quantity'), page.getByLabel('Amount (₹)')];
      await quantity.fill('7');
      await expect(amount).toHaveValue('70');
      // Counted once 70 is shown, so the request for the quantity 7 is already included.
      const asked = sandbox.requests(AMOUNT).length;

      const end = await compose(quantity, '৫০০');
      // The field holds 7৫০০, which is 7500 at ₹10, or 75,000. Android shows that during the
      // composition; a desktop keeps the 70 of the first quantity until the composition ends.
      await expect(amount).toHaveValue(isAndroid ? '75,000' : '70');
      await expect(quantity).toHaveValue('7৫০০');
      await end();
      await expect(quantity).toHaveValue('7500');
      await expect(amount).toHaveValue('75,000');
      // A desktop asks once, for the finished number, and not for each digit composed.
      if (!isAndroid) expect(sandbox.requests(AMOUNT)).toHaveLength(asked + 1);
    });

    test('a tap sends the amount that is still being composed', async ({ page, sandbox }) => {
      await openForm(page, sandbox, 'pvx.receipt.search');
      await fillReceiptSearch(page);
      // The function that would end the composition is dropped on purpose: the tap has to find it
      // open.
      await compose(page.getByLabel('Amount from (₹)'), '৫০০');
      const searched = page.waitForRequest((request) => Boolean(request.postData()?.includes('amtFrom')));
      await button(page, 'SEARCH').click();
      expect((await searched).postDataJSON()).toMatchObject({ req: { amtFrom: '500' } });
    });
  });
}
