/*
 * Adds file, accordion and result fields to the answer kinds; an entry written after the spread
 * replaces one with the same key from there.
 */
import { AccordionComponent } from '../../child-step/accordion.component';
import { FieldKind, FieldKinds } from '../../fields/field-kinds';
import { ANSWER_KINDS } from './answer-kinds';
import { FileFieldComponent } from './file/file-field.component';
import { ResultsFieldComponent } from './results/results-field.component';

/**
 * Both accordion types use this one entry, so a change here affects both.
 */
const accordion: FieldKind = { component: AccordionComponent, row: 'full' };

/** The kinds that need the portal's servers. */
export const RECEIPT_KINDS: FieldKinds = {
  ...ANSWER_KINDS,
  file: { component: FileFieldComponent, row: 'half' },
  'accordion-fixed-len': accordion,
  'accordion-variable-len': accordion,
  src_screen: { component: ResultsFieldComponent, row: 'full' },
};
