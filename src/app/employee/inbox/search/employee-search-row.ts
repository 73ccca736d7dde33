import { Raw, text } from '../../../core/request/answer';

/** A proposed employee. */
export interface EmployeeSearchRow {
  emp_first_name: string;
  employee_no: string;
  /** What the inbox filters by. */
  key: string;
}

/** `key_next` names the field that holds the key. */
export function toSearchRow(row: Raw): EmployeeSearchRow {
  return {
    emp_first_name: text(row['emp_first_name']),
    employee_no: text(row['employee_no']),
    key: text(row[text(row['key_next'])]),
  };
}

/** What the inbox looks for. It stays with the inbox while an application opened from it is shown. */
export interface SearchForm {
  /** The field's content: text as typed, or the employee picked. */
  searchInput: string | EmployeeSearchRow;
  /** The key of the employee whose items are listed; empty for all. */
  searchVal: string;
}
