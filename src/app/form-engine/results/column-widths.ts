import { TableBlock } from './block';

/** Room beside the text of a cell, and for each icon or word that can be pressed. */
const PADDING = 24;
const ICON = 44;
const WORD = 48;
/** A longer text does not need a wider column: it wraps. */
const WIDE = 40;
const CSS_WIDTH = /^\d+(\.\d+)?(%|px|r?em|vw)$/;

interface Width {
  /** In digits and in pixels. */
  readonly digits: number;
  readonly pixels: number;
  readonly share: number;
  readonly wanted?: string;
}

/**
 * Columns for a table whose parts are laid out by themselves: what the browser works out from all cells of a table, from
 * their texts. No column is narrower than its longest word.
 */
export function columnWidths(block: TableBlock, hasIcons: boolean): { columns: string; least: string } {
  const widths: Width[] = block.columns.map(({ heading, width, isAmount, isUnbroken }, at) => {
    const texts = [heading, ...block.rows.map(({ cells }) => cells[at] ?? '')];
    const isWhole = isAmount || isUnbroken;
    return {
      digits: longest(texts.flatMap((text) => (isWhole ? text : text.split(/[\s-]+/)))),
      pixels: PADDING,
      share: Math.min(longest(texts), WIDE),
      wanted: width,
    };
  });
  if (block.actionHeading !== undefined) {
    const words = block.rows.map(({ actions }) => actions.map(({ label }) => label).join(''));
    const most = block.rows.reduce((most, { actions }) => Math.max(most, actions.length), 1);
    const digits = longest(hasIcons ? [] : words);
    const pixels = PADDING + most * (hasIcons ? ICON : WORD);
    const heading = longest([block.actionHeading]);
    widths.push({ digits: Math.max(digits, heading), pixels, share: heading, wanted: block.actionWidth });
  }
  if (block.hasMore) widths.push({ digits: longest(['Show More']), pixels: PADDING + ICON / 2, share: 1 });

  const sum = (of: 'digits' | 'pixels') => widths.reduce((sum, width) => sum + width[of], 0);
  return {
    columns: widths
      .map(({ digits, pixels, share, wanted = '' }) => {
        const most = CSS_WIDTH.test(wanted) ? wanted : `${share}fr`;
        return `minmax(calc(${digits}ch + ${pixels}px), ${most})`;
      })
      .join(' '),
    least: `calc(${sum('digits')}ch + ${sum('pixels')}px)`,
  };
}

/** In digits. Capitals are wider. */
export function longest(texts: readonly string[]): number {
  return texts.reduce((most, text) => Math.max(most, text.length + (text.match(/[A-Z]/g)?.length ?? 0) / 4), 1);
}
