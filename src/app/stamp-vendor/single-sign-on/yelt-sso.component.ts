/*
 * Finishes a sign-on begun in the vendor web app, using the encrypted client id and digest that
 * takeHandOver put into the navigation's info. The constructor sets it all going: it waits until
 * the session check is done, decrypts both values, hands them to VendorSession.takeOver and leaves
 * for the next screen. If somebody else is signed in, takeOver calls back into ask before it
 * replaces him. A failure on the way ends in a dialog and then at the login screen.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { concatMap, first, forkJoin } from 'rxjs';
import { asText } from '../../receipt/core/dialogs/markup';
import { P2DialogsService } from '../../receipt/core/dialogs/p2-dialogs.service';
import { P2CryptographyService } from '../../receipt/core/cryptography/p2-cryptography.service';
import { P2SessionUser, profileFrom } from '../../receipt/core/state/session-user';
import { YeltConfigService } from '../../receipt/core/vendor-servers/yelt-config.service';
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
    // Read at once, since a later navigation would replace the one that carries the info.
    const handOver = handOverFrom(this.router);
    if (!handOver) {
      this.leaveFor('/yelt-login');
      return;
    }
    const { clientId, accessToken } = handOver;
    if (!clientId || !accessToken) return;
    const cryptography = inject(P2CryptographyService);
    // Fetched here, since inject works while the constructor runs but not in the callbacks below.
    const session = inject(VendorSession);
    // Who is signed in here is known only then.
    toObservable(inject(YeltConfigService).isSessionChecked)
      .pipe(
        first(Boolean),
        concatMap(() =>
          forkJoin([clientId, accessToken].map((value) => cryptography.decryptWithRSAPrivateKeyInternal(value))),
        ),
        concatMap(([id = '', digest = '']) =>
          session.takeOver({ clientId: id, tokenDigest: digest }, (present, arriving) => this.ask(present, arriving)),
        ),
        takeUntilDestroyed(),
      )
      .subscribe({
        // False means that the present user stays. The login screen then passes him on to the
        // dashboard if the vendor portal has him signed in.
        next: (isTaken) => this.leaveFor(isTaken ? '/yelt/ui?id=yelt.vendor.profile.screen' : '/yelt-login'),
        error: () => void this.throwError(),
      });
  }

  /** A link of somebody else's would lead whatever is entered next into his account. */
  private async ask(present: P2SessionUser, arriving: P2SessionUser): Promise<boolean> {
    // The names pass through asText before they go into the dialog's message. A user without a
    // name is called "somebody else".
    const [there, here] = [present, arriving].map((user) => asText(profileFrom(user).userName || 'somebody else'));
    const message = `You are signed in as ${there}. Do you want to sign out, and go on as ${here}?`;
    // Nothing but true counts as consent; any other result keeps the present user.
    return (await this.dialogs.confirm('Information', message, 'Yes', 'No')) === true;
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
