import { ChangeDetectionStrategy, Component, computed } from '@angular/core';
import { MatOption, MatSelect } from '@angular/material/select';
import { FieldModule } from '../../../core/inputs/field.module';
import { MultiSelectField } from '../../form/field';
import { ListOption } from '../../form/form-metadata';
import { isChoice } from '../../form/held-value';
import { FieldComponent } from '../field-component';
import { LostListComponent } from '../lost-list/lost-list.component';

/** Marked when it must be filled, but never checked. */
@Component({
  selector: 'app-multi-select',
  imports: [FieldModule, LostListComponent, MatOption, MatSelect],
  template: `
    <mat-form-field>
      <mat-label>{{ field.label }}</mat-label>
      <mat-select
        multiple
        [placeholder]="field.label"
        [required]="!!field.mandatory"
        [compareWith]="isSame"
        [disabled]="scope.isLocked()"
        [value]="value() || []"
        (selectionChange)="choose($event.value)"
      >
        @for (option of options(); track option.key) {
          <mat-option [value]="option">{{ option.val }}</mat-option>
        }
      </mat-select>
      @if (field.hint) {
        <mat-hint [style.color]="field.hintColor">{{ field.hint }}</mat-hint>
      }
    </mat-form-field>
    @if (state.isLost()) {
      <app-lost-list (retry)="rules.loadAgain(field.id)" />
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MultiSelectComponent extends FieldComponent<MultiSelectField> {
  /** What was chosen can be seen, also in a list that lacks it. */
  protected readonly options = computed(() => {
    const options = this.state.options();
    const chosen = this.value();
    const others = Array.isArray(chosen) ? (chosen as ListOption[]) : [];
    return [...options, ...others.filter(({ key }) => !options.some((option) => option.key === key))];
  });

  protected readonly isSame = (one: ListOption, other: ListOption) => one.key === other.key;

  protected choose(options: readonly ListOption[]): void {
    this.control.setValue(options.filter(isChoice));
    this.chosen();
  }
}
