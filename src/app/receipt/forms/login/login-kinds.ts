import { FieldKinds, PLAIN_KINDS } from '../../../form-engine/fields/field-kinds';
import { ANSWER_KINDS } from '../form-screen/kinds/answer-kinds';

const { select, text, email, password, number, tel, textarea, date, radio, toggle, checkbox, p, h1, h2, h3 } =
  PLAIN_KINDS;

/** What a sign-in form draws. Values of other kinds are sent all the same. */
export const LOGIN_KINDS: FieldKinds = {
  ...{ select, text, email, password, number, tel, textarea, date, radio, toggle, checkbox, p, h1, h2, h3 },
  ...ANSWER_KINDS,
};
