/*
 * Ties a label to the template it stands on, for a parent to collect and draw.
 */
import { Directive, TemplateRef, inject, input } from '@angular/core';

/** One step, by its name. */
@Directive({ selector: 'ng-template[p2Step]' })
export class StepDirective {
  readonly label = input.required<string>({ alias: 'p2Step' });
  readonly content = inject<TemplateRef<unknown>>(TemplateRef);
}
