import { Injectable, inject } from '@angular/core';
import { Observable, catchError, map, of, throwError } from 'rxjs';
import { DialogsService } from '../../core/dialogs/dialogs.service';
import { ReqResControllerService } from '../../core/employee-requests/req-res-controller.service';
import { Raw, neededRecord, neededRows } from '../../core/request/answer';
import { LostAnswer } from '../../core/request/lost-answer';
import { readableFailure } from '../../core/request/readable-failure';
import { SOMETHING_WENT_WRONG } from '../../core/request/server-text';
import { SelfServiceRequest } from './acting-user';

type Ask<Question, Answer> = (question: Question) => Observable<Answer>;

/**
 * Lets a family of applications list its lookups and requests as a table: under our own names, with answers turned
 * into records. What fails does so with a text that is ready to show. An abandoned request completes without a value.
 */
@Injectable()
export abstract class ApplicationServer {
  protected readonly server = inject(ReqResControllerService);
  private readonly dialogs = inject(DialogsService);

  /** The keys map our names to the server's. */
  protected lookup<Key extends string, Row>(
    id: string,
    keys: Record<Key, string>,
    toRow: (raw: Raw) => Row,
  ): Ask<Record<Key, string>, Row[]> {
    return (values) => {
      const entries = Object.entries<string>(keys).map(([key, name]) => [name, values[key as Key]]);
      return this.server.getLov({ id, req: Object.fromEntries(entries) as Record<string, string> }).pipe(
        map((data) => neededRows(data).map(toRow)),
        readableFailure(),
      );
    };
  }

  /** Of lookups that answer one question: without a row they have failed. */
  protected first<Question, Row>(ask: Ask<Question, Row[]>): Ask<Question, Row> {
    return (question) =>
      ask(question).pipe(
        map(([row]) => {
          if (row === undefined) throw SOMETHING_WENT_WRONG;
          return row;
        }),
      );
  }

  protected record<Answer>(
    send: Ask<SelfServiceRequest, unknown>,
    toAnswer: (raw: Raw) => Answer,
  ): Ask<SelfServiceRequest, Answer> {
    return (request) =>
      send(request).pipe(
        map((data) => toAnswer(neededRecord(data))),
        readableFailure(),
      );
  }

  /** As `record`; but what was accepted with an answer that can't be read has still been accepted. */
  protected submission<Answer>(
    send: Ask<SelfServiceRequest, unknown>,
    toAnswer: (raw: Raw) => Answer,
  ): Ask<SelfServiceRequest, Answer> {
    const read = (data: unknown) => {
      try {
        return toAnswer(neededRecord(data));
      } catch (error) {
        console.error(error);
        throw new LostAnswer(SOMETHING_WENT_WRONG);
      }
    };
    return (request) => send(request).pipe(map(read));
  }

  /** For callers that go on without an answer. They tell the failure, or a toast does. */
  protected orNull<Question, Answer>(ask: Ask<Question, Answer>, { toast = false } = {}): Ask<Question, Answer | null> {
    return (question) =>
      ask(question).pipe(
        catchError((failure: unknown) => {
          if (typeof failure !== 'string') return throwError(() => failure);
          if (toast) this.dialogs.showToast(failure);
          return of(null);
        }),
      );
  }

  protected orEmpty<Question, Row>(ask: Ask<Question, Row[]>, options?: { toast: true }): Ask<Question, Row[]> {
    const rows = this.orNull(ask, options);
    return (question) => rows(question).pipe(map((answer) => answer ?? []));
  }
}
