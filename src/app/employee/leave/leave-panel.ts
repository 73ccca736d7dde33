import { Signal } from '@angular/core';

/** What the leave screen needs of each of its panels. */
export interface LeavePanel {
  /** The form's group, or what the panel checks beside it, is not in order. */
  readonly isInvalid: Signal<boolean>;
}
