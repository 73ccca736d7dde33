import { Injectable, inject } from '@angular/core';
import { text } from '../../../core/request/answer';
import { TransportFailure } from '../../../core/request/exchange';
import { P2DialogsService } from '../../core/dialogs/p2-dialogs.service';
import { EntryOpener } from '../../core/navigation/entry-opener.service';
import { REQUEST_CONTROLLER } from '../../core/portal-services';
import { P2ErrorService } from '../../core/request/p2-error.service';
import { SessionWriter } from '../../core/session/session-writer.service';
import { P2Role, rolesOf } from '../../core/state/session-user';
import { p2Session } from '../../core/state/storage-keys';
import { BY_CODE, isByCode } from '../actions/code-request.service';
import { FormFlow } from '../actions/form-flow';
import { Field } from '../../../form-engine/form/field';
import { FormScope } from '../../../form-engine/form/form-scope';
import { sealed } from '../../../form-engine/form/sealed';
import { LoginAction, readLoginAction } from './login-action';

/** Whatever a button names: there is one server that gives tokens. */
const TOKENS = 'oauth2/api/auth/token/admin';

/** From the button of a sign-in form to the screen behind it: the token, then the menu of the user's first role. */
@Injectable()
export class SignInFlow extends FormFlow {
  private readonly servers = inject(REQUEST_CONTROLLER);
  private readonly messages = inject(P2DialogsService);
  private readonly errors = inject(P2ErrorService);
  private readonly writer = inject(SessionWriter);
  private readonly entries = inject(EntryOpener);

  async submit(button: Field, scope: FormScope): Promise<void> {
    const action = readLoginAction(button.action);
    if (!action) return;
    if (!action.signsIn) {
      this.entries.openEntry({ route: action.uiName });
      return;
    }
    scope.isSubmitTried.set(true);
    if (!this.isReady(scope)) return this.tellIncomplete(scope);
    try {
      await this.signIn(action, scope);
    } catch (failure) {
      this.services.showToast(failure instanceof TransportFailure ? this.errors.parseFailure(failure) : text(failure));
    }
  }

  /** Who may not sign in is told why. */
  isOff(): boolean {
    return false;
  }

  private async signIn(action: LoginAction, scope: FormScope): Promise<void> {
    const body = await this.bodyOf(action, scope);
    const reply = await this.whileHere(this.servers.saveGenericMasterDetails(body, TOKENS, false));
    // Who has left the screen meanwhile didn't want to sign in after all.
    if (!reply) return;
    const { status, data, errDesc = '' } = reply;
    const user = status === 'S' ? this.writer.token(data) : undefined;
    if (!user) {
      this.services.proofs.renew('refused');
      return this.services.alert('ERROR', status === 'S' ? 'Details not found against this number' : errDesc, false);
    }
    const [role = user as P2Role] = rolesOf(user);
    this.writer.role(role);
    if (!(await this.takeMenu(role))) return;
    // The way back must not lead to a sign-in form, which would end the session.
    this.entries.openEntry({ route: action.uiName }, '', { replaceUrl: true });
  }

  private async takeMenu({ roleAbbr }: P2Role): Promise<boolean> {
    let isTaken = false;
    try {
      const reply = await this.whileHere(this.servers.getPublicMenu({ roleAbbr }));
      if (!reply) return false;
      const { status, data = [], errDesc = '' } = reply;
      isTaken = status === 'S';
      if (isTaken) this.writer.menu(data);
      else void this.messages.infoalert('ERROR', '', errDesc, 'Cancel', { flag: false });
      return isTaken;
    } finally {
      // Captcha and code have served; another try needs new ones.
      if (!isTaken) this.services.proofs.renew('refused');
    }
  }

  /** A code stands for itself; nothing of the form goes with it. */
  private bodyOf({ uInfo }: LoginAction, scope: FormScope): unknown {
    if (!isByCode(scope)) return sealed(scope.record.toModel(), scope, this.services);
    return { uId: p2Session.get('o_data_3'), key: p2Session.get('o_data_5'), typeId: BY_CODE, uInfo };
  }
}
