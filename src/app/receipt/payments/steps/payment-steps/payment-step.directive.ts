import { Directive, TemplateRef, inject, input } from '@angular/core';

/** One step of a payment, by its name. */
@Directive({ selector: 'ng-template[appPaymentStep]' })
export class PaymentStepDirective {
  readonly label = input.required<string>({ alias: 'appPaymentStep' });
  readonly content = inject<TemplateRef<unknown>>(TemplateRef);
}
