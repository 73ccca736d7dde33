import { Raw, fromJson, number, record, rows, text } from '../../core/request/answer';
import { CellAction, isAmount, isMarked, readCell, reportAction, rowActions, withRupeeSign } from './cells';
import { ResultProfile } from './result-profile';

export interface Column {
  /** As the server calls it. */
  readonly name: string;
  readonly heading: string;
  readonly tooltip: string;
  readonly width: string;
  readonly isAmount: boolean;
  readonly isUnbroken: boolean;
}

export interface Entry {
  readonly label: string;
  readonly val: string;
}

export interface ResultRow {
  /** Among the rows of data. */
  readonly index: number;
  /** One for each column shown. */
  readonly cells: readonly string[];
  readonly actions: readonly CellAction[];
}

interface Titled {
  readonly title: string;
  readonly footer: string;
}

export interface TableBlock extends Titled {
  readonly kind: 'table';
  readonly width: string;
  readonly hasHeading: boolean;
  readonly columns: readonly Column[];
  /** The heading of the actions; undefined without any. */
  readonly actionHeading: string | undefined;
  readonly actionWidth: string;
  readonly actionAlignment: string;
  readonly hasMore: boolean;
  readonly rows: readonly ResultRow[];
  /** All that a row holds, for the dialog that shows it. */
  readonly details: (index: number) => Entry[];
  /** Texts of columns by their names. */
  readonly texts: Readonly<Record<string, string>>;
}

export interface ListBlock extends Titled {
  readonly kind: 'list';
  readonly rows: readonly { index: number; entries: readonly Entry[]; actions: readonly CellAction[] }[];
}

export interface CardsBlock extends Titled {
  readonly kind: 'cards';
  readonly picture: string;
  readonly cards: readonly { index: number; title: string; action: CellAction | undefined }[];
}

export interface LinkGroup {
  readonly label: string;
  readonly asset: string;
  readonly links: readonly { label: string; type: string; route: string }[];
}

export interface LinksBlock {
  readonly kind: 'links';
  readonly groups: readonly LinkGroup[];
}

export type Block = TableBlock | ListBlock | CardsBlock | LinksBlock;

/** What the form says of its results. */
export interface BlockSettings {
  /** The description of the columns. */
  columns: Raw;
  css: string;
  picture: string;
  /** The results stand inside the form, which has a title. */
  insideForm: boolean;
}

const ACTION = 'Action';
/** A table that says nothing of its columns shows this many, and the actions. */
const SHOWN_COLUMNS = 4;

/** Makes a block of an answer ready to be drawn. None of a kind that this version doesn't know. */
export function prepareBlock(raw: Raw, settings: BlockSettings, profile: ResultProfile): Block | undefined {
  switch (text(raw['disp'])) {
    case 'LIST':
      return listOf(new Grid(raw, profile), raw, profile);
    case 'TABLE':
      return tableOf(new Grid(raw, profile), raw, settings, profile);
    case 'TABLE-RESPONSIVE':
      return { ...tableOf(new Grid(raw, profile), raw, settings, profile), hasHeading: true };
    case 'CARD':
      return profile.drawsCards ? cardsOf(new Grid(raw, profile), raw, settings) : undefined;
    case 'LINK_DASH':
      return profile.drawsCards ? { kind: 'links', groups: rows(raw['results']).map(linkGroup) } : undefined;
    default:
      return undefined;
  }
}

interface NamedColumn {
  readonly at: number;
  readonly name: string;
}

/** The results of a block by rows and columns: the first row names the columns. */
class Grid {
  readonly data: readonly (readonly unknown[])[];
  /** Without the actions and without what is hidden. */
  readonly visible: readonly NamedColumn[];
  readonly names: readonly NamedColumn[];
  private readonly columns: readonly NamedColumn[];
  /** Before the first column when there are none. */
  readonly actionsAt: number;

  constructor(
    raw: Raw,
    private readonly profile: ResultProfile,
  ) {
    const [header, ...data] = rows(raw['results']).map(({ val }) => (Array.isArray(val) ? (val as unknown[]) : []));
    this.data = data;
    this.columns = (header ?? []).map((name, at) => ({ at, name: text(name) }));
    const action = this.columns.find(({ name }) => name === ACTION);
    this.actionsAt = action && !this.isHidden(action.at) ? action.at : -1;
    this.names = this.columns.filter(({ name }) => name !== ACTION);
    this.visible = this.names.filter(({ at }) => !this.isHidden(at));
  }

  get hasActions(): boolean {
    return this.actionsAt >= 0;
  }

  /** The row as lines of name and value, but for what is hidden in it. */
  lines(index: number, withActions: boolean): Entry[] {
    return (withActions ? this.columns : this.names)
      .filter(({ at }) => !isMarked(this.data[index]?.[at]))
      .map(({ at, name }) => ({ label: this.heading(name), val: this.cell(index, at) }));
  }

  heading(name: string): string {
    return this.profile.readsCells ? withRupeeSign(name) : name;
  }

  /** A marked cell in a column that is shown leaves its place empty. */
  cell(index: number, at: number): string {
    const cell = this.data[index]?.[at];
    if (isMarked(cell)) return '';
    return this.profile.readsCells ? readCell(cell) : text(cell);
  }

  actions(index: number, areDrawn = true): CellAction[] {
    const cell = this.hasActions ? this.data[index]?.[this.actionsAt] : undefined;
    return this.profile.readsCells ? rowActions(cell, areDrawn) : reportAction(cell);
  }

  private isHidden(at: number): boolean {
    return isMarked(this.data[0]?.[at]);
  }
}

function tableOf(grid: Grid, raw: Raw, settings: BlockSettings, profile: ResultProfile): TableBlock {
  const isPlain = raw['disp'] === 'TABLE';
  const css = isPlain ? record(record(fromJson(settings.css))['table']) : {};
  const widths = Array.isArray(css['col-width']) ? (css['col-width'] as unknown[]) : [];
  const { columns: described } = settings;
  const texts = profile.readsCells ? (record(described['query']) as Record<string, string>) : {};

  const limit = profile.limitsColumns ? columnLimit(described, grid) : Infinity;
  const shown = grid.names.slice(0, limit).filter((column) => grid.visible.includes(column));
  const columns = shown.map(({ at, name }): Column => {
    const plain = grid.heading(name);
    return {
      name,
      heading: text(texts[plain]) || plain,
      tooltip: profile.readsCells ? text(record(described['tooltip'])[name]) : '',
      width: text(widths[at]),
      isAmount: profile.alignsAmounts && isAmount(name),
      isUnbroken: profile.readsCells && record(described['wrapColsMappingObj'])[name] === 'nowrap',
    };
  });
  return {
    kind: 'table',
    ...titled(raw, settings.insideForm ? '' : profile.tableTitle),
    width: text(css['width']) || '100%',
    hasHeading: grid.names.length > 0,
    columns,
    actionHeading: grid.hasActions ? text(described['actionColName']) || ACTION : undefined,
    actionWidth: text(widths[grid.actionsAt]),
    actionAlignment: text(described['actionColumnAlignment']),
    hasMore: grid.visible.length > columns.length,
    rows: grid.data.map((_, index) => ({
      index,
      cells: shown.map(({ at }) => grid.cell(index, at)),
      actions: grid.actions(index),
    })),
    details: (index) => grid.visible.map(({ at, name }) => ({ label: grid.heading(name), val: grid.cell(index, at) })),
    texts,
  };
}

/** How many columns of data a table shows. The server's number counts the actions, too. */
function columnLimit(described: Raw, grid: Grid): number {
  const wanted = number(described['noOfCols']);
  return wanted ? wanted - (grid.hasActions ? 1 : 0) : SHOWN_COLUMNS;
}

function listOf(grid: Grid, raw: Raw, profile: ResultProfile): ListBlock {
  return {
    kind: 'list',
    title: profile.listTitle ? text(raw['header']) : '',
    footer: text(raw['footer']),
    rows: grid.data.map((_, index) => ({
      index,
      entries: grid.lines(index, !profile.listActions),
      actions: profile.listActions ? grid.actions(index, false) : [],
    })),
  };
}

function cardsOf(grid: Grid, raw: Raw, { picture }: BlockSettings): CardsBlock {
  const [first] = grid.names;
  return {
    kind: 'cards',
    title: text(raw['header']),
    footer: '',
    picture,
    cards: grid.data.map((_, index) => ({
      index,
      title: first ? grid.cell(index, first.at) : '',
      action: grid.actions(index, false)[0],
    })),
  };
}

function linkGroup(group: Raw): LinkGroup {
  return {
    label: text(group['label']),
    asset: text(group['asset']),
    links: rows(group['children']).map((link) => ({
      label: text(link['label']),
      type: text(link['type']),
      route: text(link['route']),
    })),
  };
}

function titled(raw: Raw, otherwise: string): Titled {
  return { title: 'header' in raw ? text(raw['header']) : otherwise, footer: text(raw['footer']) };
}
