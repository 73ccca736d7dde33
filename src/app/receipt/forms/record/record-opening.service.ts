import { Location } from '@angular/common';
import { Injectable, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Raw, isRecord, rows } from '../../../core/request/answer';
import { P2DialogsService } from '../../core/dialogs/p2-dialogs.service';
import { P2ResponseBody } from '../../core/request/envelope';
import { P2BreadcrumbService } from '../../core/state/p2-breadcrumb.service';
import { FormHolder, formIn } from '../form-screen/form-holder';
import { inherited, keptValues } from '../form-screen/kept-values';
import { Form } from '../../../form-engine/form/field';
import { Editing, FormScope } from '../../../form-engine/form/form-scope';
import { keyedValues } from '../../../form-engine/form/save-body';
import { startValues } from '../../../form-engine/rules/start-values';
import { RecordSave } from './record-save.service';
import { RequestedRecord, requestedRecord } from './requested-record';

/** Brings the record that the screen before asked for, or the form for a new one. */
@Injectable()
export class RecordOpening extends FormHolder {
  private readonly saving = inject(RecordSave);
  private readonly dialogs = inject(P2DialogsService);
  private readonly trail = inject(P2BreadcrumbService);
  private readonly location = inject(Location);
  private readonly formId = inject(ActivatedRoute).snapshot.queryParamMap.get('id') ?? '';

  open(): void {
    const requested = requestedRecord(this.location.getState());
    switch (requested.kind) {
      case 'new':
        this.openNew(requested.form);
        break;
      case 'stored':
        this.openStored(requested);
        break;
      case 'nothing':
        if (this.formId && this.profile.opensByAddress) this.fetch(this.formId, (form) => this.openNew(form));
        else void this.dialogs.errorDialog();
    }
  }

  /** What was entered stays, and is sent along where the new form has no field for it. */
  protected replace(formId: string, form: Form, key: string): void {
    const before = this.form()!.scope;
    const { scope, rules } = this.bring(formId, form, {
      valuesOf: (scope) => [
        ...inherited(scope, before),
        ...this.startValues(formId, scope, keyedValues(before)),
        ...choicesOf(key, scope),
        ...keptValues(scope, before),
      ],
      standing: 'all',
      profile: { ...before.profile, order: 'seq' },
    });
    rules.lockAll('all');
    scope.editing.set(before.editing());
  }

  private openNew(form: Form): void {
    const open = this.bring(this.formId, form, {
      valuesOf: (scope) => this.startValues(this.formId, scope, presetChoices(form)),
      profile: { ...this.profile, keepsStoredValue: false, startsSwitchesOff: false },
    });
    if (!form.onload) return;
    open.scope.editing.set('closed');
    this.fillFrom(`api/json/${form.onload}`, open);
  }

  private openStored({ form: id, service, payload }: Extract<RequestedRecord, { kind: 'stored' }>): void {
    this.ask(this.requests.upsertGenericUi(`api/ui/p/${id}`, { id }), formIn, (form) => {
      const question = this.requests.upsertGenericUi(`api/json/${service}`, payload);
      this.ask(
        question,
        (reply) => recordIn(reply, form),
        ({ stored }) => this.showStored(form, stored),
      );
    });
  }

  private showStored(form: Form, stored: Raw | undefined): void {
    const { scope, rules } = this.bring(this.formId, form, {
      valuesOf: (scope) => this.startValues(this.formId, scope, stored),
      standing: 'all',
    });
    rules.lockAll('all');
    for (const { id } of form.fields) this.services.filesOf(id).areStored.set(true);
    scope.editing.set(editingOf(form));
    this.saving.noteStored(scope);
    // The record itself has no crumb: it belongs to the screen that led to it.
    this.trail.markCurrent(this.trail.breadcrumbItems().at(-1)?.label);
  }

  private startValues(formId: string, scope: FormScope, stored: Raw | undefined) {
    return startValues(scope, { formId, user: this.services.userRecord(), stored });
  }
}

/** With which a new record begins. */
function presetChoices({ fields }: Form): Raw {
  return Object.fromEntries(fields.filter(({ type }) => type === 'select').map(({ id, key }) => [id, key]));
}

function editingOf({ definition, type }: Form): Editing {
  return definition.edit_button_flag === true || type === 'parent' ? 'open' : 'closed';
}

/**
 * The record in its service's answer, or none: then the form's own values are the record's. An answer that would leave the
 * form empty is no record, since saving it would overwrite the stored one.
 */
function recordIn({ status, data }: P2ResponseBody, { fields }: Form): { stored: Raw | undefined } | undefined {
  const stored = isRecord(data) ? data : rows(data)[0];
  const holdsAny = fields.some(({ id, val }) => ((stored ? stored[id] : data ? '' : val) ?? '') !== '');
  return status !== 'F' && holdsAny ? { stored } : undefined;
}

/** The choice that led to the form shows in it, too. */
function choicesOf(key: string, { fields }: FormScope) {
  return fields.flatMap(({ field }) =>
    field.type === 'radio' && field.onClick && field.choices.some((choice) => choice.key === key)
      ? [{ id: field.id, value: key }]
      : [],
  );
}
