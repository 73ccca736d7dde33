import { Injectable, inject } from '@angular/core';
import { NativeService } from '../../native/native.service';

export interface Pick {
  mode: 'date' | 'time';
  /** Where the picker starts. */
  start: Date;
  min?: Date | null;
  max?: Date | null;
}

/** The phone's own date and time picker. */
@Injectable({ providedIn: 'root' })
export class NativePicker {
  private readonly native = inject(NativeService);

  /** Null when the user presses "Clear", and when the picker fails: it doesn't tell one from the other. */
  async pick({ mode, start, min, max }: Pick): Promise<Date | null> {
    // An iPhone's picker would start at a day that can't be chosen.
    const first = this.native.isIos && max && start > max ? max : start;
    try {
      const picked = await this.native.call('DatePicker.show', {
        mode,
        date: first.getTime(),
        ...(min && { minDate: min.getTime() }),
        ...(max && { maxDate: max.getTime() }),
        ...(this.native.isAndroid && { theme: 'deviceDefaultDark' as const }),
        cancelText: 'Clear',
      });
      return typeof picked === 'number' ? new Date(picked) : null;
    } catch {
      return null;
    }
  }
}
