import { Injectable, inject } from '@angular/core';
import { PostedForm } from '../../../core/posted-form/posted-form';
import { NativeService } from '../../../native/native.service';
import { PageWindow } from './page-window';

/** The first question for the result shall be on its way before the bank covers the app. */
const OPENING_DELAY = 2000;

/** The bank's page over the phone app, which asks for the result meanwhile. */
@Injectable()
export class BankWindow {
  private readonly native = inject(NativeService);
  private readonly window = new PageWindow(this.native);

  private opening?: ReturnType<typeof setTimeout>;

  /** False where a browser opens none; a phone refuses later. A window that is just opening needs no second one. */
  open(form: PostedForm, refused: () => void): boolean {
    // Browsers open windows at a press only.
    if (!this.native.isDevice) return this.window.post(form, refused);
    this.opening ??= setTimeout(() => {
      this.opening = undefined;
      this.window.post(form, refused);
    }, OPENING_DELAY);
    return true;
  }

  close(): void {
    clearTimeout(this.opening);
    this.opening = undefined;
    this.window.close();
  }
}
