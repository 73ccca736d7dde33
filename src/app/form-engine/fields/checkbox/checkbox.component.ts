import { ChangeDetectionStrategy, Component } from '@angular/core';
import { MatCheckboxModule } from '@angular/material/checkbox';
import { FieldComponent } from '../field-component';

/** Its tick is bound to nothing. */
@Component({
  selector: 'app-checkbox-field',
  imports: [MatCheckboxModule],
  template: `
    <mat-checkbox [name]="field.id" [required]="!!field.mandatory" [disabled]="closed()">{{
      field.label
    }}</mat-checkbox>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CheckboxComponent extends FieldComponent {}
