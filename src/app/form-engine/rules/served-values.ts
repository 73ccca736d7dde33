import { Raw } from '../../core/request/answer';
import { FormScope, Patch } from '../form/form-scope';
import { FormServices } from '../form/form-services';
import { isEmpty, isSame } from '../form/held-value';
import { AskedService, ServiceHearer, ServiceQuestion } from './asked-service';
import { FollowingRules } from './following-rules';
import { RuleHooks, Standing } from './rule-hooks';
import { ServiceAnswer, filledBy, refused } from './service-answer';
import { defaults } from './start-values';
import { THE_FORM, ValueOrigins } from './value-origins';

/** What services say of the values in one scope: filled in, taken back once it is that of other values, or a refusal. */
export class ServedValues implements ServiceHearer {
  private readonly asked: ReadonlyMap<string, AskedService>;
  /** The field whose service has refused: nothing is sent with it. */
  private refusedField?: string;
  /** Those that have refused since the last entry. */
  private readonly refusers = new Set<AskedService>();

  constructor(
    private readonly scope: FormScope,
    private readonly services: FormServices,
    private readonly hooks: RuleHooks,
    private readonly origins: ValueOrigins,
    private readonly rules: FollowingRules,
  ) {
    const names = new Set(scope.fields.map(({ field }) => field.onChange).filter(Boolean));
    this.asked = new Map([...names].map((name) => [name, new AskedService(name, scope, services, origins, this)]));
  }

  /** Services know what is stored. */
  openStored(): void {
    for (const service of this.asked.values()) service.hearAll();
  }

  /** Nobody is there any more to hear the answers. */
  stop(): void {
    for (const service of this.asked.values()) service.stop();
  }

  /** Asks the field's service what follows from the values. */
  ask(id: string, standing: Standing = 'nothing'): void {
    this.serviceOf(id)?.ask(id, standing);
  }

  /** The user has made the value one that the field's service is not to hear of. */
  leave(id: string): void {
    this.serviceOf(id)?.leave(id);
  }

  private serviceOf(id: string): AskedService | undefined {
    return this.asked.get(this.scope.state(id)?.field.onChange ?? '');
  }

  /** Something has changed that is not the user's entry. */
  check(standing: Standing): void {
    for (const service of this.asked.values()) service.check(standing);
  }

  async hear(service: AskedService, answer: ServiceAnswer, { id, standing, asked }: ServiceQuestion): Promise<void> {
    const { profile } = this.scope;
    const isRefused = answer.kind === 'refused' && profile.refusal === 'empties';
    // What is asked again because of a refusal doesn't end it.
    if (isRefused || !this.refusers.size) {
      this.refusedField = isRefused ? id : undefined;
      this.scope.isSubmitOff.set(isRefused);
    }
    switch (answer.kind) {
      case 'filled':
        this.hooks.onAnswer?.(answer.data);
        this.fill(answer.values, standing, asked, service);
        this.rules.lockAll(standing);
        break;
      case 'nothing':
        this.takeBack(service, standing);
        this.rules.lockAll(standing);
        break;
      case 'refused': {
        if (standing === 'nothing') this.services.questions.refuse();
        const told = this.hooks.onRefusal?.(answer.message, id) ?? this.services.alert('ERROR', answer.message, false);
        // A sign-in stands as it is until the user has read why.
        if (profile.refusal === 'empties-visible') await told;
        // What stands in a form that only opens is nothing that the user has entered wrongly.
        if (standing === 'nothing' && profile.refusal !== 'keeps') this.refuse(service, asked);
        else this.takeBack(service, standing);
        if (profile.locksAfterRefusal) this.rules.lockAll(standing);
      }
    }
    if (profile.rulesAfterAnswer) this.rules.applyAll(standing);
  }

  /** What the user has to enter again is emptied, and all that came with it goes. */
  private refuse(service: AskedService, asked: number): void {
    this.refusers.add(service);
    const newer = this.origins.newerThan(asked);
    const entries = refused(this.scope).filter(({ id }) => !newer.has(id));
    this.change(service, [...this.outdated(service), ...entries], 'nothing');
  }

  /** Without a new answer what the user entered stays, but what the service made of the values before is wrong. */
  takeBack(service: AskedService, standing: Standing, gone: readonly string[] = []): void {
    const outdated = this.outdated(service, gone);
    if (!outdated.length) return;
    this.change(service, outdated, standing);
    if (this.scope.profile.rulesAfterAnswer) this.rules.lockAll(standing);
  }

  giveUp(ids: readonly string[], standing: Standing): void {
    if (this.scope.profile.rulesAwaitService) this.rules.applyOwn(ids, standing);
  }

  private outdated(service: AskedService, gone: readonly string[] = []): Patch[] {
    // A sign-in leaves what services say of its entries until one refuses.
    if (!this.scope.profile.takesBackAnswers && !this.refusers.size) return [];
    const emptied = this.origins.takeBack(service.name, gone);
    // Nobody might be able to enter what a default had said before.
    return this.refusers.size ? defaults(this.scope, emptied, { user: this.services.userRecord() }) : emptied;
  }

  /** What a service empties itself is no news to it. */
  private change(service: AskedService, patches: readonly Patch[], standing: Standing): void {
    this.rules.follow(() => {
      this.scope.apply(patches);
      service.knows(patches.map(({ id }) => id));
    }, standing);
  }

  hasRefused(service: AskedService): boolean {
    return this.refusers.has(service);
  }

  /** No service has accepted the values yet: until the next entry nothing is the user's doing. */
  get areRefused(): boolean {
    return this.refusers.size > 0;
  }

  /** The user changes a field. */
  enter(id: string): void {
    this.origins.enter(id);
    this.refusers.clear();
  }

  /** The user has gone on. Only a refused entry that he has to enter again, or has entered, still holds the form back. */
  liftRefusal(): void {
    const state = this.refusedField === undefined ? undefined : this.scope.state(this.refusedField);
    if (!state) return;
    const { id } = state.field;
    const isLeftOut = isEmpty(this.scope.value(id)) && !this.scope.problemsOf(id).length;
    if (isLeftOut || !state.shown()) this.endRefusal();
  }

  private endRefusal(): void {
    this.refusers.clear();
    if (this.refusedField !== undefined) this.scope.isSubmitOff.set(false);
    this.refusedField = undefined;
  }

  /** The user has emptied the form: what services say belongs to values that are gone. */
  startAgain(): void {
    this.endRefusal();
    for (const name of this.asked.keys()) this.scope.apply(this.origins.takeBack(name));
    for (const service of this.asked.values()) service.startAgain();
  }

  /** For a service that fills the form: takes over what it knows of what is asked now, however late that comes. */
  fillingLater(): (values: Raw) => void {
    const asked = this.origins.asking('nothing');
    return (values) => this.fill(values, 'nothing', asked);
  }

  /** Takes over what a service knows. */
  private fill(values: Raw, standing: Standing, asked: number, service?: AskedService): void {
    const newer = this.origins.newerThan(asked);
    const patches = filledBy(values, this.scope, this.services.questions.mayAsk).filter(({ id }) => !newer.has(id));
    const before = new Map(patches.map(({ id }) => [id, this.scope.value(id)]));
    this.rules.follow(() => {
      this.scope.apply(patches);
      this.origins.bring(service?.name ?? THE_FORM, before, asked);
      service?.knows(before.keys());
    }, standing);
    // What was filled in has its text in its list, and lists that follow it are those of another value now. Where the
    // service only repeats the user's choice, what he chose after it stays.
    const filled = [...before.keys()];
    const changed = filled.filter((id) => !isSame(before.get(id), this.scope.value(id)));
    const outdated = new Set([...filled, ...changed.flatMap((id) => this.scope.state(id)?.field.dependents ?? [])]);
    for (const id of outdated) this.rules.loadList(id, standing === 'nothing' && before.has(id) ? 'lists' : standing);
  }
}
