/*
 * Checks which actions offeredActions returns for combinations of mode, role, leave type,
 * sanctioning flag and moment. Each row of a table is a test of its own, and the result is
 * compared as joined text, so a changed order fails as well as a missing action. The rows that
 * depend on time run on a fake clock against one stored application.
 */
import { JudgedLeave, offeredActions } from './offered-actions';

/**
 * Months count from 0, so day(10) is the start of 10 January 2025 in local time.
 */
const day = (date: number) => new Date(2025, 0, date);

/** From the 10th to the 12th, back on the 15th. */
function stored(sancAuthRoleFlag: string, sancAuthRole = 'HHOA'): JudgedLeave {
  return {
    fromDate: day(10),
    toDate: day(12),
    joinDate: day(15),
    forwardingAuthorities: { sancAuthRole, sancAuthRoleFlag },
  };
}

describe('what the action sheet of a leave offers', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  // These modes are answered before the stored application is looked at, hence undefined.
  it.each([
    ['E', 'save saveAndForward'],
    ['N', 'save saveAndForward cancel'],
  ])('to whoever writes it, in mode %s', (mode, actions) => {
    expect(offeredActions(mode, 'ESS', 'CL', undefined).join(' ')).toBe(actions);
  });

  // Noon lies 12 hours off the boundary; the row with day(12) hits the start of the last day
  // exactly, where permission is still offered but forwardForPermission no longer is.
  const before = new Date(2025, 0, 9, 12);
  const firstDay = new Date(2025, 0, 10, 12);
  const lastDay = new Date(2025, 0, 12, 12);
  const joining = day(15);
  const permit = 'permission forwardForPermission';

  // Without sancRole the default of stored applies, and HHOA is the sanctioning role.
  it.each<[mode: string, type: string, role: string, flag: string, now: Date, actions: string, sancRole?: string]>([
    ['F', 'CL', 'HHOA', 'Y', before, `${permit} reject`],
    ['F', 'CL', 'HHOA', 'Y', firstDay, `${permit} forwardForApproval reject`],
    ['F', 'CL', 'HHOA', 'Y', day(12), 'permission forwardForApproval reject'],
    ['F', 'CL', 'HHOA', 'Y', lastDay, 'forwardForApproval reject'],
    ['F', 'CL', 'HHOA', 'N', joining, 'forwardForApproval approve reject'],
    ['PE', 'CL', 'HHOA', 'Y', before, 'reject'],
    ['F', 'CL', 'HAAA', 'Y', joining, 'forwardForApproval approve reject'],
    ['F', 'CL', 'HDAA', 'N', joining, 'reject'],
    ['F', 'CL', 'HCSH', 'Y', joining, ''],

    ['F', 'EL', 'HHOA', 'Y', before, 'approve reject'],
    ['F', 'EL', 'HHOA', 'Y', before, 'reject', 'HDAA'],
    ['F', 'EL', 'HHOA', 'Y', lastDay, 'forward reject', 'HDAA'],
    ['F', 'EL', 'HHOA', 'N', before, `${permit} forwardForApproval reject`],
    ['PE', 'EL', 'HHOA', 'N', before, 'forwardForApproval reject'],
    ['F', 'EL', 'HHOA', 'N', lastDay, 'reject', 'HDAA'],
    ['F', 'EL', 'HAAA', 'Y', before, 'forwardForApproval approve reject'],
    ['F', 'EL', 'HCSH', 'Y', lastDay, ''],
  ])('%s %s to %s, sanctioning "%s", on %s: %s', (mode, type, role, flag, now, actions, sancRole) => {
    // The clock has to be set before the call, which reads Date.now().
    vi.setSystemTime(now);
    expect(offeredActions(mode, role, type, stored(flag, sancRole)).join(' ')).toBe(actions);
  });
});
