import { Location } from '@angular/common';
import { Injectable, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { from, switchMap } from 'rxjs';
import { Raw, rows } from '../../core/request/answer';
import { P2BreadcrumbService } from '../../receipt/core/state/p2-breadcrumb.service';
import { p2Session } from '../../receipt/core/state/storage-keys';
import { onlyReads, readAction } from '../actions/button-action';
import { FormActions } from '../actions/form-actions.service';
import { FieldType, Form } from '../form/field';
import { FormScope, Patch } from '../form/form-scope';
import { isEmpty, membersOf } from '../form/held-value';
import { sealed } from '../rules/service-request';
import { startValues } from '../rules/start-values';
import { FormHolder } from './form-holder';
import { handedValues, linkedValues, visibleValues } from './handed-values';
import { FORBIDDEN, MOBILE, OpenForm } from './open-form';
import { FormSearch } from './search/form-search.service';

/** Brings the form that the address names, ready to be filled. */
@Injectable()
export class FormOpening extends FormHolder {
  private readonly actions = inject(FormActions);
  private readonly search = inject(FormSearch);
  private readonly trail = inject(P2BreadcrumbService);
  private readonly location = inject(Location);
  private readonly query = inject(ActivatedRoute).snapshot.queryParamMap;
  private readonly formId = this.query.get('id') ?? '';

  open(): void {
    this.fetch(this.formId, (form) => {
      const linked = form.onload ? linkedValues(this.query.get('onloadData')) : undefined;
      const open = this.bring(this.formId, form, (scope) => this.firstValues(this.formId, scope, linked));
      this.markCrumb(form);
      this.search.restore(open.scope);
      this.runOnload(open, linked);
    });
  }

  /** Puts another form in this one's place. What both ask for stays as the user left it. */
  switchTo(formId: string): void {
    this.fetch(formId, (form) => {
      const before = this.form()?.scope;
      this.services.proofs.isCodeSent.set(false);
      this.bring(formId, form, (scope) => [...this.firstValues(formId, scope), ...keptValues(scope, before)]);
    });
  }

  private bring(id: string, form: Form, valuesOf: (scope: FormScope) => Patch[]): OpenForm {
    const open = this.prepare(id, form, valuesOf);
    open.rules.checkValidation();
    open.rules.callLovAuto({ keepsValues: true });
    this.show(open);
    return open;
  }

  private firstValues(formId: string, scope: FormScope, linked: Raw = {}): Patch[] {
    const { members, values } = handedValues(this.location.getState());
    const handed = { ...visibleValues(linked, scope), ...values };
    const context = { formId, user: this.services.userRecord(), handed, criteria: this.lastCriteria() };
    return [...membersOf(members).map(([id, value]) => ({ id, value })), ...startValues(scope, context)];
  }

  /** Of the search to which the user comes back without having saved what it found. */
  private lastCriteria(): Raw | undefined {
    if (p2Session.get('prevUrl') !== this.formId) p2Session.remove('searchCriObject', 'searchResObj');
    return p2Session.get('saveFlag') === 'false' ? (p2Session.get('searchCriObject') as Raw | undefined) : undefined;
  }

  /** A form that a button opened gets its own crumb; others have that of the entry that led to them. */
  private markCrumb({ header }: Form): void {
    if (p2Session.has('Type') && header) {
      this.trail.pushBreadcrumbEntry({ url: `ui?id=${this.formId}`, label: header, isActive: true });
    }
    this.trail.markCurrent(header === FORBIDDEN ? '' : header);
    p2Session.remove('Type');
  }

  private runOnload(open: OpenForm, linked: Raw | undefined): void {
    const { form } = open.scope;
    if (form.type === 'parent') {
      if (form.onload && !linked) this.fillFrom(form.onload, open);
      return;
    }
    const action = readAction(form.onload, form);
    // What a link brings must not be saved, paid or remembered without a press.
    if (!linked || onlyReads(action)) void this.actions.run(action, open.scope, linked);
  }

  private fillFrom(service: string, { scope, rules }: OpenForm): void {
    from(sealed(scope.record.toModel(), scope, this.services))
      .pipe(
        switchMap((model) => this.requests.upsertGenericUi(`api/json/${service}`, model)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        next: ({ data }) => {
          const [first = {}] = rows(data);
          const others = membersOf(first).filter(([id]) => !scope.state(id));
          scope.apply(others.map(([id, value]) => ({ id, value })));
          rules.fill(first);
        },
        error: (message: string) => this.services.showToast(message),
      });
  }
}

/** Not the user's entries, or nothing without what stands on the screen. */
const OWN: ReadonlySet<FieldType> = new Set<FieldType>(['hidden', 'session', 'file']);

/** What the user has entered in the form before, as far as this one asks for it, too. */
function keptValues(scope: FormScope, before: FormScope | undefined): Patch[] {
  const asked = scope.fields.map(({ field }) => field).filter(({ type }) => !OWN.has(type));
  // Entries of codes bring the field for the number along.
  const asksMobile = asked.some(({ type }) => type === 'otp' || type === 'temp_pswd');
  return [...asked.map(({ id }) => id), ...(asksMobile ? [MOBILE] : [])]
    .map((id) => ({ id, value: before?.value(id) }))
    .filter(({ value }) => !isEmpty(value));
}
