import { isRecord, text } from '../../../core/request/answer';
import { ChildFormSettings } from '../../../form-engine/form/child-form-settings';
import { dateText } from '../../../form-engine/form/form-dates';
import { FormScope } from '../../../form-engine/form/form-scope';
import { FormServices } from '../../../form-engine/form/form-services';
import { FieldValue, KEY_SEPARATOR, isFilled, keysOf } from '../../../form-engine/form/held-value';
import { FieldRules } from '../../../form-engine/rules/field-rules';
import { RuleHooks } from '../../../form-engine/rules/rule-hooks';
import { resets } from '../../../form-engine/rules/reset-field';

/** Stands before the text of a refusal, with one more character. */
const REFUSAL_MARK = 'ERR[0]';
/** Among the ids of fields to be disabled: all others are free. */
const ALL_FREE = ' ';

/** The other records of the form. */
export interface OtherSteps {
  /** What holds for all of them. */
  readonly rules: ChildFormSettings;
  /** In their order, this one included once it has joined them. */
  scopes(): readonly FormScope[];
  keepOnlyFirst(): void;
}

/** What ties a child record to the others, and what its services say beyond the common. */
export class StepRules implements RuleHooks {
  /** Why the rules of a field have emptied others. It is told if the field's service refuses. */
  private readonly reasons = new Map<string, string>();
  /** Of the first record: its values when the last of the others took them over. */
  private readonly handedOn = new Map<string, string>();
  /** None until the record has its own values. */
  private rules?: FieldRules;
  private isWarning = false;

  constructor(
    private readonly scope: FormScope,
    private readonly services: FormServices,
    private readonly others: OtherSteps,
  ) {}

  /** The record has its own values; now it takes over those that all share. */
  join(rules: FieldRules): void {
    this.rules = rules;
    const [first] = this.others.scopes();
    if (!first) return;
    const shared = this.others.rules.common.filter((id) => this.scope.state(id));
    const taken = shared.filter((id) => isFilled(first.value(id)));
    this.scope.apply(taken.map((id) => ({ id, value: first.value(id), readonly: 'Y' })));
    for (const id of taken) rules.getLov(id, 'lists');
  }

  /** This is the first record, and the others agree with it. */
  lead(): void {
    for (const id of this.others.rules.common) this.handedOn.set(id, marked(this.scope.value(id)));
  }

  beforeLookup(id: string): void {
    const [first] = this.others.scopes();
    if (first !== this.scope || !this.others.rules.common.includes(id)) return;
    if (this.handedOn.get(id) !== marked(this.scope.value(id))) this.others.keepOnlyFirst();
  }

  afterLookup(): void {
    if (this.rules && !this.isWarning && this.isTwin()) void this.warn();
  }

  whileTyping(id: string): void {
    this.reasons.delete(id);
  }

  beforeService(id: string): boolean {
    const state = this.scope.state(id)!;
    this.reasons.delete(id);
    for (const { target, reason } of resets(this.scope, state)) {
      this.scope.apply([{ id: target, value: '' }]);
      this.reasons.set(id, reason);
    }
    for (const { target } of state.field.resets) if (!this.scope.value(target)) this.onCleared(target);
    return this.reasons.has(id);
  }

  onCleared(id: string): void {
    const dependents = this.scope.state(id)?.field.dependents ?? [];
    if (!this.others.rules.emptiesDependents || dependents.length < 2) return;
    this.scope.apply(dependents.map((dependent) => ({ id: dependent, value: '' })));
  }

  onAnswer([, more]: readonly unknown[]): void {
    if (isRecord(more)) this.disable(text(more['disableFieldIds']));
  }

  onRefusal(message: string, id: string): Promise<void> | undefined {
    const reason = this.reasons.get(id);
    if (reason) return this.services.alert('ALERT', reason, false);
    if (!message.startsWith(REFUSAL_MARK)) return undefined;
    return this.services.alert('ERROR', message.slice(REFUSAL_MARK.length + 1), false);
  }

  /** Another record has the same in all fields in which they must differ. */
  private isTwin(): boolean {
    const { unique } = this.others.rules;
    const own = unique.map((id) => marked(this.scope.value(id)));
    if (!own.length || !own.every(Boolean)) return false;
    return this.others
      .scopes()
      .some((other) => other !== this.scope && unique.every((id, at) => marked(other.value(id)) === own[at]));
  }

  private async warn(): Promise<void> {
    this.isWarning = true;
    this.services.questions.refuse();
    await this.services.alert('Warning', 'Duplicate Data', false);
    this.isWarning = false;
    this.rules?.empty(this.others.rules.unique);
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

/** By this text values are told apart. Empty for none. */
function marked(value: FieldValue): string {
  if (value === true) return 'true';
  return value instanceof Date ? dateText(value) : keysOf(value).join(KEY_SEPARATOR);
}
