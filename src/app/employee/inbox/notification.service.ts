import { Injectable, inject } from '@angular/core';
import { Observable, Subject, defer, map, takeUntil, tap, throwError } from 'rxjs';
import { INBOXNOTIFICATION } from '../../core/employee-requests/envelope';
import { InboxItem } from '../../core/employee-requests/inbox-item';
import { ReqResControllerService } from '../../core/employee-requests/req-res-controller.service';

export interface InboxRequest {
  inboxType: string;
  roleId: string;
  userId: string;
  empId: string;
  searchBy: string;
}

const PAGE_SIZE = 20;
const MAX_BUFFER_SIZE = 200;

/**
 * A window of whole pages that slides over the server's inbox. A fresh start ends whatever is still on its way, so
 * that no answer to an earlier question gets into the window.
 */
@Injectable({ providedIn: 'root' })
export class NotificationService {
  private readonly controller = inject(ReqResControllerService);
  private readonly freshStarts = new Subject<void>();

  private notifications: readonly InboxItem[] = [];
  /** Server positions, always whole pages apart: of the first item held, and just after the last. */
  private firstItemIndex = 0;
  private lastItemIndex = 0;
  private loadMore = true;

  getNotifications = () => this.notifications;
  canLoadAtTop = () => this.firstItemIndex > 0;
  canLoadMore = () => this.loadMore;

  /** Yields the page that was added at the end. */
  loadWhenScrollingDown(request: InboxRequest, reset: boolean): Observable<InboxItem[]> {
    return defer(() => {
      if (reset) this.reset();
      return this.fetch(request, this.lastItemIndex);
    }).pipe(
      tap((page) => {
        if (page.length < PAGE_SIZE) this.loadMore = false;
        if (this.lastItemIndex - this.firstItemIndex >= MAX_BUFFER_SIZE) {
          this.notifications = this.notifications.slice(PAGE_SIZE);
          this.firstItemIndex += PAGE_SIZE;
        }
        this.notifications = [...this.notifications, ...page];
        this.lastItemIndex += PAGE_SIZE;
      }),
    );
  }

  loadWhenScrollingUp(request: InboxRequest, reset: boolean): Observable<void> {
    return defer(() => {
      if (reset) this.reset();
      return this.canLoadAtTop()
        ? this.fetch(request, this.firstItemIndex - PAGE_SIZE)
        : throwError(() => "Can't load data with index less than 0");
    }).pipe(
      map((page) => {
        this.notifications = [...page, ...this.notifications.slice(0, MAX_BUFFER_SIZE - PAGE_SIZE)];
        this.firstItemIndex -= PAGE_SIZE;
        this.lastItemIndex -= PAGE_SIZE;
        this.loadMore = true;
      }),
    );
  }

  private reset(): void {
    this.freshStarts.next();
    this.notifications = [];
    this.firstItemIndex = 0;
    this.lastItemIndex = 0;
    this.loadMore = true;
  }

  private fetch(request: InboxRequest, startIndex: number): Observable<InboxItem[]> {
    const page = { startIndex: String(startIndex), maxLimit: String(PAGE_SIZE) };
    return this.controller
      .getNotification({ id: INBOXNOTIFICATION.INBOX, ...request, ...page })
      .pipe(takeUntil(this.freshStarts));
  }
}
