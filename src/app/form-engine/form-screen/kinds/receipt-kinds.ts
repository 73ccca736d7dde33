import { AccordionComponent } from '../../child-step/accordion.component';
import { FieldKind, FieldKinds, PLAIN_KINDS } from '../../fields/field-kinds';
import { ANSWER_KINDS } from './answer-kinds';
import { FileFieldComponent } from './file/file-field.component';

const accordion: FieldKind = { component: AccordionComponent, row: 'full' };

/** What the portals' form screens draw. */
export const RECEIPT_KINDS: FieldKinds = {
  ...PLAIN_KINDS,
  ...ANSWER_KINDS,
  file: { component: FileFieldComponent, row: 'half' },
  'accordion-fixed-len': accordion,
  'accordion-variable-len': accordion,
};
