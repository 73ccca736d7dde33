/*
 * Defines two reports on an office chosen from a fixed list. One returns a line of text for a
 * document, the other a table that is first queued. Both use the same field, and the office's name
 * is found again from the chosen key.
 */
import { block } from '../../receipt/forms/answers';
import type { Field } from '../../receipt/forms/definition';
import { ServedReport, submit } from './served-report';

const PLACES =
  'Alipore Bankura Barasat Burdwan Chinsurah Darjeeling Howrah Jalpaiguri Krishnanagar Malda Midnapore Purulia Siliguri Suri';
/**
 * Keys follow the position: Alipore is 401, Bankura 402, Suri 414. A place inserted in the middle
 * shifts the keys of those after it.
 */
const OFFICES = PLACES.split(' ').map((place, at) => ({ key: String(401 + at), val: `${place} Treasury` }));

const office: Field = {
  id: 'office',
  type: 'select',
  label: 'Office',
  seq: '10',
  mandatory: 'Y',
  options: OFFICES,
  defaults: { showCount: 'Y', showCountLabel: 'Offices' },
};
/**
 * The request must send the caller's own value here; checkedValues compares the two.
 */
const headOffice: Field = { id: 'int_head_of_office_id', type: 'session', label: '', seq: '1' };
const nameOf = (key: string | undefined) => OFFICES.find((other) => other.key === key)?.val ?? '';

export const STAFF_LIST: ServedReport = {
  definition: {
    id: 'staffList',
    header: 'Staff List',
    type: 'report',
    securityLevel: '0',
    fields: [headOffice, office, submit('Get list')],
  },
  run: ({ values }) => `Staff of ${nameOf(values['office'])}`,
};

export const LEAVE_BY_OFFICE: ServedReport = {
  definition: {
    id: 'leaveByOffice',
    header: 'Leave by Office',
    desc: 'Counting takes a while. The app keeps your place in the queue: come back later for the result.',
    type: 'search',
    securityLevel: '0',
    fields: [headOffice, office, submit()],
  },
  isQueued: true,
  // The figures are the same for each office; the header alone changes.
  run: ({ values }) => ({
    output: [
      block({ disp: 'TABLE', header: nameOf(values['office']), columns: ['Kind of leave', 'Employees', 'Days'] }, [
        ['Casual leave', '14', '31'],
        ['Earned leave', '6', '88'],
        ['Commuted leave', '1', '12'],
      ]),
    ],
  }),
};
