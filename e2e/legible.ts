import { Locator, Page, expect } from '@playwright/test';
import { expectAccessible } from './accessible';

/** As most people see the app, and as those do who need the largest letters on the smallest phone. */
const LOOKS = [
  { look: 'a small phone', width: 360, letters: '' },
  { look: 'doubled text', width: 320, letters: '200%' },
];

/** Nothing on the screen is cut, torn to syllables or laid over something else, and the next step can be seen. */
export async function expectLegible(page: Page, screen: string, next?: Locator): Promise<void> {
  for (const { look, width, letters } of LOOKS) {
    // First the letters: the app measures them when the size of the screen changes.
    await page.evaluate((size) => (document.documentElement.style.fontSize = size), letters);
    await page.setViewportSize({ width, height: 740 });
    // Where the app has led to.
    await page.evaluate(() => document.querySelector('[aria-current=step] .label')?.scrollIntoView());
    const message = `${screen}, ${look}`;
    await expect.soft.poll(() => page.evaluate(faults), { message, timeout: 3000 }).toEqual([]);
    if (next) await expect.soft(next, `${message}: the next step`).toBeInViewport({ ratio: 0.9, timeout: 3000 });
  }
  await expectAccessible(page);
  await page.evaluate(() => (document.documentElement.style.fontSize = ''));
  await page.setViewportSize({ width: 360, height: 740 });
}

/** Runs in the page, and so brings along all that it needs. */
function faults(): string[] {
  const found = new Set<string>();
  const pieces: { text: string; box: DOMRect; layer?: Element }[] = [];
  const range = document.createRange();
  const around = (element: Element | null): Element[] => (element ? [element, ...around(element.parentElement)] : []);
  const styled = (elements: Element[], property: 'overflowX' | 'overflowY' | 'position', values: RegExp) =>
    elements.find((element) => values.test(getComputedStyle(element)[property]));
  const exceeds = (inner: DOMRect, outer: DOMRect) => inner.left < outer.left - 2 || inner.right > outer.right + 2;
  const seen = { opacityProperty: true, visibilityProperty: true };

  const nodes = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  for (let node = nodes.nextNode(); node; node = nodes.nextNode()) {
    const text = node.textContent!.trim();
    const parent = node.parentElement!;
    if (
      !text ||
      !parent.checkVisibility(seen) ||
      parent.closest('[inert], .cdk-visually-hidden, mat-snack-bar-container')
    )
      continue;
    const frames = around(parent);
    // What runs by shows itself in time.
    if (frames.some((frame) => frame.getAnimations().length)) continue;

    range.selectNodeContents(node);
    const whole = range.getBoundingClientRect();
    const view = styled(frames, 'overflowY', /auto|scroll/)?.getBoundingClientRect();
    // What was scrolled away covers nothing.
    const boxes = [...range.getClientRects()].filter(
      ({ top, bottom, width }) => width > 1 && (!view || (bottom > view.top + 8 && top < view.bottom - 8)),
    );
    if (!boxes.length) continue;

    const block = frames.find((frame) => !/inline$|contents/.test(getComputedStyle(frame).display))!;
    const limits = [block, parent.closest('button, a[matButton]'), styled(frames, 'overflowX', /hidden|clip/)];
    const [own, button, window] = limits.map((limit) => limit?.getBoundingClientRect());
    // The next slide of a carousel waits beside the one that is shown.
    const isAside = window && (whole.left >= window.right - 1 || whole.right <= window.left + 1);
    if (isAside) continue;
    const isScrolled = !!styled(frames, 'overflowX', /auto|scroll/);
    if (exceeds(whole, own!) || (button && exceeds(whole, button)) || (window && exceeds(whole, window))) {
      found.add(`runs out of its place: ${text}`);
    } else if (whole.right > innerWidth + 1 && !isScrolled) found.add(`beyond the screen: ${text}`);
    if (window && (whole.bottom > window.bottom + 4 || whole.top < window.top - 4) && !view) found.add(`cut: ${text}`);

    for (const { index, 0: word } of node.textContent!.matchAll(/[^\s/-]+/g)) {
      range.setStart(node, index);
      range.setEnd(node, index + word.length);
      const parts = [...range.getClientRects()].filter(({ width }) => width > 1);
      const width = parts.reduce((sum, part) => sum + part.width, 0);
      const isTorn = new Set(parts.map(({ top }) => Math.round(top))).size > 1;
      // Addresses may be longer than any line.
      if (isTorn && width < 0.7 * innerWidth && !word.includes('@')) found.add(`torn: ${word}`);
    }

    const layer = styled(frames, 'position', /fixed|sticky/);
    pieces.push(...boxes.map((box) => ({ text, box, layer })));
  }

  pieces.forEach((one, index) => {
    for (const other of pieces.slice(index + 1)) {
      if (one.text === other.text || one.layer !== other.layer) continue;
      const across = Math.min(one.box.right, other.box.right) - Math.max(one.box.left, other.box.left);
      const down = Math.min(one.box.bottom, other.box.bottom) - Math.max(one.box.top, other.box.top);
      const isOver = across > 3 && down > 0.35 * Math.min(one.box.height, other.box.height);
      if (isOver) found.add(`over one another: ${one.text} | ${other.text}`);
    }
  });

  for (const field of document.querySelectorAll<HTMLInputElement>('input, textarea')) {
    const isCut = field.checkVisibility(seen) && field.scrollWidth > field.clientWidth + 2;
    // Longer ones can be scrolled, unless they are locked.
    if (isCut && (field.disabled || field.value.length < 13)) found.add(`value cut: ${field.value}`);
  }
  for (const label of document.querySelectorAll('.mdc-floating-label:not(.mdc-floating-label--float-above)')) {
    const field = label.closest('.mat-mdc-text-field-wrapper')!.getBoundingClientRect();
    const { top, bottom } = label.getBoundingClientRect();
    if (top < field.top - 2 || bottom > field.bottom + 2) found.add(`out of its field: ${label.textContent}`);
  }
  for (const button of document.querySelectorAll('td button, td a')) {
    if (button.checkVisibility(seen) && button.getBoundingClientRect().right > innerWidth) {
      found.add(`a row's button beyond the screen: ${button.getAttribute('aria-label') ?? button.textContent}`);
    }
  }
  return [...found];
}
