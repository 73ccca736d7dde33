/** A proposed employee. The server may send more fields; `key_next` names the one that the inbox filters by. */
export type EmployeeSearchRow = Record<'emp_first_name' | 'employee_no' | 'key_next', string> &
  Record<string, string | undefined>;

/** What the inbox looks for. It stays with the inbox while an application opened from it is shown. */
export interface SearchForm {
  /** The field's content: text as typed, or the employee picked. */
  searchInput: string | EmployeeSearchRow;
  /** The key of the employee whose items are listed; empty for all. */
  searchVal: string;
}
