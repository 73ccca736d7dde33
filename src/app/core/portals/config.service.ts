import { Injectable, signal } from '@angular/core';

/** Which portal the root screen shows. Only the ways in and back, and the first address, write these. */
@Injectable({ providedIn: 'root' })
export class ConfigService {
  /** The receipt/vendor shell takes the employee shell's place. */
  readonly isPavex2 = signal(false);
  /** That shell runs the vendor portal. Read once, when the shell is created. */
  readonly isYELT = signal(false);
}
