/*
 * Holds the fixed tables behind the leave forms and offers them as lookups by id. LEAVE_LOOKUPS
 * pairs each lookup with the keys it must be asked with, and lookupsOf checks these before the
 * rows are fetched. The leave operations read the same tables to check ids and turn them into
 * texts, so an id changed here must also change in records that refer to it.
 */
import { AUTHORITIES } from '../filing';
import { lookupsOf } from '../lookup-table';
import { reqJoinRows } from './joinable-leaves';

type Row = Record<string, unknown>;

export const DEPARTMENTS = [
  { int_other_master_id: 166, master_descr: 'National Services' },
  { int_other_master_id: 167, master_descr: 'Judicial and Other Services' },
  { int_other_master_id: 186, master_descr: 'Government Schools and Colleges' },
];

/**
 * Derives the two further ids from the type's own: type 11 has detail id 111 and md id 211. The
 * type is also entered as its own parent.
 */
const type = (
  id: number,
  name: string,
  abbr: string,
  account: string,
  balance: number,
  percent: number | null = null,
) => ({
  int_leave_type_id: id,
  leave_type_desc: name,
  leave_type_abbr: abbr,
  parent_leave_type_abbr: abbr,
  debited_from: account,
  int_leave_type_dtl_id: 100 + id,
  int_md_leave_type_id: 200 + id,
  dtl_value: percent,
  balance,
});

/**
 * Keep earned leave second: a made-up record falls back to that position when its subject names no
 * type.
 */
export const TYPES = [
  type(11, 'Casual Leave', 'CL', 'Casual leave account', 8),
  type(12, 'Earned Leave', 'EL', 'Earned leave account', 30),
  type(13, 'Commuted Leave', 'CommL', 'Half pay leave account', 20, 200),
  // Soon overdrawn.
  type(14, 'Half Pay Leave', 'HPL', 'Half pay leave account', 2),
];

export const PURPOSES = [
  { int_leave_purpose_id: 21, description: 'Medical treatment', "nvl(t.max_limit,'')": 10 },
  { int_leave_purpose_id: 22, description: 'Private affairs', "nvl(t.max_limit,'')": '' },
];

/**
 * Keyed by purpose id. Private affairs, 22, needs no documents.
 */
export const PURPOSE_DOCS: Record<string, Row[]> = {
  21: [
    { int_leave_pur_doc_id: 31, description: 'Medical certificate', mandatory_flag: 'Y' },
    { int_leave_pur_doc_id: 32, description: 'Prescription', mandatory_flag: 'N' },
  ],
  22: [],
};

const rule = (id: number, description: string) => ({ int_leave_rule_id: id, description });

/**
 * Keyed by leave type id. Rule ids must be unique across the types, since an opened application
 * looks them up in all the lists joined together.
 */
export const RULES: Record<string, Row[]> = {
  11: [rule(51, 'Rule 167: casual leave'), rule(52, 'Rule 168: holidays with casual leave')],
  12: [rule(53, 'Rule 142: earned leave')],
  13: [rule(54, 'Rule 174: commuted leave')],
  14: [],
};

export const DECLARATIONS: Row[] = [
  { int_leave_decl_id: 41, description: 'I will resume duty on the joining date.', mandatory_flag: 'Y' },
  { int_leave_decl_id: 42, description: 'I can be recalled to duty.', mandatory_flag: 'N' },
];

/**
 * Keyed by the department ids that lvKavoDept gives out; the level ids in turn are the keys of
 * AUTHORITIES_OF_LEVEL.
 */
const LEVELS: Record<string, Row[]> = {
  71: [
    { int_level_id: 81, level_name: 'Secretariat' },
    { int_level_id: 82, level_name: 'Field offices' },
  ],
  72: [{ int_level_id: 83, level_name: 'Directorate' }],
};

/** By level; the field offices have nobody. */
export const AUTHORITIES_OF_LEVEL: Record<string, string[]> = { 81: ['902'], 82: [], 83: ['903'] };

export const LEAVE_LOOKUPS = lookupsOf({
  lvDept: { keys: [], rows: () => DEPARTMENTS },
  lvType: {
    keys: [
      'int_employee_id',
      'int_srv_id',
      'int_leave_dept_id',
      'int_employment_type_id',
      'int_employee_type_id',
      'int_gender_type',
    ],
    // The employee keys must be sent, but they do not narrow the result.
    rows: () => TYPES,
  },
  lvPurpose: { keys: ['service_pk', 'int_other_master_id', 'int_leave_type_id'], rows: () => PURPOSES },
  lvPurDoc: { keys: ['int_purpose_id'], rows: (req) => PURPOSE_DOCS[req['int_purpose_id']!] ?? [] },
  lvRule: {
    keys: ['int_leave_type_id', 'service_pk', 'int_employment_type'],
    // A type without an entry gives no rows rather than an error.
    rows: (req) => RULES[req['int_leave_type_id']!] ?? [],
  },
  lvDecl: { keys: ['int_leave_type_id'], rows: () => DECLARATIONS },
  lvKavoDept: {
    keys: [],
    rows: () => [
      { int_dept_id: 71, department_name: 'Finance' },
      { int_dept_id: 72, department_name: 'Treasuries' },
    ],
  },
  lvDepLevel: {
    keys: ['int_dept_id', 'user_id', 'role_id', 'role_abbr'],
    rows: (req) => LEVELS[req['int_dept_id']!] ?? [],
  },
  lvReqJoin: { keys: ['int_employee_id'], rows: (req, state) => reqJoinRows(state, req['int_employee_id']!) },
  lvTypeStl: { keys: [], rows: () => [{ int_leave_type_id: 19 }] },
});

/**
 * The rows come in the order of AUTHORITIES, not of the ids passed in, and ids that match nobody
 * are dropped. Forwarding and sanctioning fields are filled from the same authority.
 */
export function authorityRows(ids: readonly string[]): Row[] {
  return AUTHORITIES.filter(({ id }) => ids.includes(id)).map((authority) => ({
    leaveForwardingAuthorityId: authority.id,
    leaveForwardingAuthorityName: authority.name,
    leaveSanctioningAuthorityRole: authority.post,
    leaveSanctioningAuthorityRoleId: authority.id,
    leaveSanctioningAuthorityRoleAbbr: authority.roleAbbr,
    leaveSanctioningAuthorityPost: authority.post,
    leaveSanctioningAuthorityDepartment: 'Finance',
    leaveSanctioningAuthorityOfficeName: authority.office,
  }));
}
