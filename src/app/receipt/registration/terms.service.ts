/*
 * Fetches one asset through the request service, turns it into HTML and shows it in an alert. A
 * failed request is reported twice, first as a toast with the service's own message and then in a
 * dialog with a general one.
 */
import { DestroyRef, Injectable, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { map, tap } from 'rxjs';
import { P2DialogsService } from '../core/dialogs/p2-dialogs.service';
import { htmlOf } from '../core/request/html-asset';
import { P2ReqResControllerService } from '../core/request/p2-reqres.controller.service';

const TITLE = 'Terms and Conditions';
const ASSET = { asset_id: 'pvx.terms.and.conditions' };

@Injectable()
export class Terms {
  private readonly requests = inject(P2ReqResControllerService);
  private readonly dialogs = inject(P2DialogsService);
  /**
   * Handed to takeUntilDestroyed explicitly, because show runs on demand, outside an injection
   * context.
   */
  private readonly destroyRef = inject(DestroyRef);

  show(): void {
    this.requests
      .loadAsset(ASSET)
      .pipe(
        tap({ error: (failure: string) => this.dialogs.showToast(failure) }),
        map(htmlOf),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        next: (terms) => void this.dialogs.alert(TITLE, terms, 'OK'),
        // An exception from htmlOf ends up here too, but without the toast, as tap stands before
        // map.
        error: () => void this.reportFailure(),
      });
  }

  private reportFailure(): void {
    const status = `Unable to fetch ${TITLE} at this time.`;
    void this.dialogs.infoalert('Error!', status, 'Please try again later', 'OK', { flag: false });
  }
}
