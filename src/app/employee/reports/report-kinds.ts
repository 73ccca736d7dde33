import { FieldKinds, PLAIN_KINDS } from '../../form-engine/fields/field-kinds';

const { select, text, email, password, number, tel, textarea, date, radio, checkbox, p } = PLAIN_KINDS;

/** What reports draw. The values of other kinds are sent all the same. */
export const REPORT_KINDS: FieldKinds = {
  select,
  text,
  email,
  password,
  number,
  tel,
  textarea,
  date,
  radio,
  checkbox,
  p,
};
