import type { Option } from './definition';

export interface Head {
  /** Such as "0029-01-101". */
  code: string;
  name: string;
  deptId: string;
  /** None where the department offers no services. */
  service?: Option;
}

/** By department; the others have none. */
export const SERVICES: Readonly<Record<string, readonly Option[]>> = {
  '12': [
    { key: '121', val: 'Licence fee' },
    { key: '122', val: 'Label registration' },
  ],
  '16': [{ key: '161', val: 'Land revenue' }],
  '18': [
    { key: '181', val: 'Registration fee' },
    { key: '182', val: 'Stamp duty' },
    { key: '183', val: 'Certified copies' },
  ],
};

/** What a department's heads begin with, and how many it has. */
const MAJOR_HEADS: Readonly<Record<string, readonly [code: string, heads: number]>> = {
  '11': ['0401', 6],
  '12': ['0039', 6],
  '13': ['0075', 6],
  '14': ['0406', 6],
  '15': ['0210', 6],
  '16': ['0029', 312], // more than a screen draws at once
  '17': ['0059', 6],
  '18': ['0030', 6],
  '19': ['0041', 6],
};

const KINDS = ['Fees', 'Fines', 'Rent', 'জরিমানা', 'Sale of forms', 'Other receipts'];

export const HEADS: readonly Head[] = Object.entries(MAJOR_HEADS).flatMap(([deptId, [major, heads]]) =>
  Array.from({ length: heads }, (_, at) => {
    const circle = Math.floor(at / KINDS.length) + 1;
    const services = SERVICES[deptId];
    return {
      code: `${major}-${String(circle).padStart(2, '0')}-${101 + (at % KINDS.length)}`,
      name: `${KINDS[at % KINDS.length]}, circle ${circle}`,
      deptId,
      service: services?.[at % services.length],
    };
  }),
);
