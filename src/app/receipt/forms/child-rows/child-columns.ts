import { Raw, number, record, text } from '../../../core/request/answer';
import { FieldState } from '../../../form-engine/form/field-state';
import { FieldType, Form } from '../../../form-engine/form/field';
import { longest } from '../../../form-engine/results/column-widths';

export interface ChildColumn {
  readonly id: string;
  readonly heading: string;
  readonly tooltip: string;
  readonly isUnbroken: boolean;
  /** The place among the editors of a row; undefined where values are only to be read. */
  readonly editor: number | undefined;
  /** What the longest choice takes that can only be read in one line. In digits. */
  readonly longest: number | undefined;
  readonly type: FieldType;
}

export interface ColumnPlan {
  /** So many fields have a place, whether it is drawn or not. */
  readonly limit: number;
  /** Rows can be ticked, or have more than is drawn. */
  readonly hasActions: boolean;
  readonly hasMore: boolean;
}

const DEFAULT_LIMIT = 4;
/** Digits. One longer choice would push all other columns away. */
const WIDE = 32;
const HIDDEN = '<hidden_col>';
const ACTION = 'Action';

/** How many columns are drawn follows from the description and from what the first row holds. */
export function planColumns(described: Raw, first: Raw, { fields }: Form): ColumnPlan {
  const wanted = described['noOfCols'];
  const limit = wanted === undefined ? Infinity : number(wanted) || DEFAULT_LIMIT;
  const actions = fields.filter(({ id, type }) => id.toLowerCase() === 'action' && type !== 'hidden');
  const names = [...Object.keys(first), ...actions.map(() => ACTION)];
  return { limit, hasActions: names.includes(ACTION) && names.length > limit, hasMore: limit < names.length - 1 };
}

export function columnsOf(states: readonly FieldState[], described: Raw, { limit }: ColumnPlan): ChildColumn[] {
  const [texts, tooltips, wrapping] = ['query', 'tooltipMappingObj', 'wrapColsMappingObj'].map((key) =>
    record(described[key]),
  ) as [Raw, Raw, Raw];
  let editors = 0;
  return states
    .filter((state) => state.shown())
    .slice(0, limit)
    .filter(({ field: { id, type } }) => type !== 'button' && !text(texts[id]).includes(HIDDEN))
    .map(({ field: { id, type, readonly }, searched, options }) => ({
      id,
      heading: text(texts[id]) || id,
      tooltip: text(tooltips[id]),
      isUnbroken: wrapping[id] === 'nowrap',
      editor: readonly === 'E' ? editors++ : undefined,
      longest: searched() ? Math.min(longest(options().map(({ val }) => val)), WIDE) : undefined,
      type,
    }));
}
