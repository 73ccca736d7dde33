/** Milliseconds. Until the first rows are drawn, the page may be too short to be scrolled that far. */
const DRAWN_AFTER = 200;

/** Brings the table of a new answer into view, unless the reader has gone on to another field meanwhile. */
export function showTable(table: HTMLElement): void {
  const { activeElement } = document;
  setTimeout(() => {
    if (document.activeElement === activeElement) table.scrollIntoView({ behavior: 'smooth' });
  }, DRAWN_AFTER);
}
