/*
 * Deletes the signed-in party's profile after a confirmation. The request is an ordinary profile
 * update sent in delete mode. On success the local session is emptied and the landing screen
 * opened; on failure the session stays as it is and the error text is shown.
 */
import { Injectable, inject } from '@angular/core';
import { finalize } from 'rxjs';
import { DialogTexts } from '../../../../core/dialogs/dialog-texts.service';
import { DialogsService } from '../../../../core/dialogs/dialogs.service';
import { Mode } from '../../../../core/employee-requests/envelope';
import { ReqResControllerService } from '../../../../core/employee-requests/req-res-controller.service';
import { CustomRouteService } from '../../../../core/navigation/custom-route.service';
import { User } from '../../../../core/employee-session/user';
import { AccountRequests } from '../../../account-forms/account-requests.service';

@Injectable({ providedIn: 'root' })
export class ProfileDeletion {
  private readonly dialogs = inject(DialogsService);
  private readonly texts = inject(DialogTexts);
  private readonly controller = inject(ReqResControllerService);
  private readonly requests = inject(AccountRequests);
  private readonly user = inject(User);
  private readonly routes = inject(CustomRouteService);

  async deleteProfile(): Promise<void> {
    if (this.dialogs.busy()) return;
    // The order matters, as the texts are spread into confirm as its arguments: title, message,
    // yes, no.
    const texts = await this.texts.of('DELETE_PROFILE_TITLE', 'PROFILE_DELETE_MSG', 'YES_STATUS', 'NO_STATUS');
    if (!(await this.dialogs.confirm(...texts))) return;
    // Fetched before the request, so that the success handler can run through without waiting for
    // a translation.
    const [deleted, ok] = await this.texts.of('PROFILE_DELETED_MSG', 'OK_STATUS');

    this.dialogs.showLoader(null, 'Deleting profile...');
    this.controller
      .updateProfile(this.requests.updateProfile({}, Mode.DELETE))
      .pipe(finalize(() => this.dialogs.hideLoader()))
      .subscribe({
        next: () => {
          // The session goes first, so the landing screen already opens without one.
          this.user.clearInstance();
          this.routes.resetToLanding();
          this.dialogs.showToast(deleted, ok);
        },
        error: (text: string) => this.dialogs.showToast(text),
      });
  }
}
