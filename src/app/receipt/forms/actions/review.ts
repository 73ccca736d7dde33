import type { ReviewEntry, ReviewDialogData } from '../../core/dialogs/form-confirm/p2-form-confirm-dialog.component';
import { text } from '../../../core/request/answer';
import { FieldType } from '../../../form-engine/form/field';
import { FieldState } from '../../../form-engine/form/field-state';
import { dateText } from '../../../form-engine/form/form-dates';
import { FormScope } from '../../../form-engine/form/form-scope';
import { FieldValue, isEmpty, isOn, isOption, optionOf } from '../../../form-engine/form/held-value';

/** What holds no value that could be looked through. */
const LEFT_OUT: ReadonlySet<FieldType> = new Set<FieldType>([
  'button',
  'reset',
  'refreshBtn',
  'hidden',
  'otp',
  'temp_pswd',
  'captcha',
  'file',
  'image',
  'src_screen',
  'accordion-fixed-len',
  'accordion-variable-len',
  'child-form',
  'checkbox',
  'p',
  'h1',
  'h2',
  'h3',
  'h4',
  'h5',
  'h6',
  'br',
  'hr',
  'empty',
  'unknown',
]);

/** The values of a form as the user is to see them before they are sent. */
export function reviewOf(scope: FormScope): (ReviewEntry & { id: string })[] {
  return (
    scope
      .shownFields()
      .filter(({ field }) => !LEFT_OUT.has(field.type))
      // Who isn't signed in has nothing in them, and no way to fill them.
      .filter(({ field }) => field.type !== 'session' || !isEmpty(scope.value(field.id)))
      .map((state) => {
        const { id, label, type } = state.field;
        return { id, label, type, val: readable(state, scope.value(id)) };
      })
  );
}

/** Those of child records, below the form's own. */
export function childReview(
  children: readonly FormScope[],
): Pick<ReviewDialogData, 'childFormData' | 'childFieldResponse'> {
  const records = children.map(reviewOf);
  return {
    childFormData: records.map((entries) => Object.fromEntries(entries.map(({ id, val }) => [id, val]))),
    childFieldResponse: records.map((entries) => ({
      fields: entries.map(({ id, label = '', type = '' }) => ({ id, label, type })),
    })),
  };
}

function readable(state: FieldState, value: FieldValue): unknown {
  const { field } = state;
  if (value instanceof Date) return dateText(value);
  switch (field.type) {
    case 'select':
      return isOption(value) ? value : (optionOf(state, text(value)) ?? value);
    case 'radio':
      return field.choices.find(({ key }) => key === text(value))?.label ?? value;
    case 'toggle':
      if (isEmpty(value)) return '';
      return isOn(value) ? field.on?.label || 'Yes' : field.off?.label || 'No';
    default:
      return value;
  }
}
