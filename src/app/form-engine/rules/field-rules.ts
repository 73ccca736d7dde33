import { Observable, Subscription, finalize, from, switchMap } from 'rxjs';
import { Raw } from '../../core/request/answer';
import { SOMETHING_WENT_WRONG } from '../../core/request/server-text';
import { FieldState } from '../form/field-state';
import { FormScope, Patch } from '../form/form-scope';
import { FormServices } from '../form/form-services';
import { FieldValue, isEmpty, isSame } from '../form/held-value';
import { isList } from '../form/field';
import { AppliedRules, dateLimits } from './date-limits';
import { KeptValue, listAnswered } from './list-answer';
import { locks } from './locks';
import { describeValue } from './option-description';
import { ServiceAnswer, filledBy, readServiceAnswer, refused, takenBack } from './service-answer';
import { isAsked, servicePayload } from './service-request';
import { sealed } from '../form/sealed';
import { initiallyHidden, showHide } from './show-hide';

/** What a screen does besides the common rules. */
export interface RuleHooks {
  beforeLookup?(id: string): void;
  afterLookup?(id: string): void;
  /** The user is done with a value that the field's service hears of. Says whether others had to go for it. */
  beforeService?(id: string): boolean;
  /** The service hears of a value that is still being typed. */
  whileTyping?(id: string): void;
  /** The service succeeded; its first record is not in the form yet. */
  onAnswer?(data: readonly unknown[]): void;
  /** The service of a field refused. Tells it in the screen's own way when it gives a promise. */
  onRefusal?(message: string, id: string): Promise<void> | undefined;
  /** The user emptied a list. */
  onCleared?(id: string): void;
}

/**
 * What stands of the values while a form opens: those of lists, which the answers only complete, or, of a stored record,
 * all.
 */
export type Standing = 'nothing' | 'lists' | 'all';

/** After so long the values that a rule compares have settled. */
const SETTLING = 500;

/**
 * Lets the fields of one scope follow one another: lists, locks, dates, hidden parts, and what services know. The latest
 * question to a service wins, and an answer goes to the scope that asked, however late it comes.
 */
export class FieldRules {
  private readonly appliedDates: AppliedRules = new Map();
  /** What each service filled in last. */
  private readonly given = new Map<string, Map<string, FieldValue>>();
  /** What stood in the form when it opened: if that is gone, the user has emptied it. */
  private opened: ReadonlySet<string> = new Set();
  private readonly lists = new Map<string, Subscription>();
  private readonly questions = new Map<string, Subscription>();
  private readonly late = new Map<string, ReturnType<typeof setTimeout>>();
  /** The field whose service has refused: nothing is sent with it. */
  private refusedBy?: string;
  /** When the user changed a field, counted with the questions: late answers leave what is newer than they are. */
  private readonly entered = new Map<string, number>();
  private moment = 0;

  constructor(
    private readonly scope: FormScope,
    private readonly services: FormServices,
    private readonly hooks: RuleHooks = {},
  ) {}

  /** Nobody is there any more to hear the answers. */
  stop(): void {
    for (const open of [...this.lists.values(), ...this.questions.values()]) this.services.questions.drop(open);
    for (const timer of this.late.values()) clearTimeout(timer);
  }

  /** Hides what only a rule shows. */
  checkValidation(): void {
    this.scope.apply(initiallyHidden(this.scope));
  }

  /** Loads the lists that follow the values with which the form opens, and applies every rule. */
  callLovAuto(standing: Standing = 'nothing'): void {
    for (const { field } of this.scope.fields) {
      const value = this.scope.value(field.id);
      if (field.dependents.length && !isEmpty(value) && value !== 0 && value !== false) {
        this.getLov(field.id, standing);
      }
    }
    this.applyAll(standing);
    this.opened = new Set(
      this.scope.fields.map(({ field }) => field.id).filter((id) => !isEmpty(this.scope.value(id))),
    );
  }

  /** The user chose in a list, a calendar or a group, or switched something. */
  chosen(id: string): void {
    this.note(id);
    const type = this.scope.state(id)?.field.type;
    if (type === 'date' || type === 'radio' || type === 'toggle') this.parseValidation(id);
    if (type !== 'radio' && type !== 'toggle') this.getLov(id);
    this.liftRefusal();
  }

  /** The user typed. */
  changed(id: string): void {
    this.note(id);
    this.liftRefusal();
    const type = this.scope.state(id)?.field.type;
    if (!type || !this.scope.profile.asksOnChange.includes(type)) return;
    this.hooks.whileTyping?.(id);
    if (this.scope.profile.asksOnlyWhenValid && this.scope.problemsOf(id).length) this.forget(id);
    else this.askService(id);
  }

  /** The user left a field that is typed into. */
  left(id: string): void {
    const type = this.scope.state(id)?.field.type;
    if (!type) return;
    const { asksOnChange, looksUpOnLeaving } = this.scope.profile;
    // Whoever refuses now is to say why the others went.
    if (asksOnChange.includes(type) && this.hooks.beforeService?.(id)) this.askService(id);
    if (looksUpOnLeaving.includes(type)) this.getLov(id);
  }

  /** Typed text that was never chosen is no value. */
  resetValue(id: string): void {
    if (typeof this.scope.value(id) === 'string') this.scope.apply([{ id, value: '' }]);
  }

  /** The user emptied a list. */
  clearAutoFill(id: string): void {
    this.note(id);
    const { clearing } = this.scope.profile;
    this.scope.apply([{ id, value: '', description: '' }]);
    this.hooks.onCleared?.(id);
    if (clearing === 'lookup') return this.getLov(id);
    if (clearing === 'dependents') {
      const dependents = this.scope.state(id)?.field.dependents ?? [];
      this.scope.apply(dependents.map((dependent) => ({ id: dependent, value: '', description: '' })));
    }
    this.forget(id);
    this.parseValidation(id);
    this.liftRefusal();
  }

  private note(id: string): void {
    this.entered.set(id, ++this.moment);
  }

  /** By the user, and the lists that go with it: an option for another choice would not fit. */
  private enteredSince(asked: number): ReadonlySet<string> {
    const newer = new Set([...this.entered].filter(([, moment]) => moment > asked).map(([id]) => id));
    // This comes to those that are added, too.
    for (const id of newer) for (const list of this.scope.state(id)?.field.dependents ?? []) newer.add(list);
    return newer;
  }

  /** After a change: the field's rules, its service and the lists that follow it. */
  getLov(id: string, standing: Standing = 'nothing'): void {
    const state = this.scope.state(id);
    if (!state) return;
    const { field } = state;
    const { profile } = this.scope;
    this.hooks.beforeLookup?.(id);
    if (standing === 'nothing') {
      this.scope.apply((profile.emptiedBy[id] ?? []).map((emptied) => ({ id: emptied, value: '' })));
    }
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
    if (!state) return;
    this.applyRules(showHide(this.scope, state, 'now'), standing);
    if (this.scope.profile.buttonsFollowLate && state.field.showHide.length) this.decideLate(state);
    this.parseDateValidation(state, standing);
    if (this.scope.profile.locksWithRules) this.parseValidationReadonlyFields(id);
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

  /**
   * Rules still say what is shown and when a date may be; but while a form opens, values that stand are not theirs to
   * change. Later an emptied date no longer bounds others.
   */
  private applyRules(patches: readonly Patch[], standing: Standing): void {
    const dated = patches
      .filter((patch) => patch.value === '' && !isEmpty(this.scope.value(patch.id)))
      .flatMap(({ id }) => this.scope.state(id) ?? [])
      .filter(({ field }) => field.dates.length);
    for (const patch of patches) {
      const left = { ...patch };
      if (standing === 'all' && !isEmpty(this.scope.value(patch.id))) {
        delete left.value;
        delete left.description;
      }
      this.scope.apply([left]);
    }
    if (standing !== 'all') for (const state of dated) this.parseDateValidation(state, standing);
  }

  parseValidationReadonlyFields(id: string): void {
    const state = this.scope.state(id);
    if (state) this.scope.apply(locks(this.scope, state));
  }

  lockAll(standing: Standing = 'nothing'): void {
    for (const state of this.scope.fields) this.applyRules(locks(this.scope, state), standing);
  }

  applyAll(standing: Standing = 'nothing'): void {
    for (const { field } of this.scope.fields) this.parseValidation(field.id, standing);
  }

  /** Asks the field's service what follows from the values. */
  onChangeSetData(id: string, standing: Standing = 'nothing'): void {
    if (!this.scope.state(id)) return;
    this.hooks.beforeService?.(id);
    this.askService(id, standing);
  }

  private askService(id: string, standing: Standing = 'nothing', asked = ++this.moment): void {
    const field = this.scope.state(id)?.field;
    if (!field?.onChange) return;
    const payload = servicePayload(this.scope);
    if (!isAsked(field, payload[id])) return this.forget(id);
    // A form that opens only has its gaps filled: that replaces no answer to the user.
    if (standing === 'nothing') this.dropAsked(field.onChange);
    const lose = (reason: string) => {
      this.outdate(field.onChange);
      this.services.showToast(reason);
      if (standing === 'all') return;
      this.services.questions.lose(this.questions.get(id)!, () => this.askService(id, standing, asked));
    };
    const question = this.ask(
      this.questions,
      id,
      from(sealed(payload, this.scope, this.services)).pipe(
        switchMap((body) => this.services.service(field.onChange, body)),
      ),
      (reply) => {
        const answer = readServiceAnswer(reply, this.scope);
        if (answer.kind === 'lost') lose(SOMETHING_WENT_WRONG);
        else void this.take(id, answer, standing, asked);
      },
      lose,
    );
    this.services.questions.track(question);
  }

  /** Services hear of all values, so what other fields asked the same one before a change is outdated with it. */
  private dropAsked(service: string): void {
    for (const [id, question] of this.questions) {
      if (this.scope.state(id)?.field.onChange === service) this.services.questions.drop(question);
    }
  }

  private loadList(id: string, standing: Standing): void {
    const state = this.scope.state(id);
    if (!state || !isList(state.field) || !state.field.list) return;
    const { profile } = this.scope;
    if (!state.shown() && !profile.loadsHiddenLists) return;

    const stands = standing !== 'nothing';
    const keeps = stands || profile.keepsStoredValue;
    if (!keeps) this.scope.apply([{ id, options: [], value: '', description: '', noOptions: '', isLost: false }]);
    const question = this.ask(this.lists, id, this.services.loadLov(state.field.list, this.scope), (answer) => {
      // The user may have emptied it in the meantime.
      const kept: KeptValue | undefined = keeps ? { value: this.scope.value(id), stands } : undefined;
      this.scope.apply([listAnswered(this.scope, state, answer, kept)]);
      if (answer.msg && standing !== 'all') this.loseList(state, standing);
      const isSettled = stands && !isEmpty(kept?.value);
      if (answer.results.length === 1 && !isSettled) this.getLov(id, standing);
      else this.parseOptionDesc(id);
      this.hooks.afterLookup?.(id);
    });
    // One that comes late changes nothing that stands. After an entry it may choose what goes with it.
    if (standing !== 'all') this.services.questions.track(question);
  }

  /** It might have chosen a value by itself. */
  private loseList(state: FieldState, standing: Standing): void {
    const { id } = state.field;
    const isMissed = () => state.shown() && isEmpty(this.scope.value(id));
    if (!isMissed()) return;
    this.services.questions.lose(this.lists.get(id)!, () => {
      if (isMissed()) this.loadList(id, standing);
    });
  }

  private async take(id: string, answer: ServiceAnswer, standing: Standing, asked: number): Promise<void> {
    const { profile } = this.scope;
    const newer = this.enteredSince(asked);
    const isRefused = answer.kind === 'refused' && profile.refusal === 'empties';
    this.refusedBy = isRefused ? id : undefined;
    this.scope.isSubmitOff.set(isRefused);
    switch (answer.kind) {
      case 'filled':
        this.hooks.onAnswer?.(answer.data);
        this.fillBy(this.scope.state(id)!.field.onChange, without(answer.values, newer), standing);
        this.lockAll(standing);
        break;
      case 'nothing':
        if (profile.takesBackAnswers) this.takeBack();
        this.lockAll(standing);
        break;
      case 'refused': {
        if (standing === 'nothing') this.services.questions.refuse();
        const told = this.hooks.onRefusal?.(answer.message, id) ?? this.services.alert('ERROR', answer.message, false);
        // A sign-in stands as it is until the user has read why.
        if (profile.refusal === 'empties-visible') await told;
        this.outdate(this.scope.state(id)!.field.onChange);
        // What stands in a form that only opens is nothing that the user has entered wrongly.
        if (standing === 'nothing') this.scope.apply(refused(this.scope).filter((patch) => !newer.has(patch.id)));
        if (profile.locksAfterRefusal) this.lockAll(standing);
      }
    }
    if (profile.rulesAfterAnswer) this.applyAll(standing);
  }

  /** The user has emptied the form: what services say belongs to values that are gone, and so do the lists of those. */
  startAgain(emptied: readonly string[] = []): void {
    for (const question of this.questions.values()) this.services.questions.drop(question);
    for (const id of emptied) this.services.questions.drop(this.lists.get(id));
    this.endRefusal();
    this.takeBack();
  }

  /** The user goes on without the field whose service has refused. */
  private liftRefusal(): void {
    if (this.refusedBy !== undefined && !this.scope.state(this.refusedBy)?.shown()) this.endRefusal();
  }

  private endRefusal(): void {
    if (this.refusedBy !== undefined) this.scope.isSubmitOff.set(false);
    this.refusedBy = undefined;
  }

  private takeBack(): void {
    for (const given of this.given.values()) this.scope.apply(takenBack(given, this.scope));
  }

  /** Without a new answer what the user entered stays, but what the service made of the values before is wrong. */
  private outdate(service: string): void {
    const given = this.given.get(service);
    if (given && this.scope.profile.takesBackAnswers) this.scope.apply(takenBack(given, this.scope));
  }

  /** Some services repeat what the user entered: that is not theirs. */
  private fillBy(service: string, values: Raw, standing: Standing): void {
    const before = new Map(Object.keys(values).map((id) => [id, this.scope.value(id)]));
    const given = this.given.get(service) ?? new Map<string, FieldValue>();
    this.given.set(service, given);
    for (const id of this.fill(this.addable(values, standing), standing)) {
      const value = this.scope.value(id);
      if (!isSame(before.get(id), value)) given.set(id, value);
    }
  }

  /** Takes over what a service knows. Yields the fields that it filled. */
  fill(values: Raw, standing: Standing = 'nothing'): ReadonlySet<string> {
    const patches = filledBy(values, this.scope);
    const before = new Map(patches.map(({ id }) => [id, this.scope.value(id)]));
    this.scope.apply(patches);
    const filled = new Set(before.keys());
    // What was filled in has its text in its list, and lists that follow it are those of another value now. Where the
    // service only repeats the user's choice, what he chose after it stays.
    const changed = [...filled].filter((id) => !isSame(before.get(id), this.scope.value(id)));
    const outdated = new Set([...filled, ...changed.flatMap((id) => this.scope.state(id)?.field.dependents ?? [])]);
    for (const id of outdated) this.loadList(id, standing === 'nothing' && filled.has(id) ? 'lists' : standing);
    return filled;
  }

  /** What a service may add to a form that opens. */
  private addable(values: Raw, standing: Standing): Raw {
    if (standing === 'nothing' || this.scope.profile.opensWithAnswers) return values;
    const isGap = (id: string) => isEmpty(this.scope.value(id)) && !this.opened.has(id);
    return Object.fromEntries(Object.entries(values).filter(([id]) => isGap(id)));
  }

  /** The value that the service heard of is gone, and what it has brought goes with it. */
  private forget(id: string): void {
    if (!this.questions.has(id)) return;
    const service = this.scope.state(id)!.field.onChange;
    this.dropAsked(service);
    this.questions.delete(id);
    this.outdate(service);
    if (!this.scope.profile.rulesAfterAnswer) return;
    this.lockAll();
    this.applyAll();
  }

  /** Another try for a list that could not be had. */
  loadAgain(id: string): void {
    this.loadList(id, 'lists');
  }

  /** A lost answer is no refusal: it is told. */
  private ask<Answer>(
    open: Map<string, Subscription>,
    id: string,
    question: Observable<Answer>,
    next: (answer: Answer) => void,
    error = (reason: string) => this.services.showToast(reason),
  ): Subscription {
    this.services.questions.drop(open.get(id));
    const asked = new Subscription();
    open.set(id, asked);
    this.scope.awaits(id, true);
    asked.add(() => {
      const isAwaited = [this.lists, this.questions].some((others) => others.get(id)?.closed === false);
      this.scope.awaits(id, isAwaited);
    });
    asked.add(question.pipe(finalize(() => asked.unsubscribe())).subscribe({ next, error }));
    return asked;
  }
}

function without(values: Raw, leftOut: ReadonlySet<string>): Raw {
  return Object.fromEntries(Object.entries(values).filter(([id]) => !leftOut.has(id)));
}
