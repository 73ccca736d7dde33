import { HttpContext, HttpEvent, HttpHandlerFn, HttpRequest, HttpResponse } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Observable, Subject, defer, finalize, tap } from 'rxjs';
import { AROUND_REQUEST } from '../../../core/request/portal-interceptor';
import { P2DialogsService } from '../dialogs/p2-dialogs.service';

const SESSION_ENDED = 203;

/** Requests behind whose back the screen stays free. */
const SILENT = ['gtw.pavex.statistics', 'pvx.carousel'];

/** Watches the requests of the receipt and vendor portals on their way through the web view's client. */
@Injectable({ providedIn: 'root' })
export class P2InterceptorService {
  private readonly dialogs = inject(P2DialogsService);

  /** Belongs on every request of these portals. */
  readonly mark = new HttpContext().set(AROUND_REQUEST, (request, next) => this.intercept(request, next));

  private readonly wanted = new Subject<{ toast: boolean }>();
  /** The shell signs out in the way of its portal. */
  readonly signOutWanted = this.wanted.asObservable();

  intercept(request: HttpRequest<unknown>, next: HttpHandlerFn): Observable<HttpEvent<unknown>> {
    const watched = next(request).pipe(
      tap({
        next: (event) => {
          if (event instanceof HttpResponse && event.status === SESSION_ENDED) this.wanted.next({ toast: false });
        },
      }),
    );
    if (request.method === 'GET' || SILENT.some((part) => request.url.includes(part))) return watched;
    return defer(() => {
      this.dialogs.showLoader();
      return watched.pipe(finalize(() => this.dialogs.hideLoader()));
    });
  }
}
