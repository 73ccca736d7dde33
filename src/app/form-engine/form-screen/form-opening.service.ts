import { Location } from '@angular/common';
import { DestroyRef, Injectable, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { Subscription, from, switchMap } from 'rxjs';
import { Raw, rows } from '../../core/request/answer';
import { REQUEST_CONTROLLER } from '../../receipt/core/portal-services';
import { P2BreadcrumbService } from '../../receipt/core/state/p2-breadcrumb.service';
import { p2Session } from '../../receipt/core/state/storage-keys';
import { onlyReads, readAction } from '../actions/button-action';
import { FormActions } from '../actions/form-actions.service';
import { FieldType, Form } from '../form/field';
import { FORM_PROFILE } from '../form/form-profile';
import { FormScope, Patch } from '../form/form-scope';
import { isEmpty, membersOf } from '../form/held-value';
import { readForm } from '../form/read-form';
import { FieldRules } from '../rules/field-rules';
import { sealed } from '../rules/service-request';
import { startValues } from '../rules/start-values';
import { handedValues, linkedValues, visibleValues } from './handed-values';
import { FORBIDDEN, MOBILE, OpenForm } from './open-form';
import { P2GenericFormService } from './p2-generic-form.service';
import { tellPopup } from './popup';
import { FormSearch } from './search/form-search.service';

/** Brings the form that the address names, ready to be filled. */
@Injectable()
export class FormOpening {
  private readonly requests = inject(REQUEST_CONTROLLER);
  private readonly services = inject(P2GenericFormService);
  private readonly actions = inject(FormActions);
  private readonly search = inject(FormSearch);
  private readonly trail = inject(P2BreadcrumbService);
  private readonly location = inject(Location);
  private readonly profile = inject(FORM_PROFILE);
  private readonly destroyRef = inject(DestroyRef);
  private readonly query = inject(ActivatedRoute).snapshot.queryParamMap;
  private readonly formId = this.query.get('id') ?? '';

  private readonly current = signal<OpenForm | undefined>(undefined);
  /** None until the servers have described it. */
  readonly form = this.current.asReadonly();
  readonly hasFailed = signal(false);

  private loading?: Subscription;

  constructor() {
    this.destroyRef.onDestroy(() => this.current()?.rules.stop());
  }

  open(): void {
    this.fetch(this.formId, (form) => {
      const linked = form.onload ? linkedValues(this.query.get('onloadData')) : undefined;
      const open = this.show(this.formId, form, (scope) => this.firstValues(this.formId, scope, linked));
      this.markCrumb(form);
      this.search.restore(open.scope);
      this.runOnload(open, linked);
    });
  }

  /** Puts another form in this one's place. What both ask for stays as the user left it. */
  switchTo(formId: string): void {
    this.fetch(formId, (form) => {
      const before = this.current()?.scope;
      this.services.proofs.isCodeSent.set(false);
      this.show(formId, form, (scope) => [...this.firstValues(formId, scope), ...keptValues(scope, before)]);
    });
  }

  private fetch(formId: string, take: (form: Form) => void): void {
    this.hasFailed.set(false);
    this.loading?.unsubscribe();
    this.loading = this.requests
      .getMasterScreenSearchFields(formId)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: ({ status, data, errDesc = '' }) => {
          const form = readForm(data);
          const isThere = status === 'S' && form.fields.length > 0;
          this.hasFailed.set(!isThere);
          if (isThere) take(form);
          else if (status !== 'S') void this.services.alert('ERROR', errDesc, false);
        },
        error: (message: string) => {
          this.hasFailed.set(true);
          this.services.showToast(message);
        },
      });
  }

  private show(id: string, form: Form, valuesOf: (scope: FormScope) => Patch[]): OpenForm {
    const scope = new FormScope(form, this.profile);
    const rules = new FieldRules(scope, this.services, { onAnswer: (data) => tellPopup(data, this.services) });
    scope.apply(valuesOf(scope));
    rules.checkValidation();
    rules.callLovAuto({ keepsValues: true });
    this.services.children.load(scope);
    this.current()?.rules.stop();
    const open = { id, scope, rules };
    this.current.set(open);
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
