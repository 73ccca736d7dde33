/*
 * Makes a fixed set of recovery heads and turns them into the rows that the portal's table shows.
 * HEADS is computed once and never changed: currentHeads lays saved edits and activations from the
 * portal state over copies of it. headRow then formats one such copy, with special treatment for
 * the heads HELD and TICKED. Callers should go through currentHeads, or they miss what users have
 * saved.
 */
import { rowAction } from '../forms/answers';
import { DEPARTMENTS } from '../forms/offices';
import type { PortalState } from '../state';

export const RECORD = 'pvx.recHead.config.screen';
export const RECORD_SERVICE = 'pvx.recHead.details.svc';

export const NATURES = [
  { key: 'F', val: 'Provident funds' },
  { key: 'L', val: 'Loans and advances' },
  { key: 'T', val: 'Taxes' },
];

/** Those that have heads. */
export const OWNERS = DEPARTMENTS.filter(({ key }) => ['13', '14', '15', '17'].includes(String(key)));

const KINDS = [
  ['8009-01-101', 'General provident fund', 'F'],
  ['7610-00-201', 'House building advance', 'L'],
  ['0028-00-107', 'Professional tax', 'T'],
  ['8009-60-103', 'অংশপ্রদায়ী ভবিষ্যনিধি', 'F'],
  ['7610-00-202', 'Motor vehicle advance', 'L'],
] as const;

const COUNT = 60;

export interface RecoveryHead {
  id: string;
  hoa: string;
  deptId: string;
  nature: string;
  description: string;
  year: string;
  /** Such as "2025-05-14". */
  addedOn: string;
  isActive: boolean;
}

/** One every twelve days from 1 January 2024: 29 of them are of 2025. */
const HEADS: readonly RecoveryHead[] = Array.from({ length: COUNT }, (_, at) => {
  // Kinds and departments repeat in turn, so the index alone decides a head. Index 34 gives ID
  // 735, kind 34 % 5 = 4 and the account 7610-00-202-035.
  const [code, description, nature] = KINDS[at % KINDS.length];
  // Date.UTC carries days beyond the month's end: index 34 asks for 409 January 2024, which is 12
  // February 2025.
  const addedOn = new Date(Date.UTC(2024, 0, 1 + at * 12));
  return {
    id: String(701 + at),
    hoa: `${code}-${String(at + 1).padStart(3, '0')}`,
    deptId: String(OWNERS[at % OWNERS.length].key),
    nature,
    description,
    year: String(addedOn.getUTCFullYear()),
    addedOn: addedOn.toISOString().slice(0, 10),
    isActive: at % 3 === 0,
  };
});

/** Added on 12 February 2025: nobody may choose it, and it has no record. */
const HELD = HEADS[34].id;
/** Added on 24 February 2025: comes ticked. */
const TICKED = HEADS[35].id;

/** As they stand after what users have edited and saved. */
export function currentHeads({ records, savedHeads }: PortalState): readonly RecoveryHead[] {
  return HEADS.map((head) => {
    // Records are stored oldest first, so findLast lets the latest edit win.
    const edited = records.findLast(({ form, values }) => form === RECORD && values['hoa_id'] === head.id)?.values;
    // An edit changes the description and the year but not addedOn, so a search by date still
    // finds the head. Without an edit the spread adds nothing.
    return {
      ...head,
      ...(edited && { description: String(edited['description']), year: String(edited['year']) }),
      isActive: head.isActive || savedHeads.includes(head.id),
    };
  });
}

export type HeadRow = ReturnType<typeof headRow>;

export function headRow({ id, hoa, deptId, description, year, addedOn, isActive }: RecoveryHead, at: number) {
  // Without a payload the action below becomes NA, which leaves the held head no link to a record.
  const payload = id === HELD ? undefined : { hoa_id: id };
  return {
    sl_no: at + 1,
    hoa,
    department: String(OWNERS.find(({ key }) => key === deptId)?.val),
    description,
    year,
    flag: isActive ? 'Active' : 'Inactive',
    on: addedOn.split('-').reverse().join('/'),
    action: payload
      ? rowAction({ icon: 'edit', kind: 'ui', target: RECORD, then: RECORD_SERVICE, payload }).replaceAll('"', '``')
      : 'NA',
    hoa_id: id,
    checked_box: id === TICKED ? 'Y' : 'N',
    check_box_disabled: id === HELD ? 'Y' : 'N',
  };
}
