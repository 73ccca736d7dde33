/*
 * Empties the open form when asked to, or only renews its proofs and rules if nothing stands in
 * it. A locked form is left alone, and a profile may want the user asked first. Values go before
 * the options that hung on them; then the marks of an earlier attempt to send are taken back, and
 * rules, child records and proofs begin anew. Validation and the automatic lists come last, so
 * that they work on the emptied form.
 */
import { Injectable, inject } from '@angular/core';
import { P2DialogsService } from '../../core/dialogs/p2-dialogs.service';
import { FormFlow } from '../actions/form-flow';
import { CHECKED, TYPED, isList } from '../../../form-engine/form/field';
import { FormScope, MOBILE } from '../../../form-engine/form/form-scope';
import { OpenForm } from './open-form';
import { P2GenericFormService } from './p2-generic-form.service';

@Injectable()
export class FormReset {
  private readonly dialogs = inject(P2DialogsService);
  private readonly services = inject(P2GenericFormService);
  private readonly flow = inject(FormFlow);

  async ask({ scope, rules }: OpenForm): Promise<void> {
    const question = scope.profile.resetQuestion;
    if (scope.isLocked()) return;
    // Child records count as well: if one step has an entry, the form isn't treated as empty, even
    // if its own fields are.
    const scopes = [scope, ...this.services.children.steps().map((step) => step.scope)];
    if (scopes.every(isEmptied)) {
      this.services.proofs.renew('reset');
      // A refusal may have emptied the form, and still hold it back.
      return rules.startAgain();
    }
    // Nothing has been changed up to here, so whoever cancels finds the form as it was.
    if (question && !(await this.dialogs.confirm('Alert', question, 'Ok', 'Cancel'))) return;

    // Switches and lists of several choices stay as they are, and so does what nobody could fill in again.
    const emptied = scope
      .shownFields()
      .filter(({ field }) => CHECKED.has(field.type) && !(scope.profile.resetKeepsMobile && field.id === MOBILE))
      .filter((state) => !scope.isClosed(state) && !(TYPED.has(state.field.type) && state.readonly() === 'Y'))
      .filter(({ field }) => !scope.isFormsOwn(field));
    scope.apply(emptied.map(({ field: { id } }) => ({ id, value: '', description: '' })));
    // They were those of values that are gone.
    const outdated = emptied.filter(({ field }) => isList(field) && field.list);
    scope.apply(outdated.map(({ field: { id } }) => ({ id, options: [], noOptions: '', isLost: false })));
    for (const { field } of emptied) scope.record.control(field.id).markAsUntouched();
    scope.isSubmitTried.set(false);
    rules.startAgain(emptied.map(({ field }) => field.id));
    this.services.children.load(scope);
    this.services.proofs.renew('reset');
    // Only if the number itself was emptied. A profile with resetKeepsMobile leaves it out of the
    // emptied fields, and this renewal with it.
    if (emptied.some(({ field }) => field.id === MOBILE)) this.services.proofs.renew('renumbered');
    this.flow.emptied();
    rules.checkValidation();
    rules.callLovAuto('lists');
    if (scope.profile.locksFromStart) rules.lockAll();
  }
}

/**
 * Only an empty text and null count as empty, so 0 or false makes a form count as filled.
 */
function isEmptied({ record }: FormScope): boolean {
  return Object.values(record.toModel()).every((value) => value === '' || value === null);
}
