/*
 * Defines a search through generated employees and a bill status with a link to the bill's file.
 * The employees are built once, by position and without chance, so the same search gives the same
 * rows on each start. The link leads to the path in BILL_FILES, which the report endpoints serve.
 */
import { block } from '../../receipt/forms/answers';
import { ServedReport, submit } from './served-report';

const FIRST = 'Amal Bela Chitra Dipak Esha Firoz Gopal Hena Indra Jaya'.split(' ');
const LAST = ['Adhikari', 'Banerjee', 'Chatterjee', 'Das', 'Ghosh', 'Khatun', 'Mondal', 'Pal', 'Roy', 'সেন'];
const POSTS = ['Lower Division Clerk', 'Upper Division Clerk', 'Head Clerk', 'Accountant'];

/**
 * Position 123 gives Dipak (123 % 10 = 3) Chatterjee (12 % 10 = 2), number 300123, Accountant (123
 * % 4 = 3). Names repeat after 100 positions, so the number alone identifies an employee.
 */
const EMPLOYEES = Array.from({ length: 1000 }, (_, at) => ({
  name: `${FIRST[at % 10]} ${LAST[Math.floor(at / 10) % 10]}`,
  number: String(300_000 + at),
  post: POSTS[at % 4],
}));

export const FIND_EMPLOYEE: ServedReport = {
  definition: {
    id: 'findEmployee',
    header: 'Find an Employee',
    type: 'search',
    securityLevel: '0',
    fields: [
      {
        id: 'name',
        type: 'text',
        label: 'Part of the name',
        seq: '10',
        mandatory: 'N',
        defaults: { hint: 'All employees without it' },
      },
      submit('Search'),
    ],
  },
  run: ({ values }) => {
    // An empty text is part of every name and finds all 1000. Case doesn't matter, and first names
    // count too: "pal" finds each Pal and each Gopal, 100 + 100 - 10 = 190 employees.
    const wanted = (values['name'] ?? '').toLowerCase();
    const found = EMPLOYEES.filter(({ name }) => name.toLowerCase().includes(wanted));
    return {
      output: [
        block(
          { disp: 'TABLE-RESPONSIVE', footer: `Employees: ${found.length}`, columns: ['Name', 'Number', 'Post'] },
          found.map(({ name, number, post }) => [name, number, post]),
        ),
      ],
    };
  },
};

/** What a bill's button leads to. The app looks for the file by the name in its address. */
export const BILL_FILES = '/mobile/app/doc/bill';

export const BILL_STATUS: ServedReport = {
  definition: {
    id: 'billStatus',
    header: 'Bill Status',
    type: 'search',
    securityLevel: '0',
    fields: [
      {
        id: 'billNo',
        type: 'number',
        label: 'Bill number',
        seq: '10',
        mandatory: 'Y',
        defaults: { min: 1, max: 99999 },
      },
      {
        id: 'from',
        type: 'date',
        label: 'Submitted from',
        seq: '20',
        mandatory: 'Y',
        validations: JSON.stringify({
          'date-validation': [
            { field_id: 'to', condition: '>=', value: ':from' },
            { field_id: 'to', condition: '<=', value: ':from@30' },
          ],
        }),
      },
      {
        id: 'to',
        type: 'date',
        label: 'Submitted up to',
        seq: '30',
        mandatory: 'N',
        defaults: { hint: '30 days at most' },
      },
      submit(),
    ],
  },
  // For bill 77 the button's address ends in /mobile/app/doc/bill/77?part=1&fileName=bill-77.pdf.
  // The endpoint reads the bill number from the path, not from the query.
  run: ({ values: { billNo, from }, site }) => ({
    output: [
      block({ disp: 'LIST', header: `Bill ${billNo}`, columns: ['Submitted on', 'Status', 'Amount', 'Key'] }, [
        [from, 'Passed for payment', '1,24,500', '<hidden_col>'],
      ]),
      block({ disp: 'TABLE', columns: ['Action'] }, [
        [`Bill#GET@${site}${BILL_FILES}/${billNo}?part=1&fileName=bill-${billNo}.pdf`],
      ]),
    ],
  }),
};
