import { DestroyRef, Directive, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Subscription } from 'rxjs';
import { REQUEST_CONTROLLER } from '../../receipt/core/portal-services';
import { Form } from '../form/field';
import { FORM_PROFILE } from '../form/form-profile';
import { FormScope, Patch } from '../form/form-scope';
import { readForm } from '../form/read-form';
import { FieldRules } from '../rules/field-rules';
import { OpenForm } from './open-form';
import { P2GenericFormService } from './p2-generic-form.service';
import { tellPopup } from './popup';

/** Holds the form that is on the screen, and brings others in its place. Each kind of screen opens its own way. */
@Directive()
export abstract class FormHolder {
  protected readonly requests = inject(REQUEST_CONTROLLER);
  protected readonly services = inject(P2GenericFormService);
  protected readonly destroyRef = inject(DestroyRef);
  private readonly profile = inject(FORM_PROFILE);

  private readonly current = signal<OpenForm | undefined>(undefined);
  /** None until the servers have described it. */
  readonly form = this.current.asReadonly();
  readonly hasFailed = signal(false);

  private loading?: Subscription;

  constructor() {
    this.destroyRef.onDestroy(() => this.current()?.rules.stop());
  }

  /** Opens what the screen was called for, or tries again. */
  abstract open(): void;

  /** Puts another form in this one's place. */
  abstract switchTo(formId: string): void;

  /** Asks for a form's description. Of several questions the latest counts; without an answer nothing changes. */
  protected fetch(formId: string, take: (form: Form) => void): void {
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

  /** A form at work, not on the screen yet. */
  protected prepare(id: string, form: Form, valuesOf: (scope: FormScope) => Patch[]): OpenForm {
    const scope = new FormScope(form, this.profile);
    const rules = new FieldRules(scope, this.services, { onAnswer: (data) => tellPopup(data, this.services) });
    scope.apply(valuesOf(scope));
    return { id, scope, rules };
  }

  protected show(open: OpenForm): void {
    this.services.children.load(open.scope);
    this.current()?.rules.stop();
    this.current.set(open);
  }
}
