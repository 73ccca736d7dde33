import { rows, textsOf } from '../../../core/request/answer';

/** One choice of a list that the servers hold. */
export interface ListOption {
  readonly key: string;
  readonly val: string;
}

export function optionsFrom(data: unknown): ListOption[] {
  return rows(data, 'key', 'val').map((row) => textsOf(row, 'key', 'val'));
}
