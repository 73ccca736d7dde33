import { button, confirm, dismissNumbers } from './payment-steps';
import { expect, test } from './sandbox';
import { openVendor } from './signed-in';

test.afterEach(({ sandbox }) => expect(sandbox.state.portals.faults).toEqual([]));

for (const build of ['phone', 'web']) {
  test(`"Pay Now" leads through the receipt portal's payment and back to the vendor's dashboard (${build} build)`, async ({
    page,
    sandbox,
  }) => {
    const isMobileApp = build === 'phone';
    await sandbox.settings({ isMobileApp });
    if (isMobileApp) await sandbox.device('android');
    sandbox.state.portals.vendors[0]!.menu = [];
    await openVendor(page, sandbox);
    await page.getByRole('button', { name: /^Pay Now/ }).click();
    await expect(page.getByText('REQ000001')).toBeVisible();
    await page.reload();
    await button(page, 'Pay').click();
    await confirm(page);
    await dismissNumbers(page);
    await button(page, 'PAY NOW').click();
    await (isMobileApp ? page.frameLocator('iframe') : page).getByRole('button', { name: 'paid', exact: true }).click();
    await expect(page.getByText('Payment successful!')).toBeVisible();
    await button(page, 'GO HOME')
      .or(page.getByRole('link', { name: 'GO HOME' }))
      .click();
    await expect(page).toHaveURL('/yelt-dashboard');

    await page.getByRole('button', { name: /^Pay Now/ }).click();
    await expect(page.getByText('No Data Found')).toBeVisible();
  });
}
