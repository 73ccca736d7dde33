import { Injectable, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Observable, finalize } from 'rxjs';
import { Config } from '../../core/configuration/config';
import { DialogTexts } from '../../core/dialogs/dialog-texts.service';
import { DialogsService } from '../../core/dialogs/dialogs.service';
import { OpenLayers } from '../../core/dialogs/open-layers.service';
import { ReqResControllerService } from '../../core/employee-requests/req-res-controller.service';
import { CustomRouteService } from '../../core/navigation/custom-route.service';
import { User } from '../../core/session/user';
import { AppRating } from './app-rating.service';

/** The two ways out of a session. Both end it on this device, whatever the server says. */
@Injectable({ providedIn: 'root' })
export class SignOut {
  private readonly controller = inject(ReqResControllerService);
  private readonly dialogs = inject(DialogsService);
  private readonly texts = inject(DialogTexts);
  private readonly translate = inject(TranslateService);
  private readonly rating = inject(AppRating);
  private readonly config = inject(Config);
  private readonly user = inject(User);
  private readonly routes = inject(CustomRouteService);
  private readonly layers = inject(OpenLayers);

  async logout(): Promise<void> {
    if (this.dialogs.busy()) return;
    const texts = await this.texts.of('CONFIRM_TITLE', 'LOGOUT_MSG', 'YES_STATUS', 'NO_STATUS');
    if (!(await this.dialogs.confirm(...texts))) return;
    this.rating.rateUs();
    this.dialogs.showLoader(null, this.translate.instant('LOGOUT_LOADER'));
    this.endSession()
      .pipe(finalize(() => this.dialogs.hideLoader()))
      .subscribe({ error: (text: string) => this.dialogs.showToast(text) });
  }

  /** Nobody is there to ask or to tell. Before the first language choice there is nothing to end. */
  expire(): void {
    if (this.config.getLang()) this.endSession().subscribe({ error: () => undefined });
  }

  private endSession(): Observable<true> {
    const session = this.user.getSessionData();
    return this.controller.logout({}).pipe(
      finalize(() => {
        // A late answer must not end the session that somebody began meanwhile.
        if (this.user.getSessionData() !== session) return;
        this.layers.sheet?.dismiss();
        this.user.clearInstance();
        this.routes.resetToLanding();
      }),
    );
  }
}
