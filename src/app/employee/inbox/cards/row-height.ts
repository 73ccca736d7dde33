/** In rem, the gap included. One for all cards, so that a list can tell where each of them is. */
export const ROW_HEIGHT = 7.75;

/** In pixels, for the size of text that the user has chosen. */
export function rowHeight(): number {
  return ROW_HEIGHT * parseFloat(getComputedStyle(document.documentElement).fontSize);
}
