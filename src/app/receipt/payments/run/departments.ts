import { rows, textsOf } from '../../../core/request/answer';

export interface Department {
  readonly dept_code: string;
  readonly dept_desc: string;
  readonly organization_type: string;
}

/** Where the list is kept for pages that name departments. */
export const DEPARTMENTS_KEY = 'p2-dept-code-mapping';

export function departmentsFrom(data: unknown): Department[] {
  return rows(data, 'dept_code').map((row) => textsOf(row, 'dept_code', 'dept_desc', 'organization_type'));
}
