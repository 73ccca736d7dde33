import { FormScope } from '../../../form-engine/form/form-scope';
import { FieldRules } from '../../../form-engine/rules/field-rules';

/** The name of forms that must not show one. */
export const FORBIDDEN = 'Forbidden';

/** A form on the screen. */
export interface OpenForm {
  /** The id by which it was asked for. */
  readonly id: string;
  readonly scope: FormScope;
  readonly rules: FieldRules;
}
