import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { concatMap, forkJoin } from 'rxjs';
import { P2DialogsService } from '../../receipt/core/dialogs/p2-dialogs.service';
import { P2CryptographyService } from '../../receipt/core/cryptography/p2-cryptography.service';
import { VENDOR_SESSION, VendorSession } from '../sign-in/vendor-session.service';
import { handOverFrom } from './hand-over';

/** Where vendors arrive who have signed in to the vendor web app. It shows nothing of its own. */
@Component({
  selector: 'yelt-sso',
  template: '',
  providers: VENDOR_SESSION,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class YeltSsoComponent {
  private readonly router = inject(Router);
  private readonly dialogs = inject(P2DialogsService);

  constructor() {
    const { clientId, accessToken } = handOverFrom(this.router);
    if (!clientId || !accessToken) return;
    const cryptography = inject(P2CryptographyService);
    const session = inject(VendorSession);
    forkJoin([clientId, accessToken].map((value) => cryptography.decryptWithRSAPrivateKeyInternal(value)))
      .pipe(
        concatMap(([id, digest]) => session.takeOver(id, digest)),
        takeUntilDestroyed(),
      )
      .subscribe({
        next: () => this.leaveFor('/yelt/ui?id=yelt.vendor.profile.screen'),
        error: () => void this.throwError(),
      });
  }

  private async throwError(): Promise<void> {
    await this.dialogs.infoalert(
      'Error',
      'Something went wrong',
      'Please try again later or report to administrator if the problem persists.',
      'OK',
      { flag: false },
    );
    this.leaveFor('/yelt-login');
  }

  /** Nobody comes back here: there is nothing to see. */
  private leaveFor(address: string): void {
    void this.router.navigateByUrl(address, { replaceUrl: true });
  }
}
