import { from, switchMap } from 'rxjs';
import { Raw } from '../../core/request/answer';
import { SOMETHING_WENT_WRONG } from '../../core/request/server-text';
import { Field } from '../form/field';
import { FormScope } from '../form/form-scope';
import { FormServices } from '../form/form-services';
import { FieldValue, heldValue, isEmpty, isSame } from '../form/held-value';
import { sealed } from '../form/sealed';
import { dependentsOf } from './dependents';
import { FieldQuestions } from './field-questions';
import { FollowingRules } from './following-rules';
import { RuleHooks, Standing } from './rule-hooks';
import { ServiceAnswer, filledBy, readServiceAnswer, refused, takenBack } from './service-answer';
import { isAsked, servicePayload } from './service-request';
import { defaults, startValues } from './start-values';

/**
 * What services say of the values in one scope: asked for, filled in, and taken back once it is that of other values. The
 * latest question to a service wins, and an answer goes to the scope that asked, however late it comes.
 */
export class ServedValues {
  private readonly questions: FieldQuestions;
  /** What each service filled in last. */
  private readonly given = new Map<string, Map<string, FieldValue>>();
  /** What stood in the form when it opened: if that is gone, the user has emptied it. */
  private opened: ReadonlySet<string> = new Set();
  /** What a new form opened with that nobody had entered: its defaults, and what only services fill. */
  private preset?: ReadonlyMap<string, FieldValue>;
  /** The field whose service has refused: nothing is sent with it. */
  private refusedBy?: string;
  /** Services that have refused since the last entry. Of what they have left nobody asks them by himself. */
  private readonly refusers = new Set<string>();
  /** When the user changed a field, counted with the questions: late answers leave what is newer than they are. */
  private readonly entered = new Map<string, number>();
  /** Fields that the user has changed, or that have asked, since they were empty. What an answer puts back is no entry. */
  private readonly counting = new Set<string>();
  /** Services that are asked again only once nothing is missing. */
  private readonly postponed = new Set<string>();
  /** What services have said of the user's entries, by the same count. */
  private readonly said = new Map<string, number>();
  private moment = 0;

  constructor(
    private readonly scope: FormScope,
    private readonly services: FormServices,
    private readonly hooks: RuleHooks,
    private readonly rules: FollowingRules,
  ) {
    this.questions = new FieldQuestions(scope, services);
  }

  /** The form has its first values. */
  open(standing: Standing): void {
    this.opened = new Set(
      this.scope.fields.map(({ field }) => field.id).filter((id) => !isEmpty(this.scope.value(id))),
    );
    // A stored record doesn't become a new one by being emptied.
    this.preset ??= standing === 'all' ? new Map() : this.findPreset();
  }

  private findPreset(): Map<string, FieldValue> {
    const preset = new Map<string, FieldValue>();
    for (const { id, value } of startValues(this.scope, { user: this.services.userRecord() })) {
      const [state, held] = [this.scope.state(id)!, this.scope.value(id)];
      const isOpen = this.scope.isDrawn(state) && this.scope.isChangeable(state);
      if (!isOpen || isSame(held, heldValue(state, value))) preset.set(id, held);
    }
    return preset;
  }

  /** Nobody is there any more to hear the answers. */
  stop(): void {
    this.questions.dropAll();
  }

  /** The user changed the field. */
  note(id: string): void {
    this.entered.set(id, ++this.moment);
    this.counting.add(id);
    this.refusers.clear();
  }

  /** Leaves what the user enters from now on, and what is said of that: it may belong to another record. */
  fillingLater(): (values: Raw) => void {
    const asked = this.moment;
    return (values) => {
      const said = [...this.said].filter(([, moment]) => moment > asked).map(([id]) => id);
      this.fill(without(values, new Set([...this.enteredSince(asked), ...said])));
    };
  }

  /** By the user, and the lists that go with it: an option for another choice would not fit. */
  private enteredSince(asked: number): ReadonlySet<string> {
    const newer = [...this.entered].filter(([, moment]) => moment > asked).map(([id]) => id);
    return new Set([...newer, ...dependentsOf(this.scope, newer)]);
  }

  /** Asks the field's service what follows from the values. */
  ask(id: string, standing: Standing = 'nothing', asked = ++this.moment): void {
    const field = this.scope.state(id)?.field;
    if (!field?.onChange) return;
    const payload = servicePayload(this.scope);
    if (!isAsked(field, payload[id])) return this.forget(id);
    if (!this.services.questions.mayAsk) return;
    // What a form asks as it opens replaces no answer to the user.
    if (standing === 'nothing') this.dropAsked(field.onChange);
    const lose = (reason: string) => {
      this.outdate(field.onChange);
      this.services.showToast(reason);
      if (standing === 'all') return;
      this.questions.lose(id, () => this.ask(id, standing, asked));
    };
    this.counting.add(id);
    this.postponed.delete(field.onChange);
    const question = this.questions.ask(
      id,
      from(sealed(payload, this.scope, this.services)).pipe(
        switchMap((body) => this.services.service(field.onChange, body)),
      ),
      (reply) => {
        // It is open no more, whatever the answer changes.
        this.questions.drop(id);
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
    this.questions.dropAll((id) => this.scope.state(id)?.field.onChange === service);
  }

  /** The user has made the value one that the service is not to hear of. What has to be typed anew is waited for. */
  forget(id: string): void {
    const isLeftOut = isEmpty(this.scope.value(id)) && !this.scope.problemsOf(id).length;
    if (isLeftOut) this.emptied(id, 'nothing');
    else if (this.questions.has(id)) this.withdraw(id, 'nothing');
  }

  /** The form goes on without the value. Others that share its service have lost their answer with it. */
  emptied(id: string, standing: Standing): void {
    if (!this.counting.delete(id)) return;
    const open = this.questions.open();
    if (this.questions.has(id)) {
      // What has to be entered anew is missed until then.
      if (!this.scope.problemsOf(id).length) this.questions.forget(id);
      this.withdraw(id, standing);
    }
    // A stored value or a default has counted, too, though it never asked itself.
    this.askOther(this.scope.state(id)!.field.onChange, standing, open);
  }

  private askOther(service: string, standing: Standing, open?: ReadonlySet<string>): void {
    if (this.refusers.has(service)) return;
    const isMissing = this.missesEntry(service);
    const other = this.worthAsking().find((field) => field.onChange === service && (!isMissing || open?.has(field.id)));
    if (other) this.ask(other.id, standing);
    else if (isMissing) this.postponed.add(service);
  }

  /** Rules may have hidden or closed the field whose value was missing. */
  askPostponed(standing: Standing): void {
    for (const service of this.postponed) if (!this.missesEntry(service)) this.askOther(service, standing);
  }

  /** A value that the service has heard of has to be entered anew. Without it, the service might refuse all others. */
  private missesEntry(service: string): boolean {
    const heard = this.scope.fields.filter(({ field }) => field.onChange === service && this.questions.has(field.id));
    return heard.some(({ field: { id } }) => isEmpty(this.scope.value(id)) && this.scope.problemsOf(id).length);
  }

  /** The value that the service heard of is gone, and what it has brought goes with it. */
  private withdraw(id: string, standing: Standing): void {
    const service = this.scope.state(id)!.field.onChange;
    this.dropAsked(service);
    this.rules.follow(() => {
      this.outdate(service);
      if (this.takesBack()) this.given.get(service)?.clear();
    }, standing);
    if (!this.scope.profile.rulesAfterAnswer) return;
    this.rules.lockAll(standing);
    this.rules.applyAll(standing);
  }

  /** The fields that hold something for their services. */
  private worthAsking(): Field[] {
    const payload = servicePayload(this.scope);
    return this.scope.fields
      .map(({ field }) => field)
      .filter((field) => field.onChange && !isEmpty(this.scope.value(field.id)) && isAsked(field, payload[field.id]))
      .filter(({ id }) => !this.scope.profile.asksOnlyWhenValid || !this.scope.problemsOf(id).length);
  }

  private async take(id: string, answer: ServiceAnswer, standing: Standing, asked: number): Promise<void> {
    const { profile } = this.scope;
    const newer = this.enteredSince(asked);
    const isRefused = answer.kind === 'refused' && profile.refusal === 'empties';
    // What is asked again because of a refusal doesn't end it.
    if (isRefused || !this.refusers.size) {
      this.refusedBy = isRefused ? id : undefined;
      this.scope.isSubmitOff.set(isRefused);
    }
    switch (answer.kind) {
      case 'filled':
        this.hooks.onAnswer?.(answer.data);
        this.fillBy(this.scope.state(id)!.field.onChange, without(answer.values, newer), standing);
        if (standing === 'nothing') for (const said of Object.keys(answer.values)) this.said.set(said, asked);
        this.rules.lockAll(standing);
        break;
      case 'nothing':
        if (profile.takesBackAnswers) this.takeBack();
        this.rules.lockAll(standing);
        break;
      case 'refused': {
        if (standing === 'nothing') this.services.questions.refuse();
        const told = this.hooks.onRefusal?.(answer.message, id) ?? this.services.alert('ERROR', answer.message, false);
        // A sign-in stands as it is until the user has read why.
        if (profile.refusal === 'empties-visible') await told;
        const service = this.scope.state(id)!.field.onChange;
        // What stands in a form that only opens is nothing that the user has entered wrongly.
        if (standing === 'nothing' && profile.refusal !== 'keeps') this.refuse(service, newer);
        else this.outdate(service);
        if (profile.locksAfterRefusal) this.rules.lockAll(standing);
      }
    }
    if (profile.rulesAfterAnswer) this.rules.applyAll(standing);
  }

  /** What the user has to enter again is emptied, and all that came with it goes. */
  private refuse(service: string, newer: ReadonlySet<string>): void {
    this.refusers.add(service);
    const empty = () => {
      this.outdate(service);
      this.scope.apply(refused(this.scope).filter(({ id }) => !newer.has(id)));
    };
    this.rules.follow(empty, 'nothing', true);
  }

  /** The user has emptied the form: what services say belongs to values that are gone. Those that stay ask again. */
  startAgain(): void {
    this.questions.dropAll();
    this.endRefusal();
    this.takeBack();
    for (const { id } of this.worthAsking()) if (this.questions.has(id)) this.ask(id, 'lists');
  }

  /** The user goes on without the field whose service has refused. */
  liftRefusal(): void {
    if (this.refusedBy !== undefined && !this.scope.state(this.refusedBy)?.shown()) this.endRefusal();
  }

  private endRefusal(): void {
    this.refusers.clear();
    if (this.refusedBy !== undefined) this.scope.isSubmitOff.set(false);
    this.refusedBy = undefined;
  }

  private takeBack(): void {
    for (const given of this.given.values()) this.drop(given);
  }

  /** Without a new answer what the user entered stays, but what the service made of the values before is wrong. */
  private outdate(service: string): void {
    const given = this.given.get(service);
    if (given && this.takesBack()) this.drop(given);
  }

  private drop(given: ReadonlyMap<string, FieldValue>): void {
    const gone = takenBack(given, this.scope);
    this.scope.apply(gone);
    // Nobody might be able to enter what a default had said before.
    if (this.refusers.size) this.scope.apply(defaults(this.scope, gone, { user: this.services.userRecord() }));
  }

  /** A sign-in leaves what services say of its entries until one refuses. */
  private takesBack(): boolean {
    return this.scope.profile.takesBackAnswers || this.refusers.size > 0;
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
    const patches = filledBy(values, this.scope, this.services.questions.mayAsk);
    const before = new Map(patches.map(({ id }) => [id, this.scope.value(id)]));
    this.scope.apply(patches);
    const filled = new Set(before.keys());
    // What was filled in has its text in its list, and lists that follow it are those of another value now. Where the
    // service only repeats the user's choice, what he chose after it stays.
    const changed = [...filled].filter((id) => !isSame(before.get(id), this.scope.value(id)));
    const outdated = new Set([...filled, ...changed.flatMap((id) => this.scope.state(id)?.field.dependents ?? [])]);
    for (const id of outdated) this.rules.loadList(id, standing === 'nothing' && filled.has(id) ? 'lists' : standing);
    return filled;
  }

  /** What a service may add to a form that opens. A stored record has only its gaps filled. */
  private addable(values: Raw, standing: Standing): Raw {
    if (standing === 'nothing' || this.scope.profile.opensWithAnswers) return values;
    const isGap = (id: string) => isEmpty(this.scope.value(id)) && !this.opened.has(id);
    const isPreset = (id: string) => this.preset?.has(id) && isSame(this.preset.get(id), this.scope.value(id));
    return Object.fromEntries(Object.entries(values).filter(([id]) => isGap(id) || isPreset(id)));
  }
}

function without(values: Raw, leftOut: ReadonlySet<string>): Raw {
  return Object.fromEntries(Object.entries(values).filter(([id]) => !leftOut.has(id)));
}
