/*
 * Answers the lookup that loan and travel screens make for an applicant's basic details, as one
 * row that mixes the stored employee with fixed demo values.
 */
import { lookupsOf } from './lookup-table';
import { employeeByInternalId } from './people';

/** What loans and travel claims ask for alike. */
export const CLAIM_LOOKUPS = lookupsOf({
  empBasicDtlsAfterLoanApp: {
    keys: ['in_int_employee_id', 'in_int_loan_adv_application_id', 'in_user_id_int'],
    empty: ['in_int_loan_adv_application_id', 'in_user_id_int'],
    // The id goes out as a number, so "52001" becomes 52001, whereas the inbox search sends it as
    // text.
    rows: (req, state) => {
      const { name, employeeNo, intEmpId } = employeeByInternalId(state, req['in_int_employee_id']!);
      return [
        {
          employee_no: employeeNo,
          int_employee_id: Number(intEmpId),
          emp_first_name: name,
          emp_department_name: 'Finance',
          emp_department_id: 3,
          emp_designation_name: 'Upper Division Clerk',
          emp_designation_id: 17,
          emp_service_id: 4,
          employee_group_id: 5,
          employment_type_id: 2,
          // The demo applicant still owes something of an earlier advance.
          outstanding_principal: employeeNo === '2001' ? 120 : null,
        },
      ];
    },
  },
});
