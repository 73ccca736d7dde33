import { format } from 'date-fns';
import type { ListOption } from '../../form-engine/form/form-metadata';
import type { PersonalDetails } from '../personal-fields/personal-form';
import { DELETED } from '../personal-fields/registration-record';

/** All that the user can change here. Of what is kept secret nothing is stored on this side. */
export interface ProfileValues extends PersonalDetails {
  password: string;
  qPin: string;
  securityQuestion: ListOption | null;
  securityAnswer: string;
}

export interface Change {
  field: keyof ProfileValues;
  label: string;
  /** As it may be shown. */
  val: string;
}

interface Row {
  field: keyof ProfileValues;
  label: string;
  /** What it is called when it is deleted, where that differs. */
  deleted?: string;
  mask?: (secret: string) => string;
}

const hide = (secret: string) => '*'.repeat(secret.length);

/** In the order in which the changes are looked through. */
const ROWS: readonly Row[] = [
  { field: 'firstName', label: 'First Name' },
  { field: 'middleName', label: 'Middle Name' },
  { field: 'lastName', label: 'Last Name' },
  { field: 'birthDate', label: 'Birth Date', deleted: 'Date of Birth' },
  { field: 'gender', label: 'Gender' },
  { field: 'email', label: 'Email ID', deleted: 'Email' },
  { field: 'address', label: 'Address Line1' },
  { field: 'address2', label: 'Address Line2' },
  { field: 'state', label: 'State' },
  { field: 'pincode', label: 'Pin' },
  { field: 'govtId', label: 'Govt. ID Type' },
  { field: 'cardNo', label: 'ID No.' },
  { field: 'password', label: 'Password', mask: hide },
  { field: 'securityQuestion', label: 'Security Question' },
  { field: 'securityAnswer', label: 'Security Answer', mask: hide },
  { field: 'qPin', label: 'QPIN', mask: () => '****' },
];

/** In what the typed values differ from the stored ones. Whether and what is saved follows from this list alone. */
export function changes(stored: PersonalDetails, typed: ProfileValues): Change[] {
  const before: Partial<ProfileValues> = stored;
  return ROWS.flatMap(({ field, label, deleted = label, mask }) => {
    const now = shown(typed[field]);
    if (now === shown(before[field])) return [];
    // It went with its type.
    if (field === 'cardNo' && !typed.govtId) return [];
    if (!now) return [{ field, label: deleted, val: DELETED }];
    return [{ field, label, val: mask?.(now) ?? now }];
  });
}

export function deletedOf(list: readonly Change[]): string[] {
  return list.filter(({ val }) => val === DELETED).map(({ field }) => field);
}

function shown(value: ProfileValues[keyof ProfileValues] | undefined): string {
  if (value instanceof Date) return format(value, 'dd-MM-yyyy');
  return (typeof value === 'string' ? value : value?.val) ?? '';
}
