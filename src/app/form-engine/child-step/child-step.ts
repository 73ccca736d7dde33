import { Signal, computed } from '@angular/core';
import { isRecord, text } from '../../core/request/answer';
import { p2Session } from '../../receipt/core/state/storage-keys';
import { ChildFormSettings } from '../form/child-form-settings';
import { Form, isList } from '../form/field';
import { CHILD_STEP } from '../form/form-profile';
import { FormScope } from '../form/form-scope';
import { FormServices } from '../form/form-services';
import { isOption } from '../form/held-value';
import { FieldRules, RuleHooks } from '../rules/field-rules';
import { startValues, valuesBeside } from '../rules/start-values';
import { TitleEntry, titleOf } from './panel-title';

/** Stands before the text of a refusal, with one more character. */
const REFUSAL_MARK = 'ERR[0]';
/** Among the ids of fields to be disabled: all others are free. */
const ALL_FREE = ' ';

/** One child record of a form, in its panel. */
export class ChildStep {
  readonly scope: FormScope;
  readonly rules: FieldRules;
  readonly title: Signal<readonly TitleEntry[]>;

  constructor(
    form: Form,
    readonly settings: ChildFormSettings,
    private readonly services: FormServices,
  ) {
    this.scope = new FormScope(form, CHILD_STEP);
    this.rules = new FieldRules(this.scope, services, this.hooks());
    this.title = computed(() => titleOf(settings.titleFields, this.scope));
    this.prepare();
  }

  /** No further record may follow this one. */
  isLast(): boolean {
    const { lastWhen } = this.settings;
    if (!lastWhen) return false;
    const value = this.scope.value(lastWhen.id);
    const field = this.scope.state(lastWhen.id)?.field;
    // Keys are texts here, whatever the server sends.
    if (field && isList(field)) return (isOption(value) ? value.key : value) === text(lastWhen.value);
    return value === lastWhen.value;
  }

  private prepare(): void {
    const signOn = p2Session.get('userSessionData');
    this.scope.apply(startValues(this.scope, { user: this.services.userRecord(), signOn }));
    this.scope.apply(valuesBeside(this.scope, signOn));
    this.rules.checkValidation();
    this.rules.callLovAuto();
  }

  private hooks(): RuleHooks {
    return {
      onAnswer: ([, more]) => {
        if (isRecord(more)) this.disable(text(more['disableFieldIds']));
      },
      onRefusal: (message) =>
        message.startsWith(REFUSAL_MARK)
          ? this.services.alert('ERROR', message.slice(REFUSAL_MARK.length + 1), false)
          : undefined,
    };
  }

  /** The last entry that means a field decides. Blanks count. */
  private disable(ids: string): void {
    const entries = ids.split(',').reverse();
    for (const { field } of this.scope.fields) {
      const last = entries.find((entry) => entry === field.id || entry === ALL_FREE);
      if (last !== undefined) this.scope.apply([{ id: field.id, disabled: last === field.id }]);
    }
  }
}
