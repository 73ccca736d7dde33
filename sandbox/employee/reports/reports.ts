/*
 * Gathers the reports into the list that the endpoints search by id, and turns the option lists
 * that reports carry into lookups. A list needs to be carried by one report only: the salary
 * history uses paidMonths from the pay slip.
 */
import { demand, type Lookup } from '../employee-endpoint';
import { LEAVE_BY_OFFICE, STAFF_LIST } from './offices';
import { LEAVE_BALANCE, PAYMENT_STATUS, PUBLIC_REPORTS } from './public-reports';
import { BILL_STATUS, FIND_EMPLOYEE } from './registers';
import { PAY_SLIP, SALARY_HISTORY, YEAR_TO_DATE } from './salary';
import type { ServedReport } from './served-report';

export const REPORTS: readonly ServedReport[] = [
  PAY_SLIP,
  SALARY_HISTORY,
  YEAR_TO_DATE,
  LEAVE_BALANCE,
  STAFF_LIST,
  LEAVE_BY_OFFICE,
  FIND_EMPLOYEE,
  BILL_STATUS,
  PAYMENT_STATUS,
  ...PUBLIC_REPORTS,
];

/** The lists of the reports' fields. Each is asked for with the parameters that the field names, and no others. */
export const REPORT_LOOKUPS: Readonly<Record<string, Lookup>> = Object.fromEntries(
  REPORTS.flatMap(({ definition, lists = {} }) =>
    Object.entries(lists).map(([id, list]): [string, Lookup] => [
      id,
      ({ req }) => {
        // The first field with a lookup sets the expected parameters. For paidMonths these are emp
        // and year; sorting the names makes their order irrelevant.
        const options = definition.fields.map((field) => field.options).find((given) => given && 'lov' in given);
        const wanted = options && 'lov' in options ? options.lov.req : {};
        demand(
          Object.keys(req).sort().join() === Object.keys(wanted).sort().join() &&
            Object.values(req).every((value) => typeof value === 'string'),
          `${id} with ${JSON.stringify(req)}`,
        );
        return [...list(req)];
      },
    ]),
  ),
);
