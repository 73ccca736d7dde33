import { Injectable, inject } from '@angular/core';
import { fromEvent } from 'rxjs';
import { Config } from '../../core/employee-configuration/config';
import { DialogTexts } from '../../core/dialogs/dialog-texts.service';
import { DialogsService } from '../../core/dialogs/dialogs.service';
import { OpenLayers } from '../../core/dialogs/open-layers.service';
import { ReqResControllerService } from '../../core/employee-requests/req-res-controller.service';
import { CustomRouteService } from '../../core/navigation/custom-route.service';
import { ConfigService } from '../../core/portals/config.service';
import { User } from '../../core/employee-session/user';
import { AppRating } from './app-rating.service';

/** The two ways out of a session. Both end it on this device, whatever the server says. */
@Injectable({ providedIn: 'root' })
export class SignOut {
  private readonly controller = inject(ReqResControllerService);
  private readonly dialogs = inject(DialogsService);
  private readonly texts = inject(DialogTexts);
  private readonly rating = inject(AppRating);
  private readonly config = inject(Config);
  private readonly user = inject(User);
  private readonly routes = inject(CustomRouteService);
  private readonly layers = inject(OpenLayers);
  private readonly portals = inject(ConfigService);

  constructor() {
    // The session is in this page's memory alone. Browsers may show the page again as it was, to whoever comes next.
    fromEvent(window, 'pagehide').subscribe(() => {
      if (this.user.getUserType()) this.endSession(() => undefined);
    });
  }

  async logout(): Promise<void> {
    if (this.dialogs.busy()) return;
    const texts = await this.texts.of('CONFIRM_TITLE', 'LOGOUT_MSG', 'YES_STATUS', 'NO_STATUS');
    if (!(await this.dialogs.confirm(...texts))) return;
    this.rating.rateUs();
    this.endSession((text) => this.dialogs.showToast(text));
  }

  /** Nobody is there to ask or to tell. At a first start there is nothing to end. */
  expire(): void {
    if (this.config.getLang() || this.user.getUserType()) this.endSession(() => undefined);
  }

  private endSession(tellFailure: (text: string) => void): void {
    // The request has taken its credentials by the time that it is on its way: nobody need wait for the answer.
    this.controller.logout({}).subscribe({ error: tellFailure });
    this.layers.sheet?.dismiss();
    this.user.clearInstance();
    // In another portal the landing page would end that one's session, too.
    if (!this.portals.isPavex2()) this.routes.resetToLanding();
  }
}
