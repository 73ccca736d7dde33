/*
 * Raises an administrator's session to a stronger token by way of a second password. elevate()
 * looks at the account that NumberCheck holds, opens the password dialog, sends what was typed
 * together with the session's id and key, and lets SessionWriter take over the answer. Callers get
 * the request back on success and undefined in all other outcomes, including the one where the
 * user is led to set such a password first.
 */
import { Injectable, inject } from '@angular/core';
import { SOMETHING_WENT_WRONG } from '../../core/request/server-text';
import { HighSecurityForm } from './secret-dialogs/high-security-form.service';
import { P2AdminPasswordDialogComponent } from './secret-dialogs/p2-admin-password-dialog.component';
import { P2DialogsService } from '../core/dialogs/p2-dialogs.service';
import { P2ReqResControllerService } from '../core/request/p2-reqres.controller.service';
import { tellingFailures } from '../core/request/told-failures';
import { SessionWriter } from '../core/session/session-writer.service';
import { p2Session } from '../core/state/storage-keys';
import { NumberCheck } from './number-check.service';

const ADMINISTRATORS = ['DEF', 'RDEF', 'LBA', 'ADMN', 'DPTADMN', 'REFADMN'];

/**
 * Compares exactly: "ADMN" is one, "admn" is not.
 */
export const isAdministrator = (role: string) => ADMINISTRATORS.includes(role);

/** Has administrators prove their second password, which brings them a stronger token. */
@Injectable()
export class Elevation {
  private readonly requests = inject(P2ReqResControllerService);
  private readonly dialogs = inject(P2DialogsService);
  private readonly writer = inject(SessionWriter);
  private readonly numbers = inject(NumberCheck);
  private readonly form = inject(HighSecurityForm);
  private readonly answerTo = tellingFailures();

  /** Yields what was sent for it, which the servers want to see once more; none when it came to nothing. */
  async elevate(): Promise<object | undefined> {
    // Just an explicit "N" leads to the form. An account still empty, because the servers have not
    // answered, goes on to the password dialog.
    if (this.numbers.account['hasL2Pswd'] === 'N') return this.offerForm();
    const isTyped = await this.dialogs.secretDialog(P2AdminPasswordDialogComponent, 'ok', 'cancel');
    // Must be built before the next step, since request() reads o_l_data, which is then removed
    // even if the user cancelled.
    const request = this.request();
    // As good as the password itself.
    p2Session.remove('o_l_data');
    if (!isTyped) return undefined;

    const answer = await this.answerTo(this.requests.adminPWAuthSubmit(request));
    // "S" is not enough: when the writer does not accept the data, the error dialog below is shown
    // as for "F". With any other status, or no answer, this method ends without a dialog of its
    // own.
    if (answer?.status === 'S' && this.writer.elevate(answer.data)) return request;
    if (answer?.status === 'S' || answer?.status === 'F') {
      // The default steps in for a missing errDesc, not for an empty one.
      const { errDesc = SOMETHING_WENT_WRONG } = answer;
      await this.dialogs.infoalert('ERROR', '', errDesc, 'OK', { flag: false });
    }
    return undefined;
  }

  private request(): object {
    const { pavexUserId } = this.numbers.account;
    return {
      id: p2Session.get('o_data_6'),
      key: p2Session.get('o_data_7'),
      ...(pavexUserId !== undefined && { pavexUserId }),
      l2key: p2Session.get('o_l_data'),
    };
  }

  /**
   * Yields undefined even when the form opens, so the elevation under way ends here and has to be
   * begun again.
   */
  private async offerForm(): Promise<undefined> {
    const message = 'High Security password is not set.Set your high security password';
    if (await this.dialogs.infoConfirm('Info', '', message, 'Set Password', 'Cancel')) this.form.open();
  }
}
