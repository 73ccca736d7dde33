import { FieldKind, FieldKinds, PLAIN_KINDS } from '../../../../form-engine/fields/field-kinds';
import { CaptchaFieldComponent } from './captcha/captcha-field.component';
import { CodeFieldComponent } from './code/code-field.component';

const code: FieldKind = { component: CodeFieldComponent, row: 'half' };

/** The kinds whose answers travel beside the form, as digests. */
export const ANSWER_KINDS: FieldKinds = {
  captcha: { component: CaptchaFieldComponent, row: 'half' },
  otp: code,
  temp_pswd: code,
};

/** Child records hold no files and no records of their own. */
export const CHILD_KINDS: FieldKinds = { ...PLAIN_KINDS, ...ANSWER_KINDS };
