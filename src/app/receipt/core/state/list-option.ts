import { rows, textsOf } from '../../../core/request/answer';
import type { ListOption } from '../../../form-engine/form/form-metadata';

/** The choices of a list that the servers hold. */
export function optionsFrom(data: unknown): ListOption[] {
  return rows(data, 'key', 'val').map((row) => textsOf(row, 'key', 'val'));
}
