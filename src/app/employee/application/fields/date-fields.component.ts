import { ChangeDetectionStrategy, Component, booleanAttribute, input } from '@angular/core';
import { FormControl } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { DateFieldComponent } from '../../../core/date-field/date-field.component';
import { StoredFaultsDirective } from './stored-faults';

export interface DateFieldSettings {
  control: FormControl<Date | null>;
  /** Translation keys; without the second the field may stay empty. */
  label: string;
  required?: string;
  /** Where the picker of the empty field starts, and the days that it offers. */
  start?: Date | null;
  min?: Date | null;
  max?: Date | null;
  changed?: () => void;
}

/** Dates that limit one another, one below the other. */
@Component({
  selector: 'app-date-fields',
  imports: [DateFieldComponent, StoredFaultsDirective, TranslatePipe],
  template: `
    @for (field of fields(); track field.label) {
      <app-date-field
        tellsStoredFaults
        [control]="field.control"
        [label]="field.label | translate"
        [required]="field.required ?? '' | translate"
        [outOfRange]="'ERROR_DATE_RANGE' | translate"
        [start]="field.start ?? null"
        [min]="field.min ?? null"
        [max]="field.max ?? null"
        [clearable]="clearable()"
        [latestMargin]="latestMargin()"
        (changed)="field.changed?.()"
      />
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DateFieldsComponent {
  readonly fields = input.required<readonly DateFieldSettings[]>();
  /** Offers to empty the fields in a browser. */
  readonly clearable = input(true, { transform: booleanAttribute });
  readonly latestMargin = input(1000);
}
