import { Injectable, inject, signal } from '@angular/core';
import { Observable, defer, finalize, tap } from 'rxjs';
import { DialogsService } from '../../../core/dialogs/dialogs.service';
import { NativeService } from '../../../native/native.service';

/** How the receipt and vendor portals talk to their user outside a screen: in the app, on phones too. */
@Injectable({ providedIn: 'root' })
export class P2DialogsService {
  private readonly native = inject(NativeService);
  private readonly device = inject(DialogsService);

  private readonly openLoaders = signal(0);
  /** Loaders shown and not yet hidden. Always 0 on a device, whose spinner isn't counted. */
  readonly loadingCount = this.openLoaders.asReadonly();

  showLoader(title?: string, text?: string): void {
    if (this.native.isDevice) this.device.showLoader(title, text);
    else this.openLoaders.update((count) => count + 1);
  }

  hideLoader(): void {
    if (this.native.isDevice) this.device.hideLoader();
    else this.openLoaders.update((count) => Math.max(0, count - 1));
  }

  /** Shows the loader from the moment somebody listens until the first value or the end, whatever that is. */
  underLoader<Value>(work: Observable<Value>): Observable<Value> {
    return defer(() => {
      let shown = true;
      const hide = () => {
        if (shown) this.hideLoader();
        shown = false;
      };
      this.showLoader();
      // Before the listener hears of it: on a device a loader that it shows in turn would be hidden as well.
      return work.pipe(tap({ next: hide, error: hide }), finalize(hide));
    });
  }
}
