/** Pixels: what is left at the end of fractions is nothing to scroll to. */
const END = 2;

/** Marks a dialog's content while there is more below its edge, and lets keys scroll what is too long. */
export function markLongContent(dialogId: string): void {
  const content = document.getElementById(dialogId)?.querySelector<HTMLElement>('mat-dialog-content');
  if (!content) return;
  const mark = () => {
    const { scrollHeight, scrollTop, clientHeight } = content;
    if (scrollHeight > clientHeight) content.tabIndex = 0;
    else content.removeAttribute('tabindex');
    content.classList.toggle('more-below', scrollHeight - scrollTop - clientHeight > END);
  };
  content.addEventListener('scroll', mark, { passive: true });
  // Both go with the element.
  const sizes = new ResizeObserver(mark);
  for (const part of [content, ...content.children]) sizes.observe(part);
}
