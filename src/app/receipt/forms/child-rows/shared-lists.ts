import { Observable, shareReplay } from 'rxjs';
import { FormServices, ListAnswer, filledRequest } from '../../../form-engine/form/form-services';

/** Lends services to rows that are made ready together: those that need the same list get one answer. */
export class SharedLists {
  private readonly answers = new Map<string, Observable<ListAnswer>>();
  private isOver = false;
  readonly services: FormServices;

  constructor(services: FormServices) {
    const loadLov: FormServices['loadLov'] = (lov, scope) => {
      if (this.isOver) return services.loadLov(lov, scope);
      const question = JSON.stringify([lov.id, filledRequest(lov, scope)]);
      let answer = this.answers.get(question);
      if (!answer) {
        answer = services.loadLov(lov, scope).pipe(shareReplay({ bufferSize: 1, refCount: true }));
        this.answers.set(question, answer);
      }
      return answer;
    };
    this.services = Object.assign(Object.create(services) as FormServices, { loadLov });
  }

  /** From now on each question is asked anew. */
  end(): void {
    this.isOver = true;
    this.answers.clear();
  }
}
