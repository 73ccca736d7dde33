/*
 * These tests check that the focus leads to what is missing or new, and that a leave application
 * fits narrow screens and large letters. Each signs in with signInAt and opens an application from
 * there. fillToReason walks through the steps of a leave and can call back at each heading, which
 * the size test uses to measure.
 */
import { document, next, openForm } from './applications';
import { button, textsOf } from './employee';
import { fillToReason } from './leave-form';
import { expect, test } from './sandbox';
import { signInAt } from './signed-in';

const text = textsOf('eng');

test('a form that lacks something shows where', async ({ page, sandbox }) => {
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await openForm(page, 'Apply for Station Leave');
  // Nothing was filled in, so the focus must go to the first of the fields that are missing.
  await button(page, text('FORWARD_BTN')).click();
  const first = page.getByRole('textbox', { name: text('FROM_DATE_FORMAT') });
  await expect(first).toBeFocused();
  // A field can have the focus while it lies outside the view, hence the second look.
  await expect(first).toBeInViewport();
});

test('a step that lacks a document leads to its button', async ({ page, sandbox }) => {
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await openForm(page, 'Apply for Leave');
  await fillToReason(page);
  await next(page);
  await expect(document(page, 'Medical certificate').getByRole('button').first()).toBeFocused();
});

// An empty size leaves the letters as they are; 200% doubles the root size, and what is measured
// by it.
for (const [name, width, size] of [
  ['a very small phone', 320, ''],
  ['large letters', 360, '200%'],
] as const) {
  test(`a leave fits ${name}`, async ({ page, sandbox }) => {
    await page.setViewportSize({ width, height: 740 });
    await signInAt(page, sandbox, 'ANITA01', 'ULVO');
    await openForm(page, 'Apply for Leave');
    // `document` is an import here, so the browser's own is reached through window.
    await page.evaluate((size) => (window.document.documentElement.style.fontSize = size), size);
    const look = async (heading: string) => {
      const excess = await page
        .locator('main, mat-expansion-panel.mat-expanded .mat-expansion-panel-content, mat-form-field:visible')
        .evaluateAll((parts) => parts.map((part) => Math.round(part.getBoundingClientRect().right - innerWidth)));
      expect(Math.max(...excess), heading).toBeLessThanOrEqual(0);
      // Nothing inside may make the screen scroll sideways either.
      expect(await page.getByRole('main').evaluate((main) => main.scrollWidth - main.clientWidth)).toBe(0);
    };
    await fillToReason(page, { look });
  });
}

test('the heading of a new screen has the focus', async ({ page, sandbox }) => {
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await openForm(page, 'Apply for Station Leave');
  await expect(page.getByRole('banner').getByRole('heading')).toBeFocused();

  await sandbox.settings({ isMobileApp: false });
  await page.goto('/pavex');
  await button(page, 'GRN Status').click();
  await expect(page.getByRole('heading', { name: 'GRN Status' })).toBeFocused();
});
