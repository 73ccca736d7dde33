/*
 * Shows the inbox as a sliding window of pages and opens single items from it. The first showing,
 * a change of type and a search go through restart(), scrolling goes through updateScroll(), and
 * both end in run(). That method holds the one load in progress, marks it with `loading` and
 * brings the pager's window into `items`. Once the rows are rendered, fillList() may ask for a
 * further page. The type and the search are given to Config on destruction, and the next instance
 * starts from them.
 */
import {
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  ElementRef,
  Injector,
  afterNextRender,
  computed,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { MatDialogRef, MatDialogState } from '@angular/material/dialog';
import { MatIconButton } from '@angular/material/button';
import { MatMenu, MatMenuItem, MatMenuTrigger } from '@angular/material/menu';
import { Router } from '@angular/router';
import { mdiFilterVariant, mdiMagnify } from '@mdi/js';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { Observable, Subscription, catchError, defer, finalize, of, switchMap, tap } from 'rxjs';
import { Config, InboxType } from '../../core/employee-configuration/config';
import { DialogOpener } from '../../core/dialogs/dialog-opener.service';
import { DialogsService } from '../../core/dialogs/dialogs.service';
import { INBOXNOTIFICATION } from '../../core/employee-requests/envelope';
import { InboxItem } from '../../core/employee-requests/inbox-item';
import { ReqResControllerService } from '../../core/employee-requests/req-res-controller.service';
import { IconComponent } from '../../core/icon/icon.component';
import { ScrollListener, ScrollReport } from '../../core/inputs/scroll-listener.directive';
import { CustomRouteService } from '../../core/navigation/custom-route.service';
import { NothingThereComponent } from '../../core/nothing-there/nothing-there.component';
import { User } from '../../core/employee-session/user';
import { FirstUseOverlayComponent } from '../first-use-overlay/first-use-overlay.component';
import { OverlayTipComponent } from '../first-use-overlay/overlay-tip.component';
import { APPLICATION_ROUTES } from '../menu/application-routes';
import { inSteps } from '../../core/lists/in-steps';
import { InboxCardsComponent } from './cards/inbox-cards.component';
import { ReadingPlaceDirective } from './cards/reading-place.directive';
import { isLarge } from './cards/row-height';
import { InboxRequest, NotificationService } from './notification.service';
import { NotifyDialogComponent } from './notify-dialog/notify-dialog.component';
import { SearchForm } from './search/employee-search-row';
import { SearchComponent } from './search/search.component';

/** What outlives the screen while an application opened from it is shown. */
interface NotificationState {
  notificationTypeKey: string;
  searchForm: SearchForm;
}

const NO_TYPE: InboxType = { key: '', val: '' };
const ALL_TYPES = 'ALL';
const SELF_SERVICE_ID = '100';
/** Percentages of the way down from which the next and the previous page are fetched. */
const NEAR_END = 75;
const NEAR_TOP = 25;

/** The requests that wait for the user. */
@Component({
  selector: 'app-notification',
  imports: [
    FirstUseOverlayComponent,
    IconComponent,
    InboxCardsComponent,
    MatIconButton,
    MatMenu,
    MatMenuItem,
    MatMenuTrigger,
    NothingThereComponent,
    OverlayTipComponent,
    ReadingPlaceDirective,
    ScrollListener,
    SearchComponent,
    TranslatePipe,
  ],
  templateUrl: './notification.component.html',
  styleUrl: './notification.component.scss',
  host: { class: 'page', '[class.large]': 'isLarge()', '(window:resize)': 'isLarge.set(measured())' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NotificationComponent {
  private readonly pager = inject(NotificationService);
  private readonly controller = inject(ReqResControllerService);
  private readonly config = inject(Config);
  private readonly user = inject(User);
  private readonly dialogs = inject(DialogsService);
  private readonly opener = inject(DialogOpener);
  private readonly routes = inject(CustomRouteService);
  private readonly router = inject(Router);
  private readonly translate = inject(TranslateService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly injector = inject(Injector);

  /**
   * Required queries throw when read before the first rendering, hence the afterNextRender in the
   * constructor.
   */
  private readonly scrolling = viewChild.required(ScrollListener);
  private readonly list = viewChild.required<ElementRef<HTMLElement>>('list');
  /**
   * Must stand before searchForm and typeKey, whose initial values are read from it.
   */
  private readonly kept = this.config.getNotificationState<NotificationState>();
  private load?: Subscription;
  /** From the answer of an item's dialog until the way to its application has begun. */
  private isLeaving = false;
  private opened?: MatDialogRef<NotifyDialogComponent, string | false>;

  /**
   * Changed in place and not a signal, so a new searchVal takes effect only when request() is next
   * built.
   */
  protected readonly searchForm = this.kept?.searchForm ?? { searchInput: '', searchVal: '' };
  protected readonly showSearch = signal(Boolean(this.searchForm.searchInput));
  protected readonly types = signal<readonly InboxType[]>(this.config.getInboxType());
  private readonly typeKey = signal(this.kept?.notificationTypeKey);
  /**
   * A key that is unset or not in the list falls back to the first type. With no types yet this is
   * NO_TYPE; as soon as they arrive it becomes their first entry, without typeKey being touched.
   */
  protected readonly type = computed(
    () => this.types().find(({ key }) => key === this.typeKey()) ?? this.types()[0] ?? NO_TYPE,
  );
  protected readonly showKind = computed(() => this.type().key === ALL_TYPES);
  protected readonly isApplicant = this.user.isApplicant();
  protected readonly items = signal<readonly InboxItem[]>([]);
  protected readonly loading = signal(false);
  /** Why the list couldn't be asked for: it may well hold something. */
  protected readonly failure = signal('');
  /** Places kept for the cards of the first page. */
  protected readonly awaited = [0, 1, 2, 3];
  protected readonly measured = isLarge;
  /**
   * The isLarge() called here is the imported function, not this signal; `measured` offers the
   * same function to the host's resize listener.
   */
  protected readonly isLarge = signal(isLarge());
  protected readonly icons = { mdiFilterVariant, mdiMagnify };

  constructor() {
    this.restart();
    // Not by the template, which would be checked at every report.
    afterNextRender(() => this.scrolling().scrolled.subscribe((report) => this.updateScroll(report)));
    // Keeps the key of the type in force rather than typeKey, which may still be unset.
    this.destroyRef.onDestroy(() => {
      const state: NotificationState = { notificationTypeKey: this.type().key, searchForm: this.searchForm };
      this.config.setNotificationState(state);
    });
  }

  protected setNotificationType({ key }: InboxType): void {
    this.dialogs.clearToast();
    this.typeKey.set(key);
    this.restart();
  }

  protected toggleSearchBar(): void {
    this.showSearch.update((shown) => !shown);
  }

  protected searchResult(value: string): void {
    this.dialogs.clearToast();
    this.searchForm.searchVal = value;
    this.restart();
  }

  /**
   * At 80 percent on the way down the next page is asked for, at 20 on the way up the previous
   * one; 80 on the way up does nothing.
   */
  private updateScroll({ direction, topDistance }: ScrollReport): void {
    // Without this, each report during a load would make run() drop that load and begin another.
    if (this.loading()) return;
    if (direction === 'down' && topDistance >= NEAR_END) this.loadNotificationScrollDown();
    else if (direction === 'up' && topDistance <= NEAR_TOP) this.loadNotificationScrollUp();
  }

  protected openNotification(item: InboxItem): void {
    // On the way to an application, a further tap must not open the next item over it.
    if (this.opened?.getState() === MatDialogState.OPEN || this.isLeaving || this.router.currentNavigation()) return;
    this.opened = this.opener.open<NotifyDialogComponent, string | false>(NotifyDialogComponent, item, {
      locked: true,
    });
    // False, undefined and empty text match no route, nor does a code that no route lists; the
    // user then stays in the inbox.
    const routeOf = (code?: string | false) =>
      APPLICATION_ROUTES.find(({ inboxCodes }) => code && inboxCodes.includes(code));
    // beforeClosed comes when closing starts, afterClosed when it has finished. In between the
    // dialog is no longer OPEN, so this flag has to hold off further taps.
    this.opened.beforeClosed().subscribe((code) => (this.isLeaving = routeOf(code) !== undefined));
    this.opened
      .afterClosed()
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe((code) => {
        const route = routeOf(code);
        if (route) this.routes.push(route.path);
        this.isLeaving = false;
      });
  }

  /** Takes the place of a load that is still running. */
  private restart(): void {
    // Emptied first, so that run() doesn't compare the fresh list with rows of the old one.
    this.items.set([]);
    // request() is called inside switchMap, when the types have been seen to; called earlier, it
    // could carry the empty key of NO_TYPE.
    this.run(this.fetchMissingTypes().pipe(switchMap(() => this.pager.loadWhenScrollingDown(this.request(), true))));
  }

  private loadNotificationScrollDown(): void {
    if (this.pager.canLoadMore()) this.run(this.pager.loadWhenScrollingDown(this.request(), false));
  }

  /**
   * At the first item the pager answers with an error, which run() would show as a toast; the
   * check avoids asking.
   */
  private loadNotificationScrollUp(): void {
    if (this.pager.canLoadAtTop()) this.run(this.pager.loadWhenScrollingUp(this.request(), false));
  }

  private run(load: Observable<unknown>): void {
    // Has to come first: unsubscribing runs the old load's finalize, which hides the loader and
    // clears `loading`, and would undo the lines below if it came after them.
    this.load?.unsubscribe();
    this.dialogs.showLoader(null, this.translate.instant('LOAD_LOADER'));
    this.loading.set(true);
    this.failure.set('');
    // The pager has already moved its window when it emits, so getNotifications() includes the new
    // page while items() still holds the rows shown. finalize runs on completion, error,
    // replacement and destruction alike.
    this.load = load
      .pipe(
        switchMap(() => inSteps(this.items(), this.pager.getNotifications())),
        finalize(() => {
          this.dialogs.hideLoader();
          this.loading.set(false);
        }),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        next: (items) => {
          this.items.set(items);
          // This callback runs outside an injection context, so the injector must be passed along.
          afterNextRender(() => this.fillList(), { injector: this.injector });
        },
        error: (text: string) => {
          // `items` is left alone: after a failed further page the rows stay, and a later scroll
          // report can ask again.
          this.failure.set(text);
          this.dialogs.showToast(text);
        },
      });
  }

  /** What doesn't fill its frame can't be scrolled, and its next page would never be asked for. */
  private fillList(): void {
    // Renderings in the middle of a load end here; the one after its last rows finds `loading`
    // cleared.
    if (this.loading()) return;
    const { scrollHeight, clientHeight } = this.list().nativeElement;
    // scrollHeight is never less than clientHeight, so equality means that nothing overflows. The
    // page fetched leads back here, until the list overflows or canLoadMore() is false.
    if (scrollHeight <= clientHeight) this.loadNotificationScrollDown();
  }

  /** The start of the app fetches them, and goes on when it can't. */
  private fetchMissingTypes(): Observable<unknown> {
    return defer(() => {
      if (this.types().length) return of(this.types());
      // A failure counts as an empty list: the inbox is still asked for, with an empty inboxType,
      // and the next restart() tries the types again.
      return this.controller.getNotification({ id: INBOXNOTIFICATION.INBOXTYPE }).pipe(
        catchError((text: string) => {
          this.dialogs.showToast(text);
          return of([]);
        }),
        tap((types) => this.types.set(types)),
      );
    });
  }

  /**
   * Fills one of two ids: empId for a user of type '100', userId for others. Without a current
   * role both are empty. Text that was typed but not picked isn't sent, since only searchVal goes
   * along.
   */
  private request(): InboxRequest {
    const ids = this.user.getCurrentRole()?.getExtras();
    const isSelfService = this.user.getCurrentUser()?.getType() === SELF_SERVICE_ID;
    return {
      inboxType: this.type().key,
      roleId: this.user.getCurrentRoleId(),
      userId: isSelfService ? '' : (ids?.getUserId() ?? ''),
      empId: isSelfService ? (ids?.getEmpId() ?? '') : '',
      searchBy: this.searchForm.searchVal,
    };
  }
}
