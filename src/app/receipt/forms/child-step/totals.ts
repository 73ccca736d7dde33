/*
 * Sums the given fields over a set of records, with one total per field in the order of the
 * fields.
 */
import { plainAmount } from '../../../core/inputs/amount/amount';
import { LabelledId } from '../../../form-engine/form/child-form-settings';
import { FormScope } from '../../../form-engine/form/form-scope';
import { keysOf } from '../../../form-engine/form/held-value';

export interface Total extends LabelledId {
  readonly sum: number;
}

/** Adds fields up over all records. What is no number counts 0. */
export function totalsOf(fields: readonly LabelledId[], records: readonly FormScope[]): Total[] {
  return fields.map((field) => {
    const sum = records.reduce((total, record) => total + amountIn(record, field.id), 0);
    // Rounding to two decimals removes floating-point drift: 0.1 + 0.2 gives 0.30000000000000004,
    // which becomes 30 and then 0.3.
    return { ...field, sum: Math.round(sum * 100) / 100 };
  });
}

function amountIn(record: FormScope, id: string): number {
  // Of several keys only the first counts. NaN turns into 0, or it would spoil the whole sum.
  return parseFloat(plainAmount(keysOf(record.value(id))[0] ?? '')) || 0;
}
