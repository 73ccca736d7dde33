/*
 * Generates a fixed set of receipts when the module is loaded and answers questions about them.
 * Every value is computed from the position in the list, so each start gives the same receipts as
 * long as the offices and heads stay the same. RECEIPTS itself is not changed: currentReceipts
 * lays the cancellations and corrections of the given state over it on each call, and the searches
 * filter its result with matches.
 */
import type { PortalState } from '../state';
import { rowAction } from './answers';
import { HEADS } from './heads';
import { DEPARTMENTS, OFFICES } from './offices';
import type { Values } from './records';

export interface Receipt {
  grnNo: string;
  deptId: string;
  officeId: string;
  headCode: string;
  payerName: string;
  /** Rupees, such as "1250.50". */
  paidAmt: string;
  /** Such as "2025-05-14". */
  paidOn: string;
  status: keyof typeof STATUSES;
}

export const STATUSES = { P: 'Paid', W: 'Waiting for the bank', R: 'Refunded' };

const PAYERS = [
  'রমা দাস',
  'Anil Roy',
  'Howrah Jute Mills',
  'Mitali Chakraborty Bandyopadhyay',
  'সুনীল মাহাতো',
  'Green Valley Tea Estate',
  'Farida Khatun',
  'Hill Cart Hardware',
  'বীণা বর্মণ',
  'Joseph Lepcha',
  'Sagar Transport',
];

/**
 * One entry for each office, with at most six heads of its department. A department that has an
 * office needs at least one head, or reading the code of a receipt's head would throw while the
 * module loads.
 */
const PLACES = Object.entries(OFFICES).flatMap(([deptId, offices]) =>
  offices.map(({ key }) => ({
    officeId: String(key),
    deptId,
    heads: HEADS.filter((head) => head.deptId === deptId).slice(0, 6),
  })),
);

const DAYS = 365 + 366 + 365;
const COUNT = 10_000;

/**
 * From 1 January 2023 to 31 December 2025, oldest first. Each office gets 12 or 13 a month; of five that follow each
 * other there, three are paid, the fourth waits for the bank and the fifth is refunded.
 */
export const RECEIPTS: readonly Receipt[] = Array.from({ length: COUNT }, (_, at) => {
  // Receipts go round the offices in turn, and turn counts the rounds. With 22 places, position 45
  // falls to the second office in its third round (45 % 22 = 1, turn 2). Head, payer and status
  // follow from turn, so they vary within an office.
  const { heads, ...place } = PLACES[at % PLACES.length];
  const turn = Math.floor(at / PLACES.length);
  // Date.UTC carries days beyond the end of a month over. The last position, 9,999, gives 1 +
  // 1095, the 1096th day, which is 31 December 2025.
  const day = new Date(Date.UTC(2023, 0, 1 + Math.floor((at * DAYS) / COUNT)));
  // The year in a GRN begins in April, so January to March count towards the year before. The
  // first receipt, of 1 January 2023, gets "19", "2022", "23" and "0000100001": 18 digits.
  const year = day.getUTCFullYear() - (day.getUTCMonth() < 3 ? 1 : 0);
  return {
    ...place,
    grnNo: `19${year}${(year + 1) % 100}${String(100_001 + at).padStart(10, '0')}`,
    headCode: heads[turn % heads.length].code,
    payerName: PAYERS[turn % PAYERS.length],
    paidAmt: ((5000 + ((at * 104_729) % 25_000_000)) / 100).toFixed(2),
    paidOn: day.toISOString().slice(0, 10),
    status: (['P', 'P', 'P', 'W', 'R'] as const)[turn % 5],
  };
});

export const CORRECTION = 'pvx.receipt.correct';
export const RECEIPT_RECORD = 'pvx.receipt.record';

/** As they stand after what users have cancelled and corrected. */
export function currentReceipts({ cancelledReceipts, records }: PortalState): readonly Receipt[] {
  const corrections = records.filter(({ form }) => form === CORRECTION || form === RECEIPT_RECORD);
  return RECEIPTS.filter(({ grnNo }) => !cancelledReceipts.includes(grnNo)).map((receipt) => {
    const own = corrections.filter(({ values }) => values['grnNo'] === receipt.grnNo);
    // Later records win, member by member: if one names a payer and the next an office, both
    // apply. Without records the receipt is returned as it is.
    return own.reduce((current, { values }) => ({ ...current, ...pick(values) }), receipt);
  });
}

/** What can be corrected, as far as the form has it. */
function pick(values: Values): Partial<Receipt> {
  // An empty or missing value keeps what the receipt had. The amount and the day are not taken
  // over, even though the correction form has fields for them.
  const names = ['payerName', 'deptId', 'officeId'] as const;
  return Object.fromEntries(names.filter((name) => values[name]).map((name) => [name, String(values[name])]));
}

const nameIn = (options: readonly { key: unknown; val: string }[], key: string) =>
  options.find((option) => option.key === key)?.val ?? '';

export const departmentOf = ({ deptId }: Receipt) => nameIn(DEPARTMENTS, deptId);
/**
 * Searches the offices of the receipt's own department, which therefore has to be a key of
 * OFFICES. An office id that isn't listed there gives an empty text.
 */
export const officeOf = ({ deptId, officeId }: Receipt) => nameIn(OFFICES[deptId], officeId);

/** Between "2025-05-14" and "14/05/2025", both ways. */
export const turned = (date: string) =>
  date
    .split(/[-/]/)
    .reverse()
    .join(date.includes('-') ? '/' : '-');

export const RECEIPT_FILE = 'api/json/rt/dn/p/gtw.pavex.download.receipt';

export function receiptFile(grnNo: string): string {
  return rowAction({
    icon: 'receipt',
    kind: 'url',
    target: RECEIPT_FILE,
    payload: { q: grnNo },
    tooltip: 'Receipt',
  });
}

/** An empty criterion lets everything through. */
export function matches(receipt: Receipt, criteria: Values): boolean {
  const { deptId, officeId, paidFrom, paidTo, status, amtFrom, amtTo, payerName } = criteria as Record<string, string>;
  // Compared as numbers, since as texts "900" would come after "1250.50". Days can be compared as
  // texts once turned has put the year first; both ends of a range are included.
  const amount = Number(receipt.paidAmt);
  return (
    [
      [deptId, receipt.deptId],
      [officeId, receipt.officeId],
      [status, receipt.status],
    ].every(([wanted, own]) => !wanted || wanted === own) &&
    (!paidFrom || receipt.paidOn >= turned(paidFrom)) &&
    (!paidTo || receipt.paidOn <= turned(paidTo)) &&
    (!amtFrom || amount >= Number(amtFrom)) &&
    (!amtTo || amount <= Number(amtTo)) &&
    (!payerName || receipt.payerName.toLowerCase().includes(payerName.toLowerCase()))
  );
}
