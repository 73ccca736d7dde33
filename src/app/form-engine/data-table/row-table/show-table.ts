/** Milliseconds. Until the first rows are drawn, the page may be too short to be scrolled that far. */
const DRAWN_AFTER = 200;

/** Brings the table of a new answer into view. */
export function showTable(table: HTMLElement): void {
  setTimeout(() => table.scrollIntoView({ behavior: 'smooth' }), DRAWN_AFTER);
}
