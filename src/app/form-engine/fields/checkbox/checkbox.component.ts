import { ChangeDetectionStrategy, Component } from '@angular/core';
import { MatCheckboxModule } from '@angular/material/checkbox';
import { FieldComponent } from '../field-component';

/** Its tick is no value of the form. */
@Component({
  selector: 'app-checkbox-field',
  imports: [MatCheckboxModule],
  template: `
    <mat-checkbox
      [name]="field.id"
      [required]="!!field.mandatory"
      [disabled]="closed()"
      [checked]="scope.ticks.has(field.id)"
      (change)="$event.checked ? scope.ticks.add(field.id) : scope.ticks.delete(field.id)"
      >{{ field.label }}</mat-checkbox
    >
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CheckboxComponent extends FieldComponent {}
