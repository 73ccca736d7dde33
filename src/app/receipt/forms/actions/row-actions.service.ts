/*
 * Carries out what a button in a row of results stands for. The cell's text is read into a
 * RowAction, and run leads it to a navigation, a download, an outside address or a call to the
 * servers. Work starts through FormActions.press, which holds the state that pressed shows. Calls
 * are sent by FormSave, their replies are read by readReply, and a follow-up comes after a good
 * outcome has been told. Protected methods are the places where a subclass can act differently.
 */
import { DestroyRef, Injectable, InjectionToken, inject } from '@angular/core';
import { Router } from '@angular/router';
import { record, text } from '../../../core/request/answer';
import { P2DialogsService } from '../../core/dialogs/p2-dialogs.service';
import { OutsideAddress } from '../../core/navigation/outside-address.service';
import { FILE_TRANSFER, REQUEST_CONTROLLER } from '../../core/portal-services';
import { p2Session } from '../../core/state/storage-keys';
import { P2GenericFormService } from '../form-screen/p2-generic-form.service';
import { FormSearch } from '../form-screen/search/form-search.service';
import { FormScope } from '../../../form-engine/form/form-scope';
import { openStoredRecord } from '../record/requested-record';
import { CellAction } from '../../../form-engine/results/cells';
import { FormActions } from './form-actions.service';
import { FormSave } from './form-save.service';
import { readReply } from './replies';
import { RowAction, readRowAction } from './row-action';

/** The row in which a button was pressed. */
export interface PressedRow {
  readonly scope: FormScope;
  /** What stands first in it, on a card: the name of what the card opens. */
  readonly title?: string;
}

/** How a row's button asks before it acts. */
interface Pressed extends PressedRow {
  /** It takes back what stands in the row. */
  readonly isDangerous: boolean;
}

type ServiceCall = Extract<RowAction, { kind: 'service' }>;

/** Runs the buttons in rows of results. Tables ask for it by this name, so that each portal has its own way. */
export const ROW_ACTIONS = new InjectionToken<Pick<RowActions, 'press' | 'pressed'>>('ROW_ACTIONS');

/**
 * No root scope is named, so a provider has to list it, and destroyRef then belongs to the
 * injector of that provider.
 */
@Injectable()
export class RowActions {
  protected readonly requests = inject(REQUEST_CONTROLLER);
  protected readonly services = inject(P2GenericFormService);
  protected readonly router = inject(Router);
  private readonly dialogs = inject(P2DialogsService);
  private readonly transfer = inject(FILE_TRANSFER);
  protected readonly outside = inject(OutsideAddress);
  private readonly actions = inject(FormActions);
  private readonly saving = inject(FormSave);
  private readonly search = inject(FormSearch);
  private readonly destroyRef = inject(DestroyRef);

  /** The button at work. */
  readonly pressed = this.actions.pressed.asReadonly();

  /** One at a time, whatever is pressed on the screen. */
  press(action: CellAction, row: PressedRow): Promise<void> {
    // The icon is the sole sign of danger; the flag is handed on to the dialogs that ask first.
    const pressed = { ...row, isDangerous: action.icon === 'cancel' };
    return this.actions.press(action, () => this.run(readRowAction(action.text), pressed));
  }

  /**
   * The kind "none" has no case, so a text that could not be read ends here without any effect.
   */
  protected async run(action: RowAction, row: Pressed): Promise<void> {
    switch (action.kind) {
      case 'ui':
        this.search.drop();
        await openStoredRecord(this.router, action.form, action.state);
        break;
      case 'uiOnload':
        // The form that opens adds itself to the trail.
        p2Session.set('Type', 'route');
        await this.openForm(action.form, action.values);
        break;
      case 'route':
        await this.follow(action.target, row);
        break;
      case 'service':
        await this.callService(action, row);
        break;
      case 'gateway':
        await this.callGateway(action, row);
        break;
      case 'url':
        await this.transfer.downloadFile(action.payload, action.path);
        break;
      case 'link':
        this.openLink(action.address);
    }
  }

  /**
   * A target with "/pavex" in it is an address of the router. Anything else is taken as a form's
   * id, so "b.form" opens /ui?id=b.form with the row's title as its data.
   */
  protected async follow(target: string, { title }: PressedRow): Promise<void> {
    if (target.includes('/pavex')) await this.router.navigateByUrl(target);
    else await this.openForm(target, title);
  }

  protected openLink(address: string): void {
    this.outside.open(address);
  }

  /** Where the servers lead instead of an answer to what the row has sent. */
  protected async redirect(route: string, _sent: unknown): Promise<void> {
    await this.router.navigateByUrl(route);
  }

  protected async callService(
    { path, payload, question, followUp }: ServiceCall,
    { scope, isDangerous }: Pressed,
  ): Promise<void> {
    // Just undefined skips the question. An empty one, from an action that ends before that part,
    // is still put to the user.
    if (question !== undefined && !(await this.dialogs.confirm('', question, 'Confirm', 'Cancel', { isDangerous })))
      return;
    // Without a reply nothing is told and nothing follows.
    const reply = await this.saving.send(payload, path);
    if (!reply) return;
    const outcome = readReply('row service', reply);
    const route = text(record(reply['data'])['redirectUrl']);
    // A row service needs a text to be good, so { status: 'S', data: { redirectUrl: '/next' } } is
    // not good and leads to "/next". With a msg beside the address, the message is told instead
    // and the address is not used.
    if (!outcome.good && reply['status'] === 'S' && route) {
      // The user may have left while the reply was on its way, and must not be pulled off the new
      // screen.
      if (this.destroyRef.destroyed) return;
      // After a question the address is what stands behind the first "#", so "x#/next" leads to
      // "/next"; one without "#" is used whole. Unasked calls go through redirect, which can be
      // overridden.
      if (question === undefined) await this.redirect(route, payload);
      else await this.router.navigateByUrl(route.split('#')[1] ?? route);
      return;
    }
    // This runs even when the screen is gone, so the result of a change that was sent is still
    // told.
    await this.saving.tell(outcome);
    if (outcome.good) await this.actions.follow(followUp, scope);
  }

  private async callGateway(
    { path, payload, question, followUp, wrap }: Extract<RowAction, { kind: 'gateway' }>,
    { scope, isDangerous }: Pressed,
  ): Promise<void> {
    // The form is checked before the question, so nobody confirms a call that could not be sent.
    if (!this.actions.isComplete(scope)) return;
    // Without a question FormSave takes over the whole call, its reply included. The steps below
    // are for calls that were confirmed.
    if (question === undefined) return this.saving.callGateway(scope, path, payload, wrap);
    if (!(await this.dialogs.infoConfirm('Alert', '', question, 'Confirm', 'Cancel', { type: 'W', isDangerous })))
      return;
    const reply = await this.saving.send(payload, path, wrap);
    if (!reply) return;
    // Unlike a row service, a gateway call is good without a text, and a refusal is told by
    // errDesc.
    const outcome = readReply('gateway call', reply);
    await this.saving.tell(outcome);
    if (outcome.good) await this.actions.follow(followUp, scope);
  }

  /**
   * Encoding keeps characters such as "&" or "#" in an id from ending the query. Without data the
   * state stays empty, so it has no data key at all.
   */
  private openForm(id: string, data?: unknown) {
    return this.router.navigateByUrl(`/ui?id=${encodeURIComponent(id)}`, { state: data === undefined ? {} : { data } });
  }
}
