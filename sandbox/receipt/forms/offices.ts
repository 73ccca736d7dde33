/*
 * Holds the departments, their offices and the sections of offices, and serves the latter two as
 * lists. Other forms spread DEPARTMENT into their fields and use OFFICES_OF_DEPARTMENT as options,
 * so that the choice of a department decides which offices are asked for. The tables are constant,
 * and a key without an entry gives an empty list.
 */
import { Refusal } from '../../endpoint';
import type { Field, Option } from './definition';
import type { ServedForm } from './served-form';

/** Long enough to be searched. Behind each stands how many offices it has. */
export const DEPARTMENTS: readonly Option[] = [
  { key: '11', val: 'Agriculture' }, // none
  { key: '12', val: 'Excise' }, // 1, the only one with sections
  { key: '13', val: 'Finance' }, // 6: searched
  { key: '14', val: 'বন দপ্তর' }, // none
  { key: '15', val: 'Health and Family Welfare' }, // 3
  { key: '16', val: 'Land and Land Reforms' }, // 6: searched
  { key: '17', val: 'Public Works' }, // 3
  { key: '18', val: 'Registration and Stamps' }, // 3
  { key: '19', val: 'Transport' }, // refused
];

const office = (key: string, val: string, address: string): Option => ({ key, val, address });

/**
 * Keyed by department. The key of an office begins with that of its department, and the numbers
 * noted at DEPARTMENTS have to follow when an office is added or removed.
 */
export const OFFICES: Readonly<Record<string, readonly Option[]>> = {
  '12': [office('1201', 'Excise Directorate', '4 Strand Road')],
  '13': [
    office('1301', 'Treasury Office, Asansol', 'Court Compound'),
    office('1302', 'Treasury Office, Berhampore', 'Barrack Square'),
    office('1303', 'Treasury Office, Burdwan', 'Kachhari Road'),
    office('1304', 'Treasury Office, Krishnanagar', 'Collectorate Building'),
    office('1305', 'Treasury Office, Siliguri', 'Hill Cart Road'),
    office('1306', 'কোষাগার, বাঁকুড়া', 'মাচানতলা'),
  ],
  '15': [
    office('1501', 'District Hospital, Howrah', '8 Rose Road'),
    office('1502', 'District Hospital, Malda', 'Station Road'),
    office('1503', 'Drug Control Office', '2 College Street'),
  ],
  '16': [
    office('1601', 'Land Office, Barasat', 'Jessore Road'),
    office('1602', 'Land Office, Chinsurah', 'Ghari More'),
    office('1603', 'Land Office, Cooch Behar', 'Sagar Dighi'),
    office('1604', 'Land Office, Midnapore', 'Keranitola'),
    office('1605', 'Land Office, Purulia', 'Ranchi Road'),
    office('1606', 'Land Office, Suri', 'Court More'),
  ],
  '17': [
    office('1701', 'Bridges Division', '1 Foreshore Road'),
    office('1702', 'Buildings Division', '1 Foreshore Road'),
    office('1703', 'Roads Division', '12 Bypass Road'),
  ],
  '18': [
    office('1801', 'Registrar of Assurances', '5 Government Place'),
    office('1802', 'Registry Office, Alipore', 'Judges Court Road'),
    office('1803', 'Registry Office, Barrackpore', 'Riverside Road'),
  ],
};

/**
 * Keyed by office, not by department.
 */
const SECTIONS: Readonly<Record<string, readonly Option[]>> = {
  '1201': [
    { key: '1', val: 'Licences' },
    { key: '2', val: 'Refunds' },
    { key: '3', val: 'Transport passes' },
  ],
};

/** Lists that many forms use: put the department first, and let it name the office in `dependOn`. */
export const OFFICE_LISTS: ServedForm = {
  lists: {
    'pvx.offices.lov': ({ deptId }) => {
      // Comes before the lookup, so that Transport gives an error, whereas Agriculture, which has
      // no entry either, gives an empty list. The comparison with a string holds because forms.ts
      // turns the keys of a list request into strings.
      if (deptId === '19') throw new Refusal('E19:Transport has no offices of its own.');
      return OFFICES[deptId] ?? [];
    },
    'pvx.sections.lov': ({ officeId }) => SECTIONS[officeId] ?? [],
  },
};

/**
 * The name in `:deptId` must stay the id of DEPARTMENT. `status` is sent along, but the list above
 * reads `deptId` alone.
 */
export const OFFICES_OF_DEPARTMENT = {
  lov: { id: 'pvx.offices.lov', req: { deptId: ':deptId', status: 'A' } },
};

/**
 * Without `seq`, so each form has to place it. What a form wants to differ, such as `mandatory:
 * 'N'`, must come after the spread, or these values win.
 */
export const DEPARTMENT: Omit<Field, 'seq'> = {
  id: 'deptId',
  type: 'select',
  label: 'Department',
  mandatory: 'Y',
  options: DEPARTMENTS,
};
