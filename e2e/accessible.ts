import AxeBuilder from '@axe-core/playwright';
import { Page, expect } from '@playwright/test';

const RULES = ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa', 'wcag22aa'];

/** Nobody is kept from what the page shows, as far as a machine can tell. What servers bring in frames is theirs. */
export async function expectAccessible(page: Page): Promise<void> {
  // These cover what stands below them, for a moment.
  await expect(page.locator('mat-snack-bar-container, p2-busy-layer'))
    .toHaveCount(0, { timeout: 8000 })
    .catch(() => undefined);
  // What is still fading in has not its colours yet.
  await page.evaluate(() =>
    Promise.allSettled(
      document
        .getAnimations()
        .filter(({ timeline, effect }) => timeline === document.timeline && effect?.getTiming().iterations !== Infinity)
        .map(({ finished }) => finished),
    ),
  );
  // What the page brings in meanwhile may fade in, too: only what stays is a fault.
  await expect.poll(() => findings(page), { message: `what axe finds at ${page.url()}`, timeout: 10_000 }).toEqual([]);
}

async function findings(page: Page): Promise<string[]> {
  const { violations } = await new AxeBuilder({ page }).withTags(RULES).setLegacyMode().analyze();
  return violations.map(({ id, nodes }) => `${id}: ${nodes.map(({ target }) => target.join(' ')).join(', ')}`);
}
