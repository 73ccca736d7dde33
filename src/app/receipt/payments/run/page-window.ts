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
    const tab = this.openTab();
    tab?.location.replace(address);
    return tab !== null;
  }

  /** Likewise, for an address that wants fields. */
  post(form: PostedForm): boolean {
    if (this.native.isDevice) return this.cover(`data:text/html;base64,${base64FromText(selfPostingPage(form))}`);
    const tab = this.openTab();
    // Sent from here: a page of the app's own origin may not run scripts of its own.
    return tab !== null && submitForm(form, tab.document);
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

  /** One that the browser blocks takes no other's place: the payer may be busy there. */
  private openTab(): Window | null {
    const tab = window.open('', '_blank');
    if (!tab) return null;
    tab.opener = null;
    this.tab?.close();
    this.tab = tab;
    return tab;
  }
}
