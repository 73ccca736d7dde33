import { isList } from '../form/field';
import { FieldState } from '../form/field-state';
import { FormScope } from '../form/form-scope';
import { FormServices } from '../form/form-services';
import { isEmpty, isFilled, isSame } from '../form/held-value';
import { dependentsOf } from './dependents';
import { FieldQuestions } from './field-questions';
import { FollowingRules } from './following-rules';
import { KeptValue, listAnswered } from './list-answer';
import { RuleHooks, Standing } from './rule-hooks';

const NOT_LOADED = { options: [], value: '', description: '', noOptions: '', isLost: false };

/** The lists of one scope that follow other values. */
export class DependentLists {
  private readonly questions: FieldQuestions;
  /** What stood when each was asked for last. */
  private readonly standings = new Map<string, Standing>();

  constructor(
    private readonly scope: FormScope,
    private readonly services: FormServices,
    private readonly hooks: RuleHooks,
    private readonly rules: FollowingRules,
  ) {
    this.questions = new FieldQuestions(scope, services);
  }

  /** Nobody is there any more to hear the answers. */
  stop(): void {
    this.questions.dropAll();
  }

  load(id: string, standing: Standing): void {
    const state = this.scope.state(id);
    if (!state || !isList(state.field) || !state.field.list) return;
    const { profile } = this.scope;
    if (!state.shown() && !profile.loadsHiddenLists) return;
    // It keeps what it has.
    if (!this.services.questions.mayAsk) return;

    const stands = standing !== 'nothing';
    const keeps = stands || profile.keepsStoredValue;
    if (!keeps) this.rules.follow(() => this.scope.apply([{ id, ...NOT_LOADED }]));
    this.standings.set(id, standing);
    const question = this.questions.ask(id, this.services.loadLov(state.field.list, this.scope), (answer) => {
      // The user may have emptied it in the meantime.
      const kept: KeptValue | undefined = keeps ? { value: this.scope.value(id), stands } : undefined;
      this.rules.follow(() => this.scope.apply([listAnswered(this.scope, state, answer, kept)]), standing);
      if (answer.isLost && standing !== 'all') this.lose(state, standing);
      const isSettled = stands && !isEmpty(kept?.value);
      // A default brings what follows from it as any choice does, unless that would go round for ever.
      const isNew = !stands && this.isFilled(state) && !isSame(kept?.value, this.scope.value(id));
      const leads = answer.results.length === 1 || (isNew && !dependentsOf(this.scope, [id]).has(id));
      if (leads && !isSettled) this.rules.getLov(id, standing);
      else this.rules.parseOptionDesc(id);
      this.hooks.afterLookup?.(id);
    });
    // One that comes late changes nothing that stands. After an entry it may choose what goes with it.
    if (standing !== 'all') this.services.questions.track(question);
  }

  /** It might have chosen a value by itself. */
  private lose(state: FieldState, standing: Standing): void {
    const { id } = state.field;
    const isMissed = () => state.shown() && isEmpty(this.scope.value(id));
    if (!isMissed()) return;
    this.questions.lose(id, () => {
      if (isMissed()) this.load(id, standing);
    });
  }

  /** Another try for a list that could not be had. It counts as the first would have, but empties nothing. */
  loadAgain(id: string): void {
    const standing = this.standings.get(id) ?? 'lists';
    this.load(id, standing === 'nothing' && !isEmpty(this.scope.value(id)) ? 'lists' : standing);
  }

  /** What it follows is gone. One that follows another value, too, must not be left without options. */
  drop(id: string, standing: Standing, isRefusal = false): void {
    const state = this.scope.state(id);
    if (!state || !isList(state.field) || !state.field.list) return;
    const leaders = this.scope.fields.filter(({ field }) => field.dependents.includes(id));
    const isWanted = () => leaders.some((leader) => this.isFilled(leader)) || this.scope.profile.clearing === 'lookup';
    if (!this.services.questions.mayAsk && isWanted()) return;
    this.questions.drop(id);
    // Nobody could choose there again.
    if (isRefusal && !this.scope.isChangeable(state) && state.options().length !== 1) return;
    this.rules.follow(() => this.scope.apply([{ id, ...NOT_LOADED }]), standing);
    if (isWanted()) this.load(id, standing);
  }

  /** Hears no answer any more. */
  forget(id: string): void {
    this.questions.drop(id);
  }

  private isFilled({ field: { id } }: FieldState): boolean {
    return isFilled(this.scope.value(id));
  }
}
