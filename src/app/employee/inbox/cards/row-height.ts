/** Lines of a subject: twice as many where the text is large for the screen. */
export function subjectLines(): number {
  return innerWidth < 18 * rem() ? 4 : 2;
}

/** In pixels, the gap included. One for all cards, so that a list can tell where each of them is. */
export function rowHeight(): number {
  return (5.125 + 1.3125 * subjectLines()) * rem();
}

/** As large as the user has chosen. */
function rem(): number {
  return parseFloat(getComputedStyle(document.documentElement).fontSize);
}
