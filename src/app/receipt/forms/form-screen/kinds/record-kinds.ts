import { AccordionComponent } from '../../child-step/accordion.component';
import { FieldKinds } from '../../../../form-engine/fields/field-kinds';
import { ANSWER_KINDS } from './answer-kinds';
import { FileFieldComponent } from './file/file-field.component';

/** The kinds of a record that need the portal's servers. */
export const RECORD_KINDS: FieldKinds = {
  ...ANSWER_KINDS,
  file: { component: FileFieldComponent, row: 'half' },
  'accordion-fixed-len': { component: AccordionComponent, row: 'full' },
  'accordion-variable-len': { row: 'full' },
};
