import { Observable, catchError, map, of } from 'rxjs';
import { Raw, text } from '../../core/request/answer';
import { LovReference, ListOption } from './form-metadata';
import { FormScope } from './form-scope';
import { HashType } from './field';
import { isOption } from './held-value';
import { OpenQuestions } from './open-questions';

export interface ListAnswer {
  results: readonly ListOption[];
  /** Why there are none. */
  msg: string;
  /** The servers have not said whether there are any. */
  isLost: boolean;
}

const NO_LIST: ListAnswer = { results: [], msg: '', isLost: false };

/** What a portal lends the engine. */
export abstract class FormServices {
  /** The options of a list, or why the servers have none. Fails with a text that is ready to show. */
  protected abstract list(id: string, req: Raw): Observable<ListOption[] | string>;
  /** The whole answer of a service that hears of changes. Fails likewise. */
  abstract service(id: string, payload: Raw): Observable<Raw>;
  /** The signed-in user under the server's own names. */
  abstract userRecord(): Raw | undefined;
  /** A text of the app by its key. */
  abstract text(key: string): string;
  abstract showToast(message: string): void;
  /** Settles once the user has read it. */
  abstract alert(title: string, message: string, good: boolean): Promise<void>;
  /** The digest or cipher by which a secret leaves the device. */
  abstract seal(secret: string, type: HashType): string | Promise<string>;
  /** Characters that the servers don't want in free texts. */
  abstract readonly unwanted: RegExp;
  /** How many options of a long list are drawn before something is typed. */
  readonly firstOptions: number = Infinity;

  readonly questions = new OpenQuestions();

  /** Never fails. A list whose parameters are not there yet is not asked for. */
  loadLov(lov: LovReference['lov'], scope: FormScope): Observable<ListAnswer> {
    const req = filledRequest(lov, scope);
    if (!req) return of(NO_LIST);
    return this.list(lov.id, req).pipe(
      map((answer) => ({ ...NO_LIST, ...(typeof answer === 'string' ? { msg: answer } : { results: answer }) })),
      catchError((msg: string) => {
        this.showToast(msg);
        return of({ results: [], msg, isLost: true });
      }),
    );
  }
}

/** Puts the values of fields into a list's parameters. None when one that is needed is missing. */
export function filledRequest({ req, optionals }: LovReference['lov'], scope: FormScope): Raw | undefined {
  const model = scope.record.toModel();
  const filled: Record<string, unknown> = {};
  for (const [name, pattern] of Object.entries(req)) {
    const [, id] = typeof pattern === 'string' ? pattern.split(':') : [];
    if (id === undefined) {
      filled[name] = pattern;
      continue;
    }
    if (!(id in model)) return undefined;
    const value = model[id] ?? undefined;
    const mayBeEmpty = optionals.length ? optionals.includes(id) && value !== undefined : !isMandatory(id, scope);
    if ((value === undefined || value === '') && !mayBeEmpty) return undefined;
    filled[name] = isOption(value) ? text(value.key) : (value ?? '');
  }
  return filled;
}

function isMandatory(id: string, scope: FormScope): boolean {
  return scope.state(id)?.field.mandatory ?? false;
}
