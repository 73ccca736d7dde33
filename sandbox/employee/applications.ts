export interface Employee {
  name: string;
  employeeNo: string;
  /** As the module answer's `int_employee_id`. */
  intEmpId: string;
}

/** What employees applied for; each waits at one desk, in whose inbox it is listed. */
export interface Application {
  requestId: string;
  /** The inbox's code of it, such as "LEAVEAPP". */
  kind: string;
  /** The same in words. */
  kindText: string;
  subject: string;
  applicant: Employee;
  status: string;
  holder: string;
  sentBy: string;
  /** dd/mm/yyyy */
  sent: string;
  dueInDays?: number;
  /** As it was last submitted; seeded ones get theirs when they are first opened. */
  record?: Record<string, unknown>;
}

/** A user ID in one of its roles. */
export function desk(uId: string, roleAbbr: string): string {
  return `${uId}/${roleAbbr}`;
}

/** The desk that the request's headers name. */
export function callersDesk({ headers }: { headers: Record<string, unknown> }): string {
  return desk(String(headers['app-uid']), String(headers['app-rid']));
}

export const KINDS: Record<string, string> = {
  LEAVEAPP: 'Leave',
  STATIONLEAVE: 'Station leave',
  LEAVEJOINING: 'Joining report',
  LOANFEST: 'Festival advance',
  LOANPFAP: 'Provident fund loan',
  TOURAPPLI: 'Tour',
  TRANSAPPLI: 'Transfer TA',
  LTCAPPLI: 'Travel concession',
  NOROUTE: 'Quarters',
  PENSION: 'Pension papers',
};

const employee = (name: string, employeeNo: string): Employee => ({ name, employeeNo, intEmpId: `5${employeeNo}` });

const EMPLOYEES = [
  employee('ANITA GHOSH', '2001'),
  employee('অনিতা ঘোষ', '2011'),
  employee('RATAN KUMAR DAS', '2012'),
  employee('MITALI CHAKRABORTY BANDYOPADHYAY', '2013'),
  employee('SUBIR PAL', '2014'),
  employee('FARHANA KHATUN', '2015'),
  employee('JOYDEEP MITRA', '2016'),
];

/** One of each kind, and the odd ones; after them, leave of every sort. */
const FIRST_REQUESTS: readonly (readonly [kind: string, subject: string])[] = [
  ['LEAVEAPP', 'Application for Casual Leave from 04/01/2027 to 06/01/2027'],
  ['STATIONLEAVE', 'Permission to leave the station from 09/01/2027 to 11/01/2027'],
  ['LEAVEJOINING', 'Joining report after Earned Leave'],
  ['LOANFEST', 'Festival advance of ₹ 10,000'],
  ['LOANPFAP', 'Temporary advance of ₹ 1,20,000 from the provident fund'],
  ['TOURAPPLI', 'Tour to the district treasury'],
  ['TRANSAPPLI', 'Travelling allowance on transfer'],
  ['LTCAPPLI', 'Travel concession for the block 2026 to 2029'],
  // Not to be acted on in the app: by its kind, and by its subject.
  ['PENSION', 'Pension papers for verification'],
  ['LEAVEAPP', 'Application for Study Leave from 01/02/2027 to 31/07/2027'],
  // To be acted on, but without a screen.
  ['NOROUTE', 'Allotment of government quarters'],
];
const LEAVES = ['Earned', 'Casual', 'Commuted', 'Half Pay'];

function waiting(holder: string, count: number, firstId: number): Application[] {
  return Array.from({ length: count }, (_, index) => {
    const leave: readonly [string, string] = ['LEAVEAPP', `Application for ${LEAVES[index % 4]} Leave, ${index + 1}`];
    const [kind, subject] = FIRST_REQUESTS[index] ?? leave;
    return {
      requestId: String(firstId + index),
      kind,
      kindText: KINDS[kind]!,
      subject,
      applicant: EMPLOYEES[index % EMPLOYEES.length]!,
      status: 'F',
      holder,
      sentBy: 'Section Officer',
      sent: `${String(28 - (index % 28)).padStart(2, '0')}/12/2026`,
      dueInDays: (index * 3) % 15,
    };
  });
}

/** Saved by their applicant, and still in his own hands. */
function drafts(holder: string, applicant: Employee, firstId: number): Application[] {
  return waiting(holder, 3, firstId).map((application, index) => ({
    ...application,
    kind: 'LEAVEAPP',
    kindText: KINDS['LEAVEAPP']!,
    subject: `Application for ${LEAVES[index]} Leave, ${index + 1}`,
    applicant,
    status: 'N',
    sentBy: applicant.name,
  }));
}

export function seedApplications(): Application[] {
  const office = waiting(desk('HO100', 'HHOA'), 45, 1001);
  const unknown = office[11]!;
  unknown.applicant = { ...unknown.applicant, intEmpId: '' };
  delete unknown.dueInDays;
  return [
    ...office,
    ...drafts(desk('BIMAL01', 'ULVO'), employee('BIMAL SEN', '2002'), 1101),
    ...waiting(desk('DIR100', 'HDAA'), 1000, 2001),
  ];
}
