import { ChangeDetectionStrategy, Component, computed, contentChildren, input, output } from '@angular/core';
import { Step, Steps } from './steps';

/** A form filled in panel by panel: `<app-step>` elements in their order. */
@Component({
  selector: 'app-step-accordion',
  template: `<ng-content />`,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      gap: 8px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StepAccordionComponent {
  readonly steps = input.required<Steps>();
  /** The last step's button: a translation key. */
  readonly finishName = input('DONE_BTN');
  /** The last step is done. */
  readonly finished = output();

  private readonly panels = contentChildren(Step);
  readonly count = computed(() => this.panels().length);

  indexOf(step: Step): number {
    return this.panels().indexOf(step);
  }
}
