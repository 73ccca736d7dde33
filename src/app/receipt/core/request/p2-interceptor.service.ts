import {
  HttpContext,
  HttpErrorResponse,
  HttpEvent,
  HttpHandlerFn,
  HttpRequest,
  HttpResponse,
} from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Observable, Subject, tap } from 'rxjs';
import { Router } from '@angular/router';
import { ConfigService } from '../../../core/portals/config.service';
import { AROUND_REQUEST } from '../../../core/request/portal-interceptor';
import { P2DialogsService } from '../dialogs/p2-dialogs.service';
import { isSignedIn, p2Session } from '../state/storage-keys';
import { CLIENT } from './request-headers';

const FORBIDDEN = 403;
const SESSION_ENDED = 203;

/** Watches the requests of the receipt and vendor portals on their way through the web view's client. */
@Injectable({ providedIn: 'root' })
export class P2InterceptorService {
  private readonly dialogs = inject(P2DialogsService);
  private readonly portals = inject(ConfigService);
  private readonly router = inject(Router);

  /** Belongs on every request of these portals. */
  readonly mark = new HttpContext().set(AROUND_REQUEST, (request, next) => this.intercept(request, next));

  private readonly wanted = new Subject<{ toast: boolean }>();
  /** The shell signs out in the way of its portal. */
  readonly signOutWanted = this.wanted.asObservable();

  intercept(request: HttpRequest<unknown>, next: HttpHandlerFn): Observable<HttpEvent<unknown>> {
    const client = request.headers.get(CLIENT) || p2Session.get('o_data_6');
    // An answer about another session, or a late one, says nothing of the one that is open now.
    const isCurrent = () => p2Session.get('o_data_6') === client;
    return next(request).pipe(
      tap({
        next: (event) => {
          if (event instanceof HttpResponse && event.status === SESSION_ENDED && isCurrent()) {
            this.wanted.next({ toast: false });
          }
        },
        error: (error: HttpErrorResponse) => {
          if (error.status === FORBIDDEN && isSignedIn() && isCurrent()) void this.offerSignOut();
        },
      }),
    );
  }

  private async offerSignOut(): Promise<void> {
    const signOut = await this.dialogs.infoConfirm(
      'Error',
      'Access to this resource is forbidden.',
      'You may go back to dashboard, or logout and try again',
      'Logout',
      'Back to Dashboard',
      {
        type: 'F',
        cancelled: () => void this.router.navigateByUrl(this.portals.isYELT() ? '/yelt-dashboard' : '/p2-dashboard'),
      },
    );
    if (signOut) this.wanted.next({ toast: true });
  }
}
