/*
 * Shows an on-or-off value as a slide switch that has a form control of its own beside the field's
 * control. An effect carries the field's value to the switch, and only a turn by the user carries
 * the position back.
 */
import { ChangeDetectionStrategy, Component, computed, effect } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { MatSlideToggleModule } from '@angular/material/slide-toggle';
import { enabledWhile } from '../../../core/inputs/control-state';
import { ToggleField } from '../../form/field';
import { isEmpty, isOn } from '../../form/held-value';
import { FieldComponent } from '../field-component';

@Component({
  selector: 'app-toggle-field',
  imports: [MatSlideToggleModule, ReactiveFormsModule],
  template: `
    <mat-slide-toggle
      [name]="field.id"
      [labelPosition]="field.labelPosition"
      [formControl]="position"
      (change)="turned()"
      ><span [class]="field.labelPosition">{{ label() }}</span></mat-slide-toggle
    >
  `,
  styles: `
    span {
      display: block;
    }

    .before {
      margin-inline-end: 8px;
    }

    .after {
      margin-inline-start: 8px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ToggleComponent extends FieldComponent<ToggleField> {
  protected readonly label = computed(() => {
    const { on, off, label } = this.field;
    const value = this.value();
    // An empty value, or a position without a label of its own, falls through to the field's
    // general label.
    return (!isEmpty(value) && (isOn(value) ? on : off)?.label) || label;
  });

  /** What the servers sent stays in the form until the user turns the switch. */
  protected readonly position = new FormControl(false, { nonNullable: true });

  constructor() {
    super();
    enabledWhile(this.position, () => !this.closed());
    // Setting the position from code raises no change event on the switch, so this doesn't run
    // turned().
    effect(() => this.position.setValue(isOn(this.value())));
  }

  protected turned(): void {
    // Read before the control is written, because call() is handed the value from before the turn.
    const before = this.value();
    this.control.setValue(this.position.value);
    this.chosen();
    this.call(before);
  }
}
