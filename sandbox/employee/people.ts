/*
 * Turns a number into an employee's name and ids, looking through the accounts first and then
 * through the applicants of stored applications.
 */
import type { SandboxState } from '../state';
import { Employee } from './applications';
import { demand } from './employee-endpoint';

/** Finds an employee by user id or by employee number: screens send either. */
export function employeeBy(state: SandboxState, number: string): Employee {
  for (const { profile, users } of state.accounts) {
    const extras = users.find((user) => [user.extras.user_id, user.extras.employee_no].includes(number))?.extras;
    if (extras) {
      return { name: profile.name, employeeNo: extras.employee_no!, intEmpId: extras.int_employee_id! };
    }
  }
  const other = state.applications.find(({ applicant }) => applicant.employeeNo === number)?.applicant;
  demand(other, `no employee ${number}`);
  return other;
}

export function employeeByInternalId(state: SandboxState, id: string): Employee {
  // One leading 5 goes at most: "5123" is looked up as "123", "55123" as "5123".
  return employeeBy(state, String(id).replace(/^5/, ''));
}
