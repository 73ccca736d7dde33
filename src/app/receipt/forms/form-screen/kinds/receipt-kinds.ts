import { AccordionComponent } from '../../child-step/accordion.component';
import { FieldKinds } from '../../../../form-engine/fields/field-kinds';
import { RECORD_KINDS } from './record-kinds';
import { ResultsFieldComponent } from './results/results-field.component';

/** The kinds of a form that need the portal's servers. */
export const RECEIPT_KINDS: FieldKinds = {
  ...RECORD_KINDS,
  'accordion-variable-len': { component: AccordionComponent, row: 'full' },
  src_screen: { component: ResultsFieldComponent, row: 'full' },
};
