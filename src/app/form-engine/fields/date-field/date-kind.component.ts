import { ChangeDetectionStrategy, Component, computed, effect } from '@angular/core';
import { FormControl } from '@angular/forms';
import { DateFieldComponent } from '../../../core/date-field/date-field.component';
import { FieldComponent } from '../field-component';

@Component({
  selector: 'app-date-kind',
  imports: [DateFieldComponent],
  template: `
    <app-date-field
      [control]="date"
      [label]="field.label"
      [required]="errors()[0]"
      [hint]="unread() || field.hint"
      [hintColor]="field.hintColor"
      [min]="state.earliest()"
      [max]="state.latest()"
      (changed)="chosen()"
    />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DateKindComponent extends FieldComponent {
  protected readonly date = this.control as FormControl<Date | null>;

  /** What the servers sent as a date, and will get back unless the user picks one. */
  protected readonly unread = computed(() => {
    const value = this.value();
    return typeof value === 'string' ? value : '';
  });

  constructor() {
    super();
    // The date field goes by its control alone.
    effect(() => this.showsErrors() && this.control.markAsTouched());
  }
}
