/*
 * Decides which buttons the action sheet of a leave offers. A new or saved application gets a
 * fixed list; for any other mode, role, sanctioning data and clock are gathered into one
 * Situation, and each rule of a table is asked about it. Casual leave has a table of its own, the
 * other types share OTHERS.
 */
import { SheetAction } from '../application/submissions';
import { FormModeMapping, LeaveTypesMapping } from './leave-codes';

type Day = 'fromDate' | 'toDate' | 'joinDate';

/** Of the application as it was opened, whatever has been typed since. */
export type JudgedLeave = Record<Day, Date | null> & {
  forwardingAuthorities: { sancAuthRole: string; sancAuthRoleFlag: string };
};

/** What holds when an authority opens an application. */
interface Situation {
  role: string;
  isForwarded: boolean;
  /** Milliseconds from the start of a day: negative before it, and no number without the day. */
  since: (day: Day) => number;
  /** "Y" or "N". */
  maySanction: string;
  isSanctioningRole: boolean;
}

/**
 * An action without a rule in the table is not offered.
 */
type Rules = Partial<Record<SheetAction, (now: Situation) => boolean>>;

const isHigher = (role: string) => ['HAAA', 'HDAA'].includes(role);
const isAuthority = (role: string) => role === 'HHOA' || isHigher(role);

const CASUAL: Rules = {
  // With a last day of 12 January, permission holds up to and including 00:00 of that day,
  // forwardForPermission only before it.
  permission: (now) => now.isForwarded && now.since('toDate') <= 0,
  forwardForPermission: (now) => now.isForwarded && now.since('toDate') < 0,
  // For HHOA the dates decide and the flag isn't asked; for the higher roles it is the other way
  // round.
  forwardForApproval: (now) =>
    now.role === 'HHOA' ? now.since('fromDate') > 0 : isHigher(now.role) && now.maySanction === 'Y',
  approve: (now) => (now.role === 'HHOA' ? now.since('joinDate') >= 0 : isHigher(now.role) && now.maySanction === 'Y'),
  reject: (now) => isAuthority(now.role),
};

/**
 * Asks for no role, unlike the other rules of OTHERS.
 */
const mayPermit = (now: Situation) => now.maySanction === 'N' && now.since('toDate') <= 0 && now.isForwarded;

const OTHERS: Rules = {
  permission: mayPermit,
  forwardForPermission: mayPermit,
  forward: (now) => now.role === 'HHOA' && now.maySanction === 'Y' && now.since('toDate') > 0 && !now.isSanctioningRole,
  forwardForApproval: (now) =>
    now.role === 'HHOA'
      ? now.maySanction === 'N' && now.isSanctioningRole
      : isHigher(now.role) && now.maySanction === 'Y',
  approve: (now) => now.maySanction === 'Y' && (now.role === 'HHOA' ? now.isSanctioningRole : isHigher(now.role)),
  reject: (now) => isAuthority(now.role),
};

export function offeredActions(
  mode: string,
  role: string,
  leaveType: string | undefined,
  stored: JudgedLeave | undefined,
): SheetAction[] {
  if (mode === FormModeMapping.NEW) return ['save', 'saveAndForward'];
  if (mode === FormModeMapping.SAVE) return ['save', 'saveAndForward', 'cancel'];
  if (!stored) return [];
  const { sancAuthRole, sancAuthRoleFlag } = stored.forwardingAuthorities;
  const now: Situation = {
    role,
    isForwarded: mode === FormModeMapping.FORWARD,
    // A missing date yields NaN, for which every comparison is false, so a rule that needs that
    // date withholds its action.
    since: (day) => Date.now() - (stored[day]?.getTime() ?? NaN),
    maySanction: sancAuthRoleFlag,
    isSanctioningRole: sancAuthRole === role,
  };
  const rules = leaveType === LeaveTypesMapping.CASUAL ? CASUAL : OTHERS;
  // The keys keep the order in which the table lists them, and that is the order of the result.
  return (Object.keys(rules) as SheetAction[]).filter((action) => rules[action]!(now));
}
