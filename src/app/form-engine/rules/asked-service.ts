import { from, switchMap } from 'rxjs';
import { Raw } from '../../core/request/answer';
import { SOMETHING_WENT_WRONG } from '../../core/request/server-text';
import { Field } from '../form/field';
import { FieldState } from '../form/field-state';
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
  /** The moment in which it was asked first. */
  readonly asked: number;
}

/** What becomes of a service's answers. */
export interface ServiceHearer {
  hear(service: AskedService, answer: Exclude<ServiceAnswer, { kind: 'lost' }>, question: ServiceQuestion): void;
  /** The last answer is that of values that are gone. */
  takeBack(service: AskedService, standing: Standing, gone?: readonly string[]): void;
  /** And nobody has entered anything since. */
  hasRefused(service: AskedService): boolean;
}

/**
 * A service that is asked what follows from the values of some fields. Its answer stands as long as the values do of which
 * it has heard. Once one of them is gone, it is asked about the rest; but what has to be entered anew is waited for, since
 * the service might refuse all others without it.
 */
export class AskedService {
  private readonly questions: FieldQuestions;
  /** The fields of whose values it has heard. */
  private readonly heard = new Set<string>();
  /** Those of which it had heard until they were gone. */
  private readonly missed = new Set<string>();
  private last?: ServiceQuestion;
  /** The question is not on its way yet. */
  private isDue = false;

  constructor(
    readonly name: string,
    private readonly fields: readonly FieldState[],
    private readonly scope: FormScope,
    private readonly services: FormServices,
    private readonly origins: ValueOrigins,
    private readonly hearer: ServiceHearer,
  ) {
    this.questions = new FieldQuestions(scope, services);
  }

  /** Nobody is there any more to hear the answer. */
  stop(): void {
    this.isDue = false;
    this.questions.dropAll();
  }

  /** All values go along, so the latest question counts. */
  ask(id: string, standing: Standing, asked = this.origins.asking(standing)): void {
    if (!this.services.questions.mayAsk) return;
    this.missed.clear();
    if (isFilled(this.scope.value(id))) this.heard.add(id);
    // What a form asks as it opens replaces no answer to the user.
    const isUsers = standing !== 'nothing' && this.last?.standing === 'nothing' && this.questions.areOpen;
    this.send(isUsers ? this.last! : { id, standing, asked });
  }

  private send(question: ServiceQuestion): void {
    this.stop();
    this.last = question;
    this.isDue = true;
    const answer = from(this.payload()).pipe(switchMap((body) => this.services.service(this.name, body)));
    const tracked = this.questions.ask(
      question.id,
      answer,
      (reply) => this.take(readServiceAnswer(reply, this.scope), question),
      (reason) => this.lose(reason, question),
    );
    this.services.questions.track(tracked);
  }

  /** As the values stand once all has followed from the change that led to the question. */
  private async payload(): Promise<Raw> {
    await Promise.resolve();
    this.isDue = false;
    this.missed.clear();
    this.hearAll();
    return sealed(servicePayload(this.scope), this.scope, this.services);
  }

  private take(answer: ServiceAnswer, question: ServiceQuestion): void {
    // It is open no more, whatever the answer changes.
    this.stop();
    if (answer.kind === 'lost') this.lose(SOMETHING_WENT_WRONG, question);
    else this.hearer.hear(this, answer, question);
  }

  private lose(reason: string, question: ServiceQuestion): void {
    const { id, standing, asked } = question;
    this.hearer.takeBack(this, standing);
    this.services.showToast(reason);
    if (standing !== 'all') this.questions.lose(id, () => this.ask(id, standing, asked));
  }

  /** It knows all values that stand. */
  hearAll(): void {
    this.heard.clear();
    for (const { field } of this.fields) if (isFilled(this.scope.value(field.id))) this.heard.add(field.id);
  }

  /** A field that holds something for the service. */
  private worthAsking(): string | undefined {
    const ids = this.fields
      .filter(({ field }) => {
        const value = this.scope.value(field.id);
        return isFilled(value) && isAsked(field, value);
      })
      .map(({ field }) => field.id);
    return ids.find((id) => !this.scope.profile.asksOnlyWhenValid || !this.scope.problemsOf(id).length);
  }

  /** What the service itself has emptied is no news to it. */
  knows(ids: Iterable<string>): void {
    for (const id of ids) if (!isFilled(this.scope.value(id))) this.heard.delete(id);
  }

  /** The user has made the value one that the service is not to hear of. */
  leave(id: string): void {
    const isLeftOut = isEmpty(this.scope.value(id)) && !this.scope.problemsOf(id).length;
    if (isLeftOut || this.heard.has(id)) this.miss([id], 'nothing');
  }

  /** Something has changed that is not the user's entry. */
  check(standing: Standing): void {
    const gone = [...this.heard].filter((id) => !isFilled(this.scope.value(id)));
    // A question that is not on its way yet hears of that.
    if (this.isDue && !this.missed.size && !gone.includes(this.last!.id)) return;
    if (gone.length) this.miss(gone, standing);
    else this.askForRest(standing);
  }

  private miss(ids: readonly string[], standing: Standing): void {
    for (const id of ids) {
      this.heard.delete(id);
      this.missed.add(id);
    }
    this.stop();
    this.hearer.takeBack(this, standing, ids);
    this.askForRest(standing);
  }

  private askForRest(standing: Standing): void {
    if (this.isDue || !this.missed.size) return;
    if ([...this.missed].some((id) => this.scope.problemsOf(id).length)) return;
    const rest = this.worthAsking();
    if (this.hearer.hasRefused(this)) this.missed.clear();
    else if (rest && this.services.questions.mayAsk)
      this.send({ id: rest, standing, asked: this.origins.asking(standing) });
  }

  /** The user has emptied the form. What stays is asked about again. */
  startAgain(): void {
    this.stop();
    this.missed.clear();
    this.hearAll();
    const rest = this.worthAsking();
    if (this.last && rest) this.ask(rest, 'lists');
  }
}
