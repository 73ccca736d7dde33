/** Statuses of the leave family. Loans and travel use the same letters for other things. */
export const FormModeMapping = {
  /** Not yet saved; never sent. */
  NEW: 'E',
  SAVE: 'N',
  FORWARD: 'F',
  PERMISSION: 'PE',
  APPROVE: 'A',
  REJECT: 'CR',
} as const;

/** Sent only: a cancelled application can't be opened again. */
export const CANCELLED = 'C';

export const ForwardTypeMapping = { FORWARD: 'F', FORWARD_PERMISSION_APPROVAL: 'FPA' } as const;
export type ForwardType = (typeof ForwardTypeMapping)[keyof typeof ForwardTypeMapping];

export const LeaveLovMapping = {
  DEPT: 'lvDept',
  TYPE: 'lvType',
  PURPOSE: 'lvPurpose',
  RULE: 'lvRule',
  DECLARATION: 'lvDecl',
  REQUEST_JOINING: 'lvReqJoin',
  PURPOSE_DOC: 'lvPurDoc',
  STATION_LEAVE_TYPE: 'lvTypeStl',
  KAVO_DEPT: 'lvKavoDept',
  KAVO_DEPT_LVL: 'lvDepLevel',
} as const;

/** Compared with the abbreviation of a type's parent. */
export const LeaveTypesMapping = { CASUAL: 'CL', COMMUTED: 'CommL', HALF_PAY: 'HPL', EARNED: 'EL' } as const;

export const StationLeaveTypesMapping = { OFFICIAL: 'O', PERSONAL: 'P' } as const;
