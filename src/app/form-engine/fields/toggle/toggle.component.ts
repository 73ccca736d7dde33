import { ChangeDetectionStrategy, Component, computed } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { MatSlideToggleModule } from '@angular/material/slide-toggle';
import { ToggleField } from '../../form/field';
import { FieldComponent } from '../field-component';

@Component({
  selector: 'app-toggle-field',
  imports: [MatSlideToggleModule, ReactiveFormsModule],
  template: `
    <mat-slide-toggle
      [name]="field.id"
      [labelPosition]="field.labelPosition"
      [formControl]="control"
      (change)="turned()"
      ><span [class]="field.labelPosition">{{ label() }}</span></mat-slide-toggle
    >
  `,
  styles: `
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
  protected readonly label = computed(
    () => (this.value() === true ? this.field.on : this.field.off)?.label || this.field.label,
  );

  protected turned(): void {
    this.chosen();
    this.call(!this.value());
  }
}
