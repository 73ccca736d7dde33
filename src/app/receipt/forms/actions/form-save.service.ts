/*
 * Carries entries from a form, a gateway button or ticked rows to the server and reports the
 * result. Each way runs in the same order: confirmation where it is wanted, building the body,
 * send(), reading the reply into an outcome, then an alert. A cancelled dialog or a failed request
 * ends the run early, and send() has by then told the user of the failure. The injected habits
 * decide whether a save is confirmed first, how its reply is read and whether it may lead on to
 * another screen.
 */
import { DestroyRef, Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { Raw, record, text } from '../../../core/request/answer';
import { TransportFailure } from '../../../core/request/exchange';
import { refusalIn } from '../../../core/request/refusal';
import type { ReviewEntry } from '../../core/dialogs/form-confirm/p2-form-confirm-dialog.component';
import { P2DialogsService } from '../../core/dialogs/p2-dialogs.service';
import { REQUEST_CONTROLLER } from '../../core/portal-services';
import { P2ResponseBody } from '../../core/request/envelope';
import { P2ErrorService } from '../../core/request/p2-error.service';
import { p2Session } from '../../core/state/storage-keys';
import { P2GenericFormService } from '../form-screen/p2-generic-form.service';
import { ChildRows } from '../child-rows/child-rows';
import { Form } from '../../../form-engine/form/field';
import { FormScope } from '../../../form-engine/form/form-scope';
import { Outcome, readReply } from './replies';
import { childReview, reviewOf } from './review';
import { gatewayBody, openValues, rowModels, saveBody } from '../../../form-engine/form/save-body';
import { SAVE_HABITS } from './save-habits';

/** Sends a complete form: looked through, sent, told. */
@Injectable()
export class FormSave {
  private readonly requests = inject(REQUEST_CONTROLLER);
  private readonly services = inject(P2GenericFormService);
  private readonly dialogs = inject(P2DialogsService);
  private readonly errors = inject(P2ErrorService);
  private readonly habits = inject(SAVE_HABITS);
  private readonly router = inject(Router);
  private readonly destroyRef = inject(DestroyRef);

  /** How the last save that was looked through ended. */
  private saveFlag = 'false';

  /**
   * Undefined means that the user declined or no answer came; a refusal by the server still
   * returns an outcome, with good false.
   */
  async save(scope: FormScope, path: string): Promise<Outcome | undefined> {
    const isReviewed = this.habits.isReviewed(scope.form);
    if (isReviewed && !(await this.isConfirmed(scope))) return undefined;
    const { children, rows } = this.services;
    const reply = await this.send(await saveBody(scope, children, this.services, rows()?.picked()), path);
    if (!reply) return undefined;

    const outcome = readReply(this.habits.reply, reply);
    // A save without review leaves the flag alone: after a good reviewed save, a refused
    // unreviewed one still stores 'true' below.
    if (isReviewed) this.saveFlag = String(outcome.good);
    // The search to which the user goes back shows its old answer unless something was saved.
    p2Session.set('saveFlag', this.saveFlag);
    // Both branches run before the alert is awaited, so the submit button is already off while the
    // success message shows. A good save without review leaves it on, and the form can be sent
    // again.
    if (!outcome.good) this.services.proofs.renew('refused');
    else if (isReviewed) scope.isSubmitOff.set(true);
    await this.tell(outcome);
    if (outcome.good && this.habits.leadsOn) this.goOn(reply, scope, isReviewed);
    return outcome;
  }

  /** With the form's values, unless a row brings its own. */
  async callGateway(scope: FormScope, path: string, payload?: unknown, wrap = false): Promise<void> {
    // Asks for confirmation whatever the habits say about reviewing saves.
    if (!(await this.isConfirmed(scope))) return;
    // Only undefined selects the form's values; a payload of null or an empty object is sent as it
    // is. Here wrap is false unless the caller asks, whereas send() alone defaults to true.
    const reply = await this.send(
      payload === undefined ? await gatewayBody(scope, this.services) : payload,
      path,
      wrap,
    );
    if (!reply) return;
    const outcome = readReply('reviewed gateway call', reply);
    if (outcome.good) scope.isSubmitOff.set(true);
    await this.tell(outcome);
  }

  /** Sends the rows that were ticked, without the form that found them. They stay ticked. */
  async saveRows(rows: ChildRows, path: string): Promise<void> {
    // Read once before the dialog, so that the review and the body are made from the same list.
    const picked = rows.picked();
    if (!(await this.isLookedThrough(rows.child, [], picked))) return;
    const reply = await this.send({ child: await rowModels(picked, this.services) }, path);
    if (reply) await this.tell(readReply('ticked rows', reply));
  }

  /** The user has looked everything through. */
  isConfirmed(scope: FormScope): Promise<boolean> {
    const { children, rows } = this.services;
    // An empty list of ticked rows still counts as a list; the child steps are shown only where
    // there is no list of rows at all.
    return this.isLookedThrough(scope.form, reviewOf(scope), rows()?.picked() ?? children.steps());
  }

  private async isLookedThrough(
    form: Form,
    entries: readonly ReviewEntry[],
    children: readonly { readonly scope: FormScope }[],
  ): Promise<boolean> {
    // The spread comes last, so a key that childReview() returns replaces one of the same name
    // above it.
    const answer = await this.dialogs.conFirmForm(entries, {
      title: form.header,
      okTxt: 'CONFIRM',
      cancelTxt: this.habits.closeText(form),
      titlecaseFlag: false,
      ...childReview(children.map(({ scope }) => scope)),
    });
    return Boolean(answer);
  }

  /** Nothing when no answer came, which is told. */
  async send(body: unknown, path: string, wrap = true): Promise<Raw | undefined> {
    try {
      // The spread turns even a null reply into {}, which is truthy, so the callers' check for a
      // missing reply catches only failures.
      return { ...(await firstValueFrom(this.requests.saveGenericMasterDetails(body, path, wrap))) };
    } catch (failure) {
      await this.tellFailure(failure);
      return undefined;
    }
  }

  private async tellFailure(failure: unknown): Promise<void> {
    // A transport failure whose bytes hold an errDesc is shown as an alert in the server's words.
    // Everything else becomes a toast, with failures of other kinds reduced to text first.
    const isTransport = failure instanceof TransportFailure;
    const refusal = isTransport && failure.bytes ? refusalIn<P2ResponseBody>(failure.bytes) : undefined;
    if (refusal?.errDesc) return this.services.alert('ERROR', refusal.errDesc, false);
    this.services.showToast(this.errors.parseLostSave(isTransport ? failure : text(failure)));
  }

  tell({ good, message }: Outcome): Promise<void> {
    return this.services.alert(good ? 'SUCCESS' : 'ERROR', message, good);
  }

  /** Some saves lead on to another screen. One that was not looked through hands it the entries. */
  private goOn(reply: Raw, scope: FormScope, isReviewed: boolean): void {
    // The address stands in two places, spelled differently: redirecturl at the top of a reviewed
    // reply, redirectUrl inside data otherwise.
    const route = text(isReviewed ? reply['redirecturl'] : record(reply['data'])['redirectUrl']);
    // The alert was awaited before this, so the screen may be gone by now; then the user is not
    // pulled elsewhere.
    if (!route || this.destroyRef.destroyed) return;
    const data = { onloadParamForService: JSON.stringify(openValues(scope)), routeLabel: '' };
    void this.router.navigateByUrl(route, isReviewed ? {} : { state: { data } });
  }
}
