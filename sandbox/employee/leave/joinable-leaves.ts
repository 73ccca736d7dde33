/*
 * Gathers the approved leaves that a joining report can cover, from seeded examples and from leave
 * applications approved in the running state. approvedLeaves brings both into one shape, and
 * reqJoinRows narrows them to one employee's leaves that have no report yet.
 */
import type { SandboxState } from '../../state';
import { Application } from '../applications';

export interface JoinableLeave {
  requestId: string;
  intEmpId: string;
  type: [id: string, name: string];
  /**
   * Seeded dates are text in the form day/month/year.
   */
  from: string;
  to: string;
  prefixFrom?: string;
  suffixTo?: string;
  /**
   * Comes after any suffix: leave 4002 ends on 10/12, its suffix on 11/12, and work resumes on
   * 12/12.
   */
  resume: string;
}

const leave = (requestId: string, from: string, to: string, resume: string, more: Partial<JoinableLeave> = {}) => ({
  requestId,
  intEmpId: '52001',
  type: ['12', 'Earned Leave'] as [string, string],
  from,
  to,
  resume,
  ...more,
});

/** The second follows on the first, the third on neither. */
const SEEDED: readonly JoinableLeave[] = [
  leave('4001', '01/12/2026', '05/12/2026', '06/12/2026', { prefixFrom: '30/11/2026' }),
  leave('4002', '06/12/2026', '10/12/2026', '12/12/2026', { suffixTo: '11/12/2026' }),
  leave('4003', '16/12/2026', '18/12/2026', '19/12/2026'),
];

/** All that were approved, in this run too; their own ids name them in a joining report. */
export function approvedLeaves(state: SandboxState): (JoinableLeave & { leaveId: string })[] {
  const ofThisRun = state.applications
    .filter(({ kind, status }) => kind === 'LEAVEAPP' && status === 'A')
    .map(fromApplication);
  // Seeded leaves always come first, which the joining report relies on for its default. Leave
  // 4001 gets the leaveId "14001".
  return [...SEEDED, ...ofThisRun].map((one) => ({ ...one, leaveId: `1${one.requestId}` }));
}

/** Leaves without a joining report. */
export function reqJoinRows(state: SandboxState, intEmpId: string) {
  return approvedLeaves(state)
    .filter((one) => one.intEmpId === intEmpId && !state.joinedLeaves.includes(one.requestId))
    .map((one) => ({
      request_id: one.requestId,
      int_leave_id: one.leaveId,
      leave_type_desc: one.type[1],
      leave_from_date: one.from,
      leave_to_date: one.to,
      prefix_from_date: one.prefixFrom,
      prefix_to_date: undefined,
      suffix_from_date: undefined,
      suffix_to_date: one.suffixTo,
      resume_date: one.resume,
      sanctioning_authority: 'Bimal Sen',
      status: 'Approved',
      pendeing_at_user: '',
    }));
}

function fromApplication({ requestId, applicant, record = {} }: Application): JoinableLeave {
  // Turns an empty text into undefined, so a blank prefix or suffix counts as absent, while from,
  // to and resume fall back to an empty text.
  const text = (field: string) => (record[field] as string) || undefined;
  // This leaveId names the type of leave and ends up in type[0]; it isn't the id that
  // approvedLeaves adds.
  const { leaveId = '' } = record['leaveType'] as Record<string, string>;
  return {
    requestId,
    intEmpId: applicant.intEmpId,
    type: [leaveId, 'Leave'],
    from: text('fromDate') ?? '',
    to: text('toDate') ?? '',
    prefixFrom: text('prefixFromDate'),
    suffixTo: text('suffixToDate'),
    resume: text('dateOfJoining') ?? '',
  };
}
