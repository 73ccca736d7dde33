import { base64FromText } from '../../../core/request/base64';
import { NativeService } from '../../../native/native.service';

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

  /** Likewise, for a page that has no address. */
  write(page: string): boolean {
    if (this.native.isDevice) return this.cover(`data:text/html;base64,${base64FromText(page)}`);
    this.openTab();
    this.tab?.document.write(page);
    this.tab?.document.close();
    return this.tab !== null;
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
