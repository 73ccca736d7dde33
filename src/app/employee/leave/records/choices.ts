import { Raw, filled, isYes, number, texts } from '../../../core/request/answer';

export interface LeaveOption {
  optionName: string;
  optionValue: string;
}

/** What depends on the chosen leave type. */
export interface LeaveTypeDependents {
  /** That of the parent type: the rules of the screens go by it. */
  abbreviation: string;
  childAbbr: string;
  debitedFrom: string;
  debitedFromId: string;
  mdLeaveType: string;
  deductedPercent: number;
  balance: number;
}

export interface LeaveTypeOption extends LeaveOption, LeaveTypeDependents {}

export interface LeavePurposeOption extends LeaveOption {
  /** The longest leave in days; 0 for no limit. */
  maxLimit: number;
}

/** A purpose document, rule or declaration. */
export interface LeaveCheckItem {
  id: string;
  desc: string;
  /** Submitted or ticked by the applicant. */
  value: boolean;
  /** Ticked by the authority; rules have none. */
  satisfiedVal?: boolean;
  required?: boolean;
  /** The server's id of the item within one application. */
  empId?: string;
}

export const toCheckItem = {
  purposeDoc: (raw: Raw): LeaveCheckItem => ({
    id: filled(raw['int_leave_pur_doc_id']),
    desc: filled(raw['description']),
    value: false,
    satisfiedVal: false,
    required: isYes(raw['mandatory_flag']),
  }),
  rule: (raw: Raw): LeaveCheckItem => ({
    id: filled(raw['int_leave_rule_id']),
    desc: filled(raw['description']),
    value: false,
  }),
  declaration: (raw: Raw): LeaveCheckItem => ({
    id: filled(raw['int_leave_decl_id']),
    desc: filled(raw['description']),
    value: false,
    satisfiedVal: false,
    required: isYes(raw['mandatory_flag']),
  }),
};

const TYPE = {
  optionName: 'leave_type_desc',
  optionValue: 'int_leave_type_id',
  abbreviation: 'parent_leave_type_abbr',
  childAbbr: 'leave_type_abbr',
  debitedFrom: 'debited_from',
  debitedFromId: 'int_leave_type_dtl_id',
  mdLeaveType: 'int_md_leave_type_id',
} as const;

export const toTypeOption = (raw: Raw): LeaveTypeOption => ({
  ...texts(raw, TYPE, filled),
  deductedPercent: number(raw['dtl_value']),
  balance: number(raw['balance']),
});

export const toPurposeOption = (raw: Raw): LeavePurposeOption => ({
  ...texts(raw, { optionName: 'description', optionValue: 'int_leave_purpose_id' }, filled),
  // The server names the column by its expression.
  maxLimit: number(raw["nvl(t.max_limit,'')"]),
});

export const toOption =
  (optionName: string, optionValue: string) =>
  (raw: Raw): LeaveOption =>
    texts(raw, { optionName, optionValue }, filled);

/** What a chosen type stands for; nothing when the list doesn't have it. */
export function getLeaveTypeDependents(types: readonly LeaveTypeOption[], id: string): Partial<LeaveTypeDependents> {
  return chosen(types, id) ?? {};
}

export function getLeavePurposeDependents(
  purposes: readonly (LeaveOption & { maxLimit?: number })[],
  id: string,
): { maxLimit?: number } {
  const purpose = chosen(purposes, id);
  return purpose ? { maxLimit: purpose.maxLimit } : {};
}

function chosen<Option extends LeaveOption>(options: readonly Option[], id: string): Option | undefined {
  return options.filter((option) => option.optionValue === id).at(-1);
}
