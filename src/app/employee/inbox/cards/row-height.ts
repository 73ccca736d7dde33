/** Text so large for the screen that a card needs more lines, and one of its own for the date. */
export function isLarge(): boolean {
  return innerWidth < 18 * rem();
}

/** In pixels, the gap included. One for all cards, so that a list can tell where each of them is. */
export function rowHeight(): number {
  return (isLarge() ? 15 : 7.75) * rem();
}

/** As large as the user has chosen. */
function rem(): number {
  return parseFloat(getComputedStyle(document.documentElement).fontSize);
}
