import { text } from '../../core/request/answer';
import { FormScope, Patch } from '../form/form-scope';
import { FormServices } from '../form/form-services';
import { FieldValue, heldValue, isEmpty, isSame } from '../form/held-value';
import { dependentsOf } from './dependents';
import { Standing } from './rule-hooks';
import { takenBack } from './service-answer';
import { startValues } from './start-values';

/** What a form asks as it opens counts as asked then, however late that is. */
const OPENING = 0;
/** What stands in the form by then. Only what nobody has entered counts since before: services may replace it. */
const OPENED = 1;

/** Brings the first values. */
export const THE_FORM = Symbol('the form');

/** The form, or the service of that name. */
type Bringer = string | typeof THE_FORM;

interface Origin {
  /** Nobody but the user. */
  readonly by?: Bringer;
  readonly value?: FieldValue;
  readonly since: number;
}

/** Where the values of one scope come from, and since when they count: answers leave what is newer than their question. */
export class ValueOrigins {
  private readonly origins = new Map<string, Origin>();
  private moment = OPENED;

  constructor(
    private readonly scope: FormScope,
    private readonly services: FormServices,
  ) {}

  /** The form has its first values. One that the user has emptied is no new form. */
  open(standing: Standing): void {
    if (this.origins.size) return;
    const isEntered = standing === 'all' ? () => true : this.entries();
    for (const { field } of this.scope.fields) {
      const value = this.scope.value(field.id);
      if (isEmpty(value)) continue;
      this.origins.set(field.id, { by: THE_FORM, value, since: isEntered(field.id) ? OPENED : OPENING });
    }
  }

  /** Tells what the user had entered in the form before from defaults, and from what only services fill. */
  private entries(): (id: string) => boolean {
    const start = startValues(this.scope, { user: this.services.userRecord() });
    const preset = new Map(start.map(({ id, value }) => [id, heldValue(this.scope.state(id)!, value)]));
    return (id) => this.scope.isEnterable(this.scope.state(id)!) && !isSame(preset.get(id), this.scope.value(id));
  }

  /** The moment of a question that is asked now. */
  asking(standing: Standing): number {
    return standing === 'nothing' || this.scope.profile.opensWithAnswers ? ++this.moment : OPENING;
  }

  get now(): number {
    return this.moment;
  }

  /** The user has changed the field. */
  enter(id: string): void {
    this.origins.set(id, { since: ++this.moment });
  }

  /** The user has emptied the form. */
  forget(ids: readonly string[]): void {
    for (const id of ids) this.origins.delete(id);
  }

  /** Of what was asked at that moment. Some services repeat what stood there before: that is not theirs. */
  bring(by: Bringer, before: ReadonlyMap<string, FieldValue>, asked: number): void {
    for (const [id, earlier] of before) {
      const value = this.scope.value(id);
      this.origins.set(
        id,
        isRepeated(earlier, value) ? { ...this.origins.get(id), since: asked } : { by, value, since: asked },
      );
    }
  }

  /** What goes when the service is wrong. A choice of its own isn't, where only lists that follow it are gone. */
  takeBack(service: string, gone: readonly string[] = []): Patch[] {
    const leads = (id: string) => gone.some((list) => dependentsOf(this.scope, [id]).has(list));
    const brought = [...this.origins].filter(([id, { by }]) => by === service && !leads(id));
    this.forget(brought.map(([id]) => id));
    return takenBack(new Map(brought.map(([id, { value }]) => [id, value])), this.scope);
  }

  /** What stood in the field when the form opened, if nobody has said otherwise since. */
  opened(id: string): FieldValue {
    const origin = this.origins.get(id);
    return origin?.by === THE_FORM ? origin.value : undefined;
  }

  isAsOpened(id: string): boolean {
    const [value, opened] = [this.scope.value(id), this.opened(id)];
    return isSame(value, opened) || (isEmpty(value) && isEmpty(opened));
  }

  /** What an answer leaves, with the lists that follow it: an option for another choice would not fit. */
  newerThan(asked: number): ReadonlySet<string> {
    const newer = this.scope.fields.map(({ field }) => field.id).filter((id) => this.since(id) > asked);
    return new Set([
      ...newer,
      ...dependentsOf(
        this.scope,
        newer.filter((id) => this.since(id) > OPENED),
      ),
    ]);
  }

  private since(id: string): number {
    return this.origins.get(id)?.since ?? (isEmpty(this.scope.value(id)) ? OPENING : OPENED);
  }
}

/** Also where a service writes a typed number as text, or the other way round. */
function isRepeated(before: FieldValue, value: FieldValue): boolean {
  return isSame(before, value) || (!isEmpty(before) && text(before) !== '' && text(before) === text(value));
}
