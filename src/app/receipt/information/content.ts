import { Signal, inject } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { catchError, map, of, startWith, switchMap } from 'rxjs';
import { Raw, rows } from '../../core/request/answer';
import { P2DialogsService } from '../core/dialogs/p2-dialogs.service';
import { P2ReqResControllerService } from '../core/request/p2-reqres.controller.service';

/** A list that the servers keep for the public. */
export interface ContentRequest {
  operation:
    | 'getAboutUs'
    | 'getCircularPavex'
    | 'getFaqPavex'
    | 'getFaqSbi'
    | 'getHelpDesk'
    | 'getTableBanks'
    | 'getTableEgovModuleMail'
    | 'getTableEgovOfficer'
    | 'getTableNodalBank'
    | 'getTableNodalGovt';
  body: Readonly<Record<string, string>>;
}

/** The rows of the latest request; none before they have arrived. A failure is told by its text. */
export function contentOf(request: Signal<ContentRequest>): Signal<readonly Raw[]> {
  const requests = inject(P2ReqResControllerService);
  const dialogs = inject(P2DialogsService);
  const latest = toObservable(request).pipe(
    switchMap(({ operation, body }) =>
      requests[operation](body).pipe(
        map(({ data }) => rows(data)),
        catchError((text: string) => {
          dialogs.showToast(text);
          return of([]);
        }),
        startWith([]),
      ),
    ),
  );
  return toSignal(latest, { initialValue: [] });
}
