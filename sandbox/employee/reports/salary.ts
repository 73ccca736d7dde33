/*
 * Builds the salaries of all paid months once and defines three reports on them. The pay slip
 * takes one month and the history a range. The history's rows lead either to the parts of a month
 * or to the nested year-to-date report, which adds up the year as far as that month. Keys such as
 * "2026-03" put the year first and pad the month, so comparing them as text compares the months in
 * time.
 */
import { Refusal } from '../../endpoint';
import { block } from '../../receipt/forms/answers';
import type { Field, Option } from '../../receipt/forms/definition';
import { NestedReport, ServedReport, submit } from './served-report';

const MONTHS = 'January February March April May June July August September October November December'.split(' ');
/** The first and the last month that was paid in each year. */
const PAID: Readonly<Record<string, readonly [number, number]>> = { 2024: [4, 12], 2025: [1, 12], 2026: [1, 11] };
/**
 * The order is shared: the amounts of a salary and the component keys of the history are positions
 * in this list.
 */
const PARTS = ['Basic pay', 'Dearness allowance', 'House rent allowance', 'Provident fund', 'Profession tax'];

interface Salary {
  /** As "2026-03". */
  key: string;
  month: string;
  /** Rupees, in the order of `PARTS`; deductions are negative. */
  parts: readonly number[];
}

/**
 * 2024 is paid from month 4 to 12: slice(3, 12) gives April to December, and April, at position 0,
 * gets the key "2024-04".
 */
const SALARIES: readonly Salary[] = Object.entries(PAID).flatMap(([year, [first, last]]) =>
  MONTHS.slice(first - 1, last).map((name, at) => {
    // For 2026 this is 42,000 + 2 * 1,300 = 44,600. With 14 percent of it, 6,244, and the fixed
    // parts, the net pay is 51,144.
    const basic = 42_000 + 1_300 * (Number(year) - 2024);
    return {
      key: `${year}-${String(first + at).padStart(2, '0')}`,
      month: `${name} ${year}`,
      parts: [basic, Math.round(basic * 0.14), 5_000, -4_500, -200],
    };
  }),
);

/**
 * Indian grouping: 123456 becomes 1,23,456.
 */
const rupees = (amount: number) => amount.toLocaleString('en-IN');
const sum = (parts: readonly number[]) => parts.reduce((total, part) => total + part, 0);

const employee: Field = { id: 'int_employee_id', type: 'session', label: '', seq: '1' };
/**
 * The newest year comes first. The argument names the month fields whose choices depend on the
 * year.
 */
const year = (dependOn: string): Field => ({
  id: 'year',
  type: 'select',
  label: 'Year',
  seq: '10',
  mandatory: 'Y',
  options: Object.keys(PAID)
    .reverse()
    .map((key) => ({ key, val: key })),
  dependOn,
});
/**
 * The choices aren't part of the definition; they come from the paidMonths lookup, for the chosen
 * year and the employee.
 */
const month = (id: string, label: string, seq: string): Field => ({
  id,
  type: 'select',
  label,
  seq,
  mandatory: 'Y',
  options: { lov: { id: 'paidMonths', req: { year: 'field:year', emp: 'field:int_employee_id' } } },
  defaults: { noOptionErr: 'Choose a year first' },
});

/**
 * The lookup demands emp as well, but the months are the same for everybody. A year without
 * salaries gives an empty list.
 */
const paidMonths = ({ year }: Readonly<Record<string, string>>): Option[] =>
  SALARIES.filter(({ key }) => key.startsWith(`${year}-`)).map(({ key, month }) => ({ key, val: month }));

function salaryOf(key: string | undefined): Salary {
  const salary = SALARIES.find((other) => other.key === key);
  // Month keys reach this point checked merely as text, so one that was never paid, such as
  // "2024-01", is refused here.
  if (!salary) throw new Refusal('E301:Nothing was paid in that month.');
  return salary;
}

function partsOf({ month, parts }: Salary) {
  return block(
    { disp: 'TABLE', header: `Salary of ${month}`, columns: ['Component', 'Amount'] },
    PARTS.map((part, at) => [part, rupees(parts[at])]),
  );
}

export const PAY_SLIP: ServedReport = {
  definition: {
    id: 'paySlip',
    header: 'Pay Slip',
    type: 'report',
    securityLevel: '0',
    fields: [
      employee,
      { id: 'employee_no', type: 'session', label: '', seq: '2' },
      year('month'),
      month('month', 'Month', '20'),
      submit('Get pay slip'),
    ],
  },
  lists: { paidMonths },
  run: ({ values }) => `Pay slip of ${values['employee_no']} for ${salaryOf(values['month']).month}`,
};

export const SALARY_HISTORY: ServedReport = {
  definition: {
    id: 'salaryHistory',
    header: 'Salary History',
    desc: 'What was paid to you month by month. Amounts are in rupees.',
    type: 'search',
    securityLevel: '0',
    fields: [
      employee,
      year('from,to'),
      month('from', 'From month', '20'),
      month('to', 'To month', '30'),
      {
        id: 'component',
        type: 'select',
        label: 'Component',
        seq: '40',
        mandatory: 'N',
        options: PARTS.map((val, at) => ({ key: String(at), val })),
      },
      submit(),
    ],
  },
  // Rows and next are made from the same list with the same test of the position, so each button
  // meets its own entry: parts at even positions, year to date at odd ones. Changing one test
  // without the other would mix them up.
  run: ({ values: { from = '', to = '', component } }) => {
    // The same month twice is allowed and gives a single row.
    if (from > to) throw new Refusal('E302:The first month comes after the last one.');
    const salaries = SALARIES.filter(({ key }) => key >= from && key <= to);
    // The component is text, so "0" counts as chosen and means basic pay; an empty one means the
    // sum of all parts.
    const amount = ({ parts }: Salary) => (component ? parts[Number(component)] : sum(parts));
    return {
      output: [
        block(
          {
            disp: 'TABLE-RESPONSIVE',
            header: component ? PARTS[Number(component)] : 'Net pay',
            footer: `Total: ${rupees(sum(salaries.map(amount)))}`,
            columns: ['Month', 'Amount', 'Paid on', 'Action'],
          },
          salaries.map((salary, at) => [
            salary.month,
            rupees(amount(salary)),
            `28/${salary.key.slice(5)}/${salary.key.slice(0, 4)}`,
            at % 2 ? 'Year to date' : 'Parts',
          ]),
        ),
      ],
      next: salaries.map((salary, at) => (at % 2 ? yearToDate(salary) : partsOf(salary))),
    };
  },
};

/**
 * The id must stay that of the nested report, and month is the one field it accepts.
 */
function yearToDate({ key }: Salary): NestedReport {
  return { disp: 'next', json: JSON.stringify({ req: { month: key }, id: 'yearToDate' }) };
}

export const YEAR_TO_DATE: ServedReport = {
  definition: {
    id: 'yearToDate',
    header: '',
    type: 'search',
    fields: [{ id: 'month', type: 'hidden', label: '', seq: '1' }],
  },
  isNested: true,
  run: ({ values }) => {
    const last = salaryOf(values['month']);
    // For "2024-06" these are April, May and June, so the basic pay adds up to 3 * 42,000 =
    // 1,26,000.
    const salaries = SALARIES.filter(({ key }) => key.slice(0, 4) === last.key.slice(0, 4) && key <= last.key);
    const rows = PARTS.map((part, at) => [part, rupees(sum(salaries.map(({ parts }) => parts[at])))]);
    return { output: [block({ disp: 'LIST', header: `Up to ${last.month}`, columns: ['Component', 'Sum'] }, rows)] };
  },
};
