/*
 * Supplies the choices for a travel concession: countries, modes of travel, relationships, block
 * years and the date of the last concession. Fixed tables become rows through one helper, while
 * the last two lookups also look up the employee they are asked about. The exported tables are
 * what concession.ts checks saved applications against.
 */
import { demand } from '../employee-endpoint';
import { isDate } from '../leave/leave-applications';
import { lookupsOf } from '../lookup-table';
import { employeeByInternalId } from '../people';

export const COUNTRIES: Record<number, string> = { 7: 'Nepal', 8: 'Bhutan', 9: 'Sri Lanka' };
export const MODES: Record<number, string> = { 3: 'Train', 4: 'Bus', 5: 'Air' };
/**
 * Oldest first: Block_Year_LOV drops the first entry for travel type 65, which leaves only 92.
 */
export const BLOCKS = [
  { int_ta_da_block_year_id: 91, bl_from_date: '01/01/2022', bl_to_date: '31/12/2025' },
  { int_ta_da_block_year_id: 92, bl_from_date: '01/01/2026', bl_to_date: '31/12/2029' },
];

/**
 * Object keys are strings, so the id is turned back into a number: 7 gives { int_country_id: 7,
 * country_name: 'Nepal' }.
 */
const rowsOf = (names: Record<number, string>, key: string, name: string) =>
  Object.entries(names).map(([id, text]) => ({ [key]: Number(id), [name]: text }));

export const CONCESSION_LOOKUPS = lookupsOf({
  Country_List_LOV: { keys: [], rows: () => rowsOf(COUNTRIES, 'int_country_id', 'country_name') },
  Mode_of_Travel_List_LOV: { keys: [], rows: () => rowsOf(MODES, 'travelmodeid', 'modedesc') },
  Relationship_LOV: {
    keys: [],
    rows: () => rowsOf({ 21: 'Self', 22: 'Spouse', 23: 'Child' }, 'int_other_master_id', 'master_descr'),
  },
  Block_Year_LOV: {
    keys: ['in_int_employee_id', 'int_travel_type_id', 'in_wef'],
    rows: (req, state) => {
      employeeByInternalId(state, req['in_int_employee_id']!);
      demand(isDate(req['in_wef']!), `in_wef ${req['in_wef']}`);
      // "TC" has but the current one.
      return req['int_travel_type_id'] === '65' ? BLOCKS.slice(1) : BLOCKS;
    },
  },
  Last_LTC_Taken_date_LOV: {
    keys: ['in_int_employee_id', 'in_int_travel_type_id'],
    // Only type 63 has an earlier date; other types get an empty list.
    rows: (req, state) => {
      employeeByInternalId(state, req['in_int_employee_id']!);
      return req['in_int_travel_type_id'] === '63' ? [{ val: '12/05/2021' }] : [];
    },
  },
});
