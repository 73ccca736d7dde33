import { ChangeDetectionStrategy, Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { mdiClockOutline } from '@mdi/js';
import { format } from 'date-fns';
import { IconComponent } from '../icon/icon.component';
import { FieldModule } from '../inputs/field.module';
import { ClearButtonComponent } from './clear-button.component';
import { PickerField } from './picker-field';

/** A time as text such as "9:05 AM": picked on a phone, typed freely elsewhere. */
@Component({
  selector: 'app-time-field',
  imports: [ClearButtonComponent, FieldModule, IconComponent, ReactiveFormsModule],
  templateUrl: './time-field.component.html',
  styleUrl: './picker-field.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TimeFieldComponent extends PickerField<string> {
  protected readonly clockIcon = mdiClockOutline;

  protected open(): void {
    if (!this.asksPhone) return;
    const pick = { mode: 'time' as const, start: this.start() ?? new Date(), min: this.min(), max: this.max() };
    void this.pickNatively(pick, (picked) => format(picked, 'h:mm a'));
  }
}
