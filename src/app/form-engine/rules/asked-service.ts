import { asapScheduler, defer, subscribeOn, switchMap } from 'rxjs';
import { Raw } from '../../core/request/answer';
import { SOMETHING_WENT_WRONG } from '../../core/request/server-text';
import { Field } from '../form/field';
import { FormScope } from '../form/form-scope';
import { FormServices } from '../form/form-services';
import { isEmpty, isFilled } from '../form/held-value';
import { sealed } from '../form/sealed';
import { FieldQuestions } from './field-questions';
import { Standing } from './rule-hooks';
import { ServiceAnswer, readServiceAnswer } from './service-answer';
import { isAsked, servicePayload } from './service-request';
import { ValueOrigins } from './value-origins';

export interface ServiceQuestion {
  /** The field that asks. */
  readonly id: string;
  readonly standing: Standing;
  /** When it was asked first, as `ValueOrigins` counts. */
  readonly asked: number;
}

/** What becomes of a service's answers. */
export interface ServiceHearer {
  hear(service: AskedService, answer: ServiceAnswer, question: ServiceQuestion): Promise<void>;
  /** The last answer is that of values that are gone, or of others. */
  takeBack(service: AskedService, standing: Standing, gone?: readonly string[]): void;
  /** No answer has come to those who waited for it. */
  giveUp(ids: readonly string[], standing: Standing): void;
  /** And nobody has entered anything since. */
  hasRefused(service: AskedService): boolean;
}

/**
 * A service that says what follows from the values of some fields. Its answer stands as long as the values do of which it
 * has heard. Once one of them is gone, it is asked about the rest. Only what has to be entered anew is waited for: without
 * it, the service might refuse all others.
 */
export class AskedService {
  /** The fields of whose values it has heard. */
  private readonly heard = new Set<string>();
  /** Those of which it had heard until they were gone. */
  private readonly missed = new Set<string>();
  /** Those that have changed since it answered last. */
  private readonly waiting = new Set<string>();
  private readonly fields: readonly Field[];
  private readonly questions: FieldQuestions;
  private last?: ServiceQuestion;
  /** The last question is not on its way yet: it tells what stands once all has followed from the change behind it. */
  private isDue = false;

  constructor(
    readonly name: string,
    private readonly scope: FormScope,
    private readonly services: FormServices,
    private readonly origins: ValueOrigins,
    private readonly hearer: ServiceHearer,
  ) {
    this.questions = new FieldQuestions(scope, services);
    this.fields = scope.fields.map(({ field }) => field).filter(({ onChange }) => onChange === name);
  }

  /** The user has changed the field, or a form that opens holds something there. */
  ask(id: string, standing: Standing, asked = this.origins.asking(standing)): void {
    if (!isAsked(this.scope.state(id)!.field, this.scope.value(id))) {
      if (standing === 'nothing') this.leave(id);
      return;
    }
    if (!this.services.questions.mayAsk) return;
    this.missed.clear();
    this.waiting.add(id);
    this.hear([id]);
    // What a form asks as it opens replaces no answer to the user.
    const isUsers = standing !== 'nothing' && this.last?.standing === 'nothing' && this.questions.areOpen;
    this.send(isUsers ? this.last! : { id, standing, asked });
  }

  /** The user has made the value one that the service is not to hear of. */
  leave(id: string): void {
    const isLeftOut = isEmpty(this.scope.value(id)) && !this.scope.problemsOf(id).length;
    if (isLeftOut || this.heard.has(id)) this.miss([id], 'nothing');
  }

  /** Something has changed that is not the user's entry. */
  check(standing: Standing): void {
    const gone = [...this.heard].filter((id) => !isFilled(this.scope.value(id)));
    // The question that follows from an entry tells of all else that is gone with it.
    if (this.isDue && !this.missed.size && !gone.includes(this.last!.id)) return;
    if (gone.length) this.miss(gone, standing);
    else this.askAboutRest(standing);
  }

  /** The user has emptied the form. What stays is asked about again. */
  startAgain(): void {
    this.stop();
    this.missed.clear();
    this.hearAll();
    const rest = this.rest();
    if (this.last && rest) this.ask(rest, 'lists');
  }

  /** Nobody waits for the answer any more. */
  stop(): void {
    this.isDue = false;
    this.questions.dropAll();
  }

  /** It knows all values that stand. */
  hearAll(): void {
    this.heard.clear();
    this.hear(this.fields.map(({ id }) => id));
  }

  /** What the service itself has emptied is no news to it. */
  knows(ids: Iterable<string>): void {
    for (const id of ids) if (!isFilled(this.scope.value(id))) this.heard.delete(id);
  }

  private hear(ids: readonly string[]): void {
    for (const id of ids) if (isFilled(this.scope.value(id))) this.heard.add(id);
  }

  private miss(ids: readonly string[], standing: Standing): void {
    for (const id of ids) {
      this.heard.delete(id);
      this.missed.add(id);
      this.waiting.add(id);
    }
    this.stop();
    this.hearer.takeBack(this, standing, ids);
    this.askAboutRest(standing);
  }

  private askAboutRest(standing: Standing): void {
    if (this.isDue || [...this.missed].some((id) => this.scope.problemsOf(id).length)) return;
    if (this.hearer.hasRefused(this)) this.missed.clear();
    const rest = this.missed.size ? this.rest() : undefined;
    if (!rest || !this.services.questions.mayAsk) return;
    this.send({ id: rest, standing, asked: this.origins.asking(standing) });
  }

  /** A field that still holds something for the service. */
  private rest(): string | undefined {
    const { asksOnlyWhenValid } = this.scope.profile;
    const isWorthAsking = (field: Field) => {
      const value = this.scope.value(field.id);
      return isFilled(value) && isAsked(field, value) && !(asksOnlyWhenValid && this.scope.problemsOf(field.id).length);
    };
    return this.fields.find(isWorthAsking)?.id;
  }

  /** All values go along, so the latest question counts. */
  private send(question: ServiceQuestion): void {
    this.stop();
    this.last = question;
    this.isDue = true;
    const answer = defer(() => this.payload()).pipe(
      subscribeOn(asapScheduler),
      switchMap((body) => this.services.service(this.name, body)),
    );
    const hear = (reply: Raw) => this.take(readServiceAnswer(reply, this.scope), question);
    const lose = (reason: string) => this.lose(reason, question);
    this.services.questions.track(this.questions.ask(question.id, answer, hear, lose));
  }

  private payload(): Promise<Raw> {
    this.isDue = false;
    this.missed.clear();
    this.hearAll();
    return sealed(servicePayload(this.scope), this.scope, this.services);
  }

  private take(answer: ServiceAnswer, question: ServiceQuestion): void {
    // It is open no more, whatever the answer changes.
    this.stop();
    if (answer.kind === 'lost') return this.lose(SOMETHING_WENT_WRONG, question);
    this.waiting.clear();
    void this.hearer.hear(this, answer, question);
  }

  private lose(reason: string, { id, standing, asked }: ServiceQuestion): void {
    this.hearer.takeBack(this, standing);
    this.services.showToast(reason);
    if (standing !== 'all') this.questions.lose(id, () => this.ask(id, standing, asked));
    const waiting = [...this.waiting];
    this.waiting.clear();
    this.hearer.giveUp(waiting, standing);
  }
}
