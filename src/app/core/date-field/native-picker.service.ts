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
    const limit = (date: Date) => (this.native.isAndroid ? date.getTime() : date);
    try {
      const picked = await this.native.call('DatePicker.show', {
        mode,
        // An iPhone's picker would start at a day that can't be chosen.
        date: this.native.isIos && max && start > max ? max : start,
        ...(min && { minDate: limit(min) }),
        ...(max && { maxDate: limit(max) }),
        ...(this.native.isAndroid && { theme: 'deviceDefaultDark' as const }),
        cancelText: 'Clear',
      });
      return picked ? new Date(picked) : null;
    } catch {
      return null;
    }
  }
}
