import { Signal, computed } from '@angular/core';
import { p2Session } from '../../core/state/storage-keys';
import { ChildFormSettings } from '../../../form-engine/form/child-form-settings';
import { FormScope } from '../../../form-engine/form/form-scope';
import { FormServices } from '../../../form-engine/form/form-services';
import { isOption } from '../../../form-engine/form/held-value';
import { FieldRules } from '../../../form-engine/rules/field-rules';
import { startValues, valuesBeside } from '../../../form-engine/rules/start-values';
import { TitleEntry, titleOf } from './panel-title';
import { OtherSteps, StepRules } from './step-rules';

/** One child record of a form, in its panel. */
export class ChildStep {
  readonly rules: FieldRules;
  readonly title: Signal<readonly TitleEntry[]>;
  private readonly own: StepRules;

  constructor(
    readonly scope: FormScope,
    /** Its panel's, in whatever form the record stands by now. */
    readonly settings: Signal<ChildFormSettings>,
    private readonly services: FormServices,
    others: OtherSteps,
  ) {
    this.own = new StepRules(scope, services, others);
    this.rules = new FieldRules(scope, services, this.own);
    this.title = computed(() => (settings().titlesValues ? titleOf(others.rules.titleFields, scope) : []));
    this.prepare();
    this.own.join(this.rules);
  }

  /** The others follow this one from now on. */
  lead(): void {
    this.own.lead();
  }

  /** No further record may follow this one. */
  isLast(): boolean {
    const { lastWhen } = this.settings();
    if (!lastWhen) return false;
    const value = this.scope.value(lastWhen.id) ?? '';
    // A typed 0 may be a number or a text, whatever the server sends.
    return String(isOption(value) ? value.key : value) === String(lastWhen.value);
  }

  private prepare(): void {
    const signOn = p2Session.get('userSessionData');
    this.scope.apply(startValues(this.scope, { user: this.services.userRecord(), signOn }));
    this.scope.apply(valuesBeside(this.scope, signOn));
    this.rules.checkValidation();
    this.rules.callLovAuto();
  }
}
