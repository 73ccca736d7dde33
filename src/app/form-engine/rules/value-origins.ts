import { Raw, text } from '../../core/request/answer';
import { FormScope, Patch } from '../form/form-scope';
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

  constructor(private readonly scope: FormScope) {}

  /** The form has its first values. One that the user has emptied is no new form. */
  open(standing: Standing, user: Raw | undefined): void {
    if (this.origins.size) return;
    const isEntered = standing === 'all' ? () => true : this.entries(user);
    for (const { field } of this.scope.fields) {
      const value = this.scope.value(field.id);
      if (isEmpty(value)) continue;
      this.origins.set(field.id, { by: THE_FORM, value, since: isEntered(field.id) ? OPENED : OPENING });
    }
  }

  /** Tells what the user had entered in the form before from defaults, and from what only services fill. */
  private entries(user: Raw | undefined): (id: string) => boolean {
    const preset = new Map(
      startValues(this.scope, { user }).map(({ id, value }) => [id, heldValue(this.scope.state(id)!, value)]),
    );
    return (id) => this.scope.isEnterable(this.scope.state(id)!) && !isSame(preset.get(id), this.scope.value(id));
  }

  /** The moment of a question that is asked now. */
  asking(standing: Standing): number {
    return standing === 'nothing' || this.scope.profile.opensWithAnswers ? ++this.moment : OPENING;
  }

  /** The user has changed the field. */
  enter(id: string): void {
    this.origins.set(id, { since: ++this.moment });
  }

  /** The user has emptied the form. */
  forget(ids: readonly string[]): void {
    for (const id of ids) this.origins.delete(id);
  }

  /** An answer to what was asked at that moment is in the form. What it only repeats is still whose it was before. */
  bring(by: Bringer, before: ReadonlyMap<string, FieldValue>, asked: number): void {
    for (const [id, earlier] of before) {
      const value = this.scope.value(id);
      if (isEmpty(earlier) && isEmpty(value)) continue;
      const origin: Partial<Origin> = isRepeated(earlier, value) ? { ...this.origins.get(id) } : { by, value };
      this.origins.set(id, { ...origin, since: asked });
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
    return isSame(this.scope.value(id), this.opened(id));
  }

  /** What an answer leaves, with the lists that follow it: an option for another choice would not fit. */
  newerThan(asked: number): ReadonlySet<string> {
    const since = (moment: number) =>
      this.scope.fields.map(({ field }) => field.id).filter((id) => this.since(id) > moment);
    return new Set([...since(asked), ...dependentsOf(this.scope, since(Math.max(asked, OPENED)))]);
  }

  private since(id: string): number {
    return this.origins.get(id)?.since ?? (isEmpty(this.scope.value(id)) ? OPENING : OPENED);
  }
}

/** Also where a service writes a typed number as text, or the other way round. */
export function isRepeated(before: FieldValue, value: FieldValue): boolean {
  return isSame(before, value) || (text(before) !== '' && text(before) === text(value));
}
