import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { FormScope } from '../../form/form-scope';
import { FieldRules } from '../../rules/field-rules';
import { FieldCellComponent } from '../field-cell/field-cell.component';
import { OperationCall } from '../field-place';

/** The shown fields of a form in rows: two to a row, but one on phones. */
@Component({
  selector: 'app-field-grid',
  imports: [FieldCellComponent],
  template: `
    @for (state of cells(); track state) {
      <app-field-cell
        [scope]="scope()"
        [state]="state"
        [rules]="rules()"
        (committed)="committed.emit()"
        (called)="called.emit($event)"
      />
    }
  `,
  host: { '[class.one]': 'scope().profile.oneToRow' },
  styleUrl: './field-grid.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FieldGridComponent {
  readonly scope = input.required<FormScope>();
  readonly rules = input.required<FieldRules>();

  protected readonly cells = computed(() => {
    const { profile, fields, shownFields } = this.scope();
    return profile.keepsHiddenCells ? fields.filter(({ field }) => field.type !== 'hidden') : shownFields();
  });

  /** A changed value was left, or something was chosen. */
  readonly committed = output();
  /** A group or a switch asks for an operation of the screen. */
  readonly called = output<OperationCall>();
}
