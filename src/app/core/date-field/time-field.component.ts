import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { mdiClockOutline } from '@mdi/js';
import { format, set } from 'date-fns';
import { timeOf } from '../dates/utility.service';
import { IconComponent } from '../icon/icon.component';
import { controlState } from '../inputs/control-state';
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
  /** Asked before a phone's picker opens, and before what was picked is taken. They tell why not. */
  readonly mayOpen = input<() => boolean>(() => true);
  readonly accepts = input<(time: string) => boolean>(() => true);

  /** What the field says of a text that is no time, where that is checked. */
  readonly unreadable = input('');

  protected readonly isUnreadable = controlState(this.control, () => this.control().hasError('time'));
  protected readonly clockIcon = mdiClockOutline;

  protected open(): void {
    if (!this.asksPhone || !this.isEditable() || !this.mayOpen()()) return;
    const pick = { mode: 'time' as const, start: this.start() ?? this.standing(), min: this.min(), max: this.max() };
    void this.pickNatively(pick, (picked) => format(picked, 'h:mm a'));
  }

  /** The field's own time, or else the present one, on the day that can be picked. */
  private standing(): Date {
    const now = new Date();
    const time = timeOf(this.control().value) ?? { hours: now.getHours(), minutes: now.getMinutes() };
    return set(this.min() ?? this.max() ?? now, { ...time, seconds: 0, milliseconds: 0 });
  }

  protected override mayTake(time: string): boolean {
    return this.accepts()(time);
  }
}
