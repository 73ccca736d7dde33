import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { catchError, map, of, tap } from 'rxjs';
import { DialogsService } from '../../../core/dialogs/dialogs.service';
import { htmlOf } from '../../../receipt/core/request/html-asset';
import { P2ReqResControllerService } from '../../../receipt/core/request/p2-reqres.controller.service';
import { showOpeningLoader } from '../opening-loader';
import { ServerTextComponent } from '../../../core/markup/server-text.component';

const ASSET = { asset_id: 'mkavo.privacy.policy' };

/** The privacy policy, which the receipt portal's servers keep. */
@Component({
  selector: 'app-policy',
  imports: [ServerTextComponent],
  template: `<app-server-text site="" [text]="policy()" />`,
  host: { class: 'page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PolicyComponent {
  private readonly dialogs = inject(DialogsService);

  protected readonly policy = signal('');

  constructor() {
    const shown = inject(P2ReqResControllerService)
      .loadAsset(ASSET)
      .pipe(
        tap({ error: (text: string) => this.dialogs.showToast(text) }),
        map((asset) => this.policy.set(htmlOf(asset))),
        catchError(() => of(this.reportFailure())),
      );
    showOpeningLoader(shown);
  }

  private reportFailure(): void {
    const status = 'Unable to fetch Privacy Policy at this time.';
    void this.dialogs.infoalert('Error!', status, 'Please try again later', 'OK', false);
  }
}
