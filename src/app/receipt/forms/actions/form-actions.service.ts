import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { Raw, text } from '../../../core/request/answer';
import { OutsideAddress } from '../../core/navigation/outside-address.service';
import { REQUEST_CONTROLLER } from '../../core/portal-services';
import { p2Session } from '../../core/state/storage-keys';
import { FormSearch } from '../form-screen/search/form-search.service';
import { ParentSearch } from '../form-screen/search/parent-search.service';
import { Field } from '../../../form-engine/form/field';
import { FormDefinition } from '../../../form-engine/form/form-metadata';
import { FormScope } from '../../../form-engine/form/form-scope';
import { isOption } from '../../../form-engine/form/held-value';
import { ButtonAction, onlyReads, readAction } from './button-action';
import { FormFlow } from './form-flow';
import { FormSave } from './form-save.service';
import { openValues } from '../../../form-engine/form/save-body';

/** No form, though the servers name it where they name forms. */
const HOME = '/pavex';

/** Does what the buttons of a form of its own ask for. */
@Injectable()
export class FormActions extends FormFlow {
  private readonly requests = inject(REQUEST_CONTROLLER);
  private readonly saving = inject(FormSave);
  private readonly search = inject(FormSearch);
  private readonly parentSearch = inject(ParentSearch);
  private readonly outside = inject(OutsideAddress);
  private readonly router = inject(Router);

  async submit({ action }: Field, scope: FormScope, asksCode: boolean): Promise<void> {
    const wanted = readAction(action, scope.form, !asksCode);
    if (wanted.kind === 'search') this.search.giveWay(scope, wanted.path);
    if (this.mayRun(wanted, scope)) return this.run(wanted, scope);
    // These two never said why.
    if (wanted.kind !== 'session' && wanted.kind !== 'address') this.tellIncomplete(scope);
  }

  /** With a code in hand the user can always try. */
  isOff({ id }: Field, scope: FormScope, asksCode: boolean): boolean {
    return !asksCode && (scope.isSubmitOff() || scope.state(id)?.readonly() === 'Y');
  }

  override heed(scope: FormScope): void {
    this.search.heed(scope);
  }

  override emptied(): void {
    this.search.forget();
  }

  /** Whether the form's own fields are in order; says so when they aren't. */
  isComplete(scope: FormScope): boolean {
    if (!scope.valid()) this.tellIncomplete(scope);
    return scope.valid();
  }

  /**
   * What a row's button leads on to. Often it is the search that found the row, so that the table shows what has become of
   * it; but a captcha's answer went with that one, and until there is another the rows stay.
   */
  async follow(followUp: string, scope: FormScope): Promise<void> {
    if (!followUp || this.destroyRef.destroyed) return;
    const action = readAction(followUp, scope.form);
    if (onlyReads(action) && !this.services.proofs.areGiven()) return this.tellIncomplete(scope);
    await this.run(action, scope, this.search.lastCriteria());
  }

  /** A link can bring criteria of its own. */
  async run(action: ButtonAction, scope: FormScope, criteria?: Raw): Promise<void> {
    switch (action.kind) {
      case 'save':
        await this.saving.save(scope, action.path);
        break;
      case 'gateway':
        await this.saving.callGateway(scope, action.path);
        break;
      case 'screen':
        // The form that opens adds itself to the trail.
        p2Session.set('Type', 'route');
        await this.router.navigateByUrl(action.route);
        break;
      case 'form': {
        const values = openValues(scope);
        const onloadParam = Object.fromEntries(action.fields.map((id) => [id, values[id]]));
        await this.openForm(action.form, { data: { onloadParam, routeLabel: action.label } });
        break;
      }
      case 'address':
        this.outside.open(action.address);
        break;
      case 'address-in-field':
        this.outside.open(text(scope.value(action.field)));
        break;
      case 'session':
        await this.remember(action.field, action.form, scope);
        break;
      case 'new-record':
        await this.openNewRecord(action.path, action.form, scope);
        break;
      case 'search':
        // The latest search counts, so the next one needn't wait.
        void this.search.run(scope, action.path, criteria);
        break;
      case 'parent-search':
        await this.parentSearch.searchParentChildTable(scope, action.path, criteria);
        break;
      case 'data-table':
        await this.search.fillTable(scope, action.path, criteria);
    }
  }

  private mayRun({ kind }: ButtonAction, scope: FormScope): boolean {
    switch (kind) {
      case 'none':
      case 'screen':
      case 'new-record':
        return true;
      case 'session':
      case 'form':
      case 'address-in-field':
        return scope.valid();
      default: {
        // A parent search saves the rows that were ticked.
        const hasRows = kind !== 'save' || scope.form.type !== 'parent-search' || this.services.rows()?.arePicked();
        return this.isReady(scope) && Boolean(hasRows);
      }
    }
  }

  /** The server keeps the department for which an administrator acts. */
  private async remember(id: string, form: string, scope: FormScope): Promise<void> {
    if (!scope.state(id)) return;
    const value = scope.value(id);
    const adminDeptCode = isOption(value) ? value.key : value;
    try {
      await firstValueFrom(this.requests.injectValuesIntoSession({ adminDeptCode }));
      if (form && form !== HOME && !this.destroyRef.destroyed) await this.openForm(form);
    } catch (failure) {
      this.services.showToast(text(failure));
    }
  }

  private async openNewRecord(path: string, form: string, scope: FormScope): Promise<void> {
    const id = scope.value('id');
    try {
      const reply = await this.whileHere(this.requests.getGenericNewInsertForm<FormDefinition>({ id }, path));
      if (!reply?.data?.fields?.length) return;
      await this.router.navigateByUrl(`/ui/upsert?id=${encodeURIComponent(form)}`, {
        state: { ...reply.data, edit_button_flag: true },
      });
    } catch (failure) {
      this.services.showToast(text(failure));
    }
  }

  private openForm(id: string, state?: Record<string, unknown>) {
    return this.router.navigateByUrl(`/ui?id=${encodeURIComponent(id)}`, { state });
  }
}
