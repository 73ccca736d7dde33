import { Injectable, inject } from '@angular/core';
import { PostedForm } from '../../../core/posted-form/posted-form';
import { NativeService } from '../../../native/native.service';
import { selfPostingPage } from './bank-form';
import { PageWindow } from './page-window';

/** The first question for the result shall be on its way before the bank covers the app. */
const OPENING_DELAY = 2000;

/** The bank's page over the phone app, which asks for the result meanwhile. */
@Injectable()
export class BankWindow {
  private readonly native = inject(NativeService);
  private readonly window = new PageWindow(this.native);

  private opening?: ReturnType<typeof setTimeout>;

  /** A window that is just opening needs no second one. */
  open(form: PostedForm): void {
    if (this.opening) return;
    const page = selfPostingPage(form);
    // Browsers open windows at a press only.
    if (!this.native.isDevice) {
      this.window.write(page);
      return;
    }
    this.opening = setTimeout(() => {
      this.opening = undefined;
      this.window.write(page);
    }, OPENING_DELAY);
  }

  close(): void {
    clearTimeout(this.opening);
    this.opening = undefined;
    this.window.close();
  }
}
