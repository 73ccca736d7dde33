import { Injectable, inject } from '@angular/core';
import { PostedForm } from '../../../core/posted-form/posted-form';
import { base64FromText } from '../../../core/request/base64';
import { NativeService } from '../../../native/native.service';
import { selfPostingPage } from './bank-form';

/** The first question for the result shall be on its way before the bank covers the app. */
const OPENING_DELAY = 2000;
const OPTIONS = 'location=no,clearcache=yes,clearsessioncache=yes';

/** The bank's page over the phone app, which stays below and asks for the result. */
@Injectable()
export class BankWindow {
  private readonly native = inject(NativeService);

  private opening?: ReturnType<typeof setTimeout>;
  private tab: Window | null = null;
  private isOpen = false;

  /** A window that is just opening needs no second one. */
  open(form: PostedForm): void {
    if (this.opening) return;
    const page = selfPostingPage(form);
    if (this.native.isDevice) {
      this.opening = setTimeout(() => {
        this.opening = undefined;
        this.isOpen = true;
        this.native.tell('Browser.open', `data:text/html;base64,${base64FromText(page)}`, '_blank', OPTIONS);
      }, OPENING_DELAY);
      return;
    }
    // Browsers open windows at a press only.
    this.tab?.close();
    this.tab = window.open('', '_blank');
    if (!this.tab) return;
    this.tab.opener = null;
    this.tab.document.write(page);
    this.tab.document.close();
  }

  close(): void {
    clearTimeout(this.opening);
    this.opening = undefined;
    this.tab?.close();
    if (this.isOpen) this.native.tell('Browser.close');
    this.isOpen = false;
  }
}
