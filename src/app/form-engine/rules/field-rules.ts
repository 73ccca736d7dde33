import { Raw } from '../../core/request/answer';
import { FieldState } from '../form/field-state';
import { FormScope, Patch } from '../form/form-scope';
import { FormServices } from '../form/form-services';
import { isEmpty, isFilled, isSame } from '../form/held-value';
import { AppliedRules, dateLimits } from './date-limits';
import { DependentLists } from './dependent-lists';
import { dependentsOf } from './dependents';
import { FollowingRules } from './following-rules';
import { locks } from './locks';
import { describeValue } from './option-description';
import { RuleHooks, Standing } from './rule-hooks';
import { ServedValues } from './served-values';
import { initiallyHidden, showHide } from './show-hide';
import { ValueOrigins } from './value-origins';

/** After so long the values that a rule compares have settled. */
const SETTLING = 500;

/** Lets the fields of one scope follow one another: lists, locks, dates, hidden parts, and what services know. */
export class FieldRules implements FollowingRules {
  private readonly appliedDates: AppliedRules = new Map();
  private readonly origins: ValueOrigins;
  private readonly lists: DependentLists;
  private readonly served: ServedValues;
  private readonly late = new Map<string, ReturnType<typeof setTimeout>>();

  constructor(
    private readonly scope: FormScope,
    private readonly services: FormServices,
    private readonly hooks: RuleHooks = {},
  ) {
    this.origins = new ValueOrigins(scope);
    this.lists = new DependentLists(scope, services, hooks, this);
    this.served = new ServedValues(scope, services, hooks, this.origins, this);
  }

  /** Nobody is there any more to hear the answers. */
  stop(): void {
    this.lists.stop();
    this.served.stop();
    for (const timer of this.late.values()) clearTimeout(timer);
  }

  /** Hides what only a rule shows. */
  checkValidation(): void {
    this.scope.apply(initiallyHidden(this.scope));
  }

  /** Loads the lists that follow the values with which the form opens, and applies every rule that counts by then. */
  callLovAuto(standing: Standing = 'nothing'): void {
    this.origins.open(standing, this.services.userRecord());
    if (standing === 'all') this.served.openStored();
    const { rulesFromStart } = this.scope.profile;
    for (const state of this.scope.fields) {
      const { id, dependents } = state.field;
      if (!dependents.length || !this.isFilled(state) || this.scope.value(id) === 0) continue;
      if (rulesFromStart) this.getLov(id, standing);
      else for (const list of dependents) this.loadList(list, standing);
    }
    if (rulesFromStart) this.applyAll(standing);
  }

  /** The user chose in a list, a calendar or a group, or switched something. */
  chosen(id: string): void {
    this.served.enter(id);
    const type = this.scope.state(id)?.field.type;
    if (type === 'date' || type === 'radio' || type === 'toggle') this.parseValidation(id);
    if (type !== 'radio' && type !== 'toggle') this.getLov(id);
    this.served.liftRefusal();
  }

  /** The user typed. */
  changed(id: string): void {
    this.served.enter(id);
    this.served.liftRefusal();
    const type = this.scope.state(id)?.field.type;
    if (!type || !this.scope.profile.asksOnChange.includes(type)) return;
    this.hooks.whileTyping?.(id);
    if (this.scope.profile.asksOnlyWhenValid && this.scope.problemsOf(id).length) this.served.leave(id);
    else this.served.ask(id);
  }

  /** The user left a field that is typed into. */
  left(id: string): void {
    const type = this.scope.state(id)?.field.type;
    if (!type) return;
    const { asksOnChange, looksUpOnLeaving } = this.scope.profile;
    // Whoever refuses now is to say why the others went.
    if (asksOnChange.includes(type) && this.follow(() => this.hooks.beforeService?.(id))) this.served.ask(id);
    if (looksUpOnLeaving.includes(type)) this.getLov(id);
  }

  /** Typed text that was never chosen is no value. */
  resetValue(id: string): void {
    if (typeof this.scope.value(id) === 'string') this.scope.apply([{ id, value: '' }]);
  }

  /** The user emptied a list. */
  clearAutoFill(id: string): void {
    this.served.enter(id);
    const { clearing } = this.scope.profile;
    const awaited = this.scope.awaited();
    this.scope.apply([{ id, value: '', description: '' }]);
    this.follow(() => this.hooks.onCleared?.(id));
    if (clearing === 'lookup') return this.getLov(id);
    if (clearing === 'dependents') {
      const dependents = this.scope.state(id)?.field.dependents ?? [];
      // Its answer could still choose an only option.
      for (const list of dependents) if (awaited.has(list)) this.lists.drop(list, 'nothing');
      this.empty(dependents);
    }
    this.served.leave(id);
    this.parseValidation(id);
    this.served.liftRefusal();
  }

  /** After a change: the field's rules, its service and the lists that follow it. */
  getLov(id: string, standing: Standing = 'nothing'): void {
    const state = this.scope.state(id);
    if (!state) return;
    const { field } = state;
    const { profile } = this.scope;
    this.hooks.beforeLookup?.(id);
    if (standing === 'nothing') this.empty(profile.emptiedBy[id] ?? []);
    if (!profile.rulesAwaitService || !field.onChange) this.parseValidation(id, standing);
    this.parseOptionDesc(id);
    const { lookupSkipsService } = profile;
    if (field.onChange && lookupSkipsService !== 'all' && !lookupSkipsService.includes(field.type)) {
      this.onChangeSetData(id, standing);
    }
    const value = this.scope.value(id);
    if (value === '' || value === null ? !profile.loadsWithoutValue : false) return;
    for (const dependent of field.dependents) this.loadList(dependent, standing);
    this.hooks.afterLookup?.(id);
  }

  parseOptionDesc(id: string): void {
    const state = this.scope.state(id);
    if (!state || !this.scope.profile.describesOptions) return;
    this.scope.apply([{ id, ...describeValue(state, this.scope.value(id)) }]);
  }

  /** Applies the rules that the field carries. */
  parseValidation(id: string, standing: Standing = 'nothing'): void {
    const state = this.scope.state(id);
    if (state) this.applyRulesOf([state], standing);
  }

  private applyRulesOf(states: readonly FieldState[], standing: Standing): void {
    // Of several rules for one field the last decides.
    const decided = new Map(states.flatMap((state) => showHide(this.scope, state)).map((patch) => [patch.id, patch]));
    const hidden = [...decided.keys()].filter((id) => this.scope.state(id)?.shown() === false);
    this.applyRules([...decided.values()], standing);
    const { locksWithRules, buttonsFollowLate } = this.scope.profile;
    for (const state of states) {
      if (buttonsFollowLate && state.field.showHide.length) this.decideLate(state);
      this.parseDateValidation(state, standing);
      if (locksWithRules) this.parseValidationReadonlyFields(state.field.id);
    }
    for (const id of hidden) this.bringBack(this.scope.state(id)!, standing);
    this.served.check(standing);
  }

  /** What nobody could enter again comes back with its field, unless a list that it was chosen from is another. */
  private bringBack(state: FieldState, standing: Standing): void {
    const { id } = state.field;
    const [value, left] = [this.origins.opened(id), this.scope.value(id)];
    if (!state.shown() || isEmpty(value) || isFilled(left) || isSame(left, value) || this.scope.isEnterable(state))
      return;
    const leaders = this.scope.fields.filter(({ field }) => field.dependents.includes(id));
    if (!leaders.every(({ field }) => this.origins.isAsOpened(field.id))) return;
    this.scope.apply([{ id, value }]);
    this.loadList(id, 'lists');
    this.getLov(id, 'lists');
    this.served.ask(id, standing);
  }

  private decideLate(state: FieldState): void {
    const { id } = state.field;
    clearTimeout(this.late.get(id));
    this.late.set(
      id,
      setTimeout(() => this.scope.apply(showHide(this.scope, state, 'late')), SETTLING),
    );
  }

  parseDateValidation(state: FieldState, standing: Standing = 'nothing'): void {
    this.applyRules(dateLimits(this.scope, state, this.appliedDates), standing);
  }

  /** While a form opens, rules still say what is shown and when a date may be, but change no values that stand. */
  private applyRules(patches: readonly Patch[], standing: Standing): void {
    if (!patches.length) return;
    this.follow(() => {
      for (const patch of patches) {
        const left = { ...patch };
        if (standing === 'all' && !isEmpty(this.scope.value(patch.id))) {
          delete left.value;
          delete left.description;
        }
        this.scope.apply([left]);
      }
    }, standing);
  }

  empty(ids: readonly string[]): void {
    this.follow(() => this.scope.apply(ids.map((id) => ({ id, value: '', description: '' }))));
  }

  /** Makes a change that is not the user's own. Each field that it empties takes along what had followed from it. */
  follow<Result>(change: () => Result, standing: Standing = 'nothing'): Result {
    if (standing === 'all') return change();
    const filled = this.scope.fields.filter((state) => this.isFilled(state));
    const result = change();
    for (const state of filled) if (!this.isFilled(state)) this.emptied(state, standing);
    this.served.check(standing);
    return result;
  }

  private isFilled({ field: { id } }: FieldState): boolean {
    return isFilled(this.scope.value(id));
  }

  private emptied({ field: { id, dependents } }: FieldState, standing: Standing): void {
    // In a circle the list is where the change came from.
    for (const list of dependents) {
      if (!dependentsOf(this.scope, [list]).has(id)) this.lists.drop(list, standing, this.served.areRefused);
    }
    this.parseValidation(id, standing);
  }

  parseValidationReadonlyFields(id: string): void {
    const state = this.scope.state(id);
    if (state) this.scope.apply(locks(this.scope, state));
  }

  lockAll(standing: Standing = 'nothing'): void {
    for (const state of this.scope.fields) this.applyRules(locks(this.scope, state), standing);
  }

  applyAll(standing: Standing = 'nothing'): void {
    this.applyRulesOf(this.scope.fields, standing);
  }

  /** Applies all rules that these fields carry, also those that elsewhere run for all fields at once. */
  applyOwn(ids: readonly string[], standing: Standing): void {
    const states = ids.flatMap((id) => this.scope.state(id) ?? []);
    this.applyRulesOf(states, standing);
    for (const state of states) this.applyRules(locks(this.scope, state), standing);
  }

  /** Asks the field's service what follows from the values. */
  onChangeSetData(id: string, standing: Standing = 'nothing'): void {
    if (!this.scope.state(id)) return;
    this.follow(() => this.hooks.beforeService?.(id), standing);
    this.served.ask(id, standing);
  }

  loadList(id: string, standing: Standing): void {
    this.lists.load(id, standing);
  }

  /** The user has emptied the form: what services say belongs to values that are gone, and so do the lists of those. */
  startAgain(emptied: readonly string[] = []): void {
    for (const id of emptied) this.lists.forget(id);
    this.origins.forget(emptied);
    this.served.startAgain();
  }

  /** For a service that is asked now: takes over what it knows, however late that comes. */
  fillingLater(): (values: Raw) => void {
    return this.served.fillingLater();
  }

  /** Another try for a list that could not be had. */
  loadAgain(id: string): void {
    this.lists.loadAgain(id);
  }
}
