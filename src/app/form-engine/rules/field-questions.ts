import { Observable, Subscription, finalize } from 'rxjs';
import { FormScope } from '../form/form-scope';
import { FormServices } from '../form/form-services';

/** What is asked about the fields of a scope. Of several questions about one field the latest counts. */
export class FieldQuestions {
  private readonly latest = new Map<string, Subscription>();

  constructor(
    private readonly scope: FormScope,
    private readonly services: FormServices,
  ) {}

  /** A lost answer is no refusal: it is told. */
  ask<Answer>(
    id: string,
    question: Observable<Answer>,
    next: (answer: Answer) => void,
    error = (reason: string) => this.services.showToast(reason),
  ): Subscription {
    this.drop(id);
    const asked = new Subscription();
    this.latest.set(id, asked);
    this.scope.awaits(id, true, this);
    asked.add(() => this.scope.awaits(id, false, this));
    const { questions } = this.services;
    const hearing = { next: questions.leading(next), error: questions.leading(error) };
    asked.add(question.pipe(finalize(() => asked.unsubscribe())).subscribe(hearing));
    return asked;
  }

  /** The answer is missing in the form. */
  lose(id: string, askAgain: () => void): void {
    this.services.questions.lose(this.latest.get(id)!, askAgain);
  }

  get areOpen(): boolean {
    return [...this.latest.values()].some(({ closed }) => !closed);
  }

  drop(id: string): void {
    this.services.questions.drop(this.latest.get(id));
  }

  dropAll(): void {
    for (const id of this.latest.keys()) this.drop(id);
  }
}
