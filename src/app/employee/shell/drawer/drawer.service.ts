import { Injectable, signal } from '@angular/core';

/** Whether the side drawer is open, for all that opens, closes or asks. */
@Injectable({ providedIn: 'root' })
export class Drawer {
  readonly isOpen = signal(false);

  toggle(): void {
    this.isOpen.update((isOpen) => !isOpen);
  }

  close(): void {
    this.isOpen.set(false);
  }
}
