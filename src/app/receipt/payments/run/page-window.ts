import { base64FromText } from '../../../core/request/base64';
import { PostedForm, submitForm } from '../../../core/posted-form/posted-form';
import { NativeService } from '../../../native/native.service';
import { selfPostingPage } from './bank-form';

const OPTIONS = 'hidden=no,location=no,clearsessioncache=yes,clearcache=yes';

/** A page of others over the phone app, which stays below. In a browser it has a window of its own. */
export class PageWindow {
  private tab: Window | null = null;
  private isOverApp = false;

  constructor(private readonly native: NativeService) {}

  /** False where the browser opens none: it may want a press for each. */
  open(address: string): boolean {
    if (this.native.isDevice) return this.cover(address);
    this.openTab();
    this.tab?.location.replace(address);
    return this.tab !== null;
  }

  /** Likewise, for an address that wants fields. */
  post(form: PostedForm): boolean {
    if (this.native.isDevice) return this.cover(`data:text/html;base64,${base64FromText(selfPostingPage(form))}`);
    this.openTab();
    // Sent from here: a page of the app's own origin may not run scripts of its own.
    return this.tab !== null && submitForm(form, this.tab.document);
  }

  close(): void {
    this.tab?.close();
    if (this.isOverApp) this.native.tell('Browser.close');
    this.isOverApp = false;
  }

  private cover(address: string): true {
    this.isOverApp = true;
    this.native.tell('Browser.open', address, '_blank', OPTIONS);
    return true;
  }

  private openTab(): void {
    this.tab?.close();
    this.tab = window.open('', '_blank');
    if (this.tab) this.tab.opener = null;
  }
}
