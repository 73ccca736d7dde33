import { DocumentRowsComponent } from './documents/document-rows.component';
import { ReadonlyFieldsComponent } from './fields/readonly-fields.component';
import { ApplicationFrameComponent } from './frame/application-frame.component';
import { StepAccordionComponent } from './steps/step-accordion.component';
import { StepComponent } from './steps/step.component';

/** What an application of several panels, with documents, is drawn with. */
export const DOCUMENTED_STEPS = [
  ApplicationFrameComponent,
  DocumentRowsComponent,
  ReadonlyFieldsComponent,
  StepAccordionComponent,
  StepComponent,
] as const;
