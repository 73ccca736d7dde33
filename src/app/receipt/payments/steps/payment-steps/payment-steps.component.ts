import { NgTemplateOutlet } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  afterRenderEffect,
  contentChildren,
  inject,
  input,
} from '@angular/core';
import { mdiCheck } from '@mdi/js';
import { IconComponent } from '../../../../core/icon/icon.component';
import { PaymentStepDirective } from './payment-step.directive';

/**
 * Shows how far a payment is. All steps are there from the start and keep what was entered; only their own buttons lead from
 * one to the next.
 */
@Component({
  selector: 'app-payment-steps',
  imports: [IconComponent, NgTemplateOutlet],
  templateUrl: './payment-steps.component.html',
  styleUrl: './payment-steps.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PaymentStepsComponent {
  readonly current = input.required<number>();

  protected readonly steps = contentChildren(PaymentStepDirective);
  protected readonly doneIcon = mdiCheck;

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    let shown = 0;
    afterRenderEffect(() => {
      const current = this.current();
      if (current === shown) return;
      shown = current;
      // Who can't see the screen hears where the button has led.
      const label = element.querySelector<HTMLElement>('[aria-current] .label');
      label?.focus({ preventScroll: true });
      label?.scrollIntoView({ block: 'start' });
    });
  }
}
