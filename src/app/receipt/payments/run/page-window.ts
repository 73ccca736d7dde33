import { base64FromText } from '../../../core/request/base64';
import { PostedForm, submitForm } from '../../../core/posted-form/posted-form';
import { NativeService } from '../../../native/native.service';
import { selfPostingPage } from './bank-form';

/** A page of others over the phone app, which stays below. In a browser it has a window of its own. */
export class PageWindow {
  private tab: Window | null = null;
  private isOverApp = false;

  constructor(private readonly native: NativeService) {}

  /** False where the browser opens none: it may want a press for each. A phone refuses later. */
  open(address: string, refused: () => void): boolean {
    if (this.native.isDevice) return this.cover(address, refused);
    const tab = this.openTab();
    tab?.location.replace(address);
    return tab !== null;
  }

  /** Likewise, for an address that wants fields. */
  post(form: PostedForm, refused: () => void): boolean {
    if (this.native.isDevice) {
      return this.cover(`data:text/html;base64,${base64FromText(selfPostingPage(form))}`, refused);
    }
    const tab = this.openTab();
    // Sent from here: a page of the app's own origin may not run scripts of its own.
    return tab !== null && submitForm(form, tab.document);
  }

  close(): void {
    this.tab?.close();
    if (this.isOverApp) this.native.tell('Browser.close');
    this.isOverApp = false;
  }

  private cover(address: string, refused: () => void): true {
    this.isOverApp = true;
    this.native.call('Browser.open', address, 'over app').catch(refused);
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
