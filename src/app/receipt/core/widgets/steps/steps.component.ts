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
import { StepDirective } from './step.directive';

/**
 * Shows how far the user is. All steps are there from the start and keep what was entered; only their own buttons lead from
 * one to the next.
 */
@Component({
  selector: 'p2-steps',
  imports: [IconComponent, NgTemplateOutlet],
  templateUrl: './steps.component.html',
  styleUrl: './steps.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StepsComponent {
  readonly current = input.required<number>();

  protected readonly steps = contentChildren(StepDirective);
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
