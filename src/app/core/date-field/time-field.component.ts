import { ChangeDetectionStrategy, Component, input } from '@angular/core';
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
  /** Asked before a phone's picker opens, and before what was picked is taken. They tell why not. */
  readonly mayOpen = input<() => boolean>(() => true);
  readonly accepts = input<(time: string) => boolean>(() => true);

  protected readonly clockIcon = mdiClockOutline;

  protected open(): void {
    if (!this.asksPhone || !this.isEditable() || !this.mayOpen()()) return;
    const pick = { mode: 'time' as const, start: this.start() ?? new Date(), min: this.min(), max: this.max() };
    void this.pickNatively(pick, (picked) => format(picked, 'h:mm a'));
  }

  protected override mayTake(time: string): boolean {
    return this.accepts()(time);
  }
}
