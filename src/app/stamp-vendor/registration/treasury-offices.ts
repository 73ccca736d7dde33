import { Observable, catchError, defer, throwError } from 'rxjs';
import { SOMETHING_WENT_WRONG } from '../../core/request/server-text';
import { P2ResponseBody } from '../../receipt/core/request/envelope';

/** The deployer's list beside the settings, in the form in which the servers send theirs. */
export function treasuryOffices(): Observable<P2ResponseBody> {
  return defer(read).pipe(
    catchError((failure: unknown) => {
      console.error(failure);
      return throwError(() => SOMETHING_WENT_WRONG);
    }),
  );
}

async function read(): Promise<P2ResponseBody> {
  const response = await fetch('treasury-offices.json');
  if (!response.ok) throw new Error(`treasury-offices.json: HTTP status ${response.status}`);
  return { status: 'S', data: await response.json() };
}
