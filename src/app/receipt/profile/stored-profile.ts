import { isValid, parseISO } from 'date-fns';
import { rows, text, texts } from '../../core/request/answer';
import type { PersonalDetails } from '../personal-fields/personal-form';

/** What the servers keep of an account. */
export interface StoredProfile {
  /** As they send it. */
  userId: unknown;
  details: PersonalDetails;
}

const TEXTS = {
  firstName: 'user_first_name',
  middleName: 'user_middle_name',
  lastName: 'user_last_name',
  email: 'email_id',
  address: 'address1',
  address2: 'address2',
  pincode: 'pin',
  cardNo: 'govt_userid_desc',
} as const;

/** None without the user's id: what is saved without one creates an account. */
export function storedProfileFrom(data: unknown): StoredProfile | undefined {
  const [row] = rows(data, 'pavex_user_id');
  if (!row) return undefined;
  const choice = (name: unknown, key?: unknown) => ({ key: text(key), val: text(name) });
  const birthDate = parseISO(text(row['dob']));
  return {
    userId: row['pavex_user_id'],
    details: {
      ...texts(row, TEXTS),
      birthDate: isValid(birthDate) ? birthDate : null,
      // Both are mandatory, but who has none on record can change all else. The first comes without its key.
      gender: choice(row['gender']),
      state: choice(row['state_name'], row['state_id']),
      govtId: text(row['govt_id']) ? choice(row['govt_id'], row['govt_userid']) : null,
    },
  };
}
