/*
 * Turns an earlier sanction into labelled texts for the read-only fields.
 */
import { text } from '../../../core/request/answer';
import { ReadonlyField } from '../../application/fields/readonly-fields.component';
import { EarlierSanction } from './loan-record';

/**
 * Keep the loan's name first: SanctionDetailsComponent cuts off everything after the first entry
 * for its editable rows. A value that is missing keeps its place, so positions don't shift.
 */
const FIELDS: readonly (readonly [label: string, field: keyof EarlierSanction])[] = [
  ['TYPE_LOAN', 'loanDesc'],
  ['SANCTION_ORDER', 'prevSancOrderNo'],
  ['SANCTION_ORDER_DATE', 'prevSancOrderDt'],
  ['DISBURSED_DATE', 'prevDisbursedDt'],
  ['SANCTIONED_AMOUNT', 'prevSancAmount'],
  ['LAST_PRINCIPAL_REPAYMENT_DATE', 'prevPrinRepayDt'],
  ['LAST_INTEREST_REPAYMENT_DATE', 'prevIntRepayDt'],
];

/** An earlier sanction as it is read. */
export function sanctionFields(sanction: EarlierSanction): ReadonlyField[] {
  return FIELDS.map(([label, field]) => ({ label, value: text(sanction[field]) }));
}
