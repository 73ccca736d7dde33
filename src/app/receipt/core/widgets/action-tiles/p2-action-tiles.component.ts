/*
 * Draws the tiles of `ACTION_TILES` as buttons and sends each click where it belongs: the service
 * search, the notification list, the statistics dialog or the entry opener. The tiles themselves
 * never change; the one thing the component keeps is whether the notifications were opened.
 * Notifications are taken from the state in `P2ConfigService`, while the statistics are requested
 * anew at each click.
 */
import { ChangeDetectionStrategy, Component, DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { MatTooltip } from '@angular/material/tooltip';
import { IconComponent } from '../../../../core/icon/icon.component';
import { P2DialogsService } from '../../dialogs/p2-dialogs.service';
import { EntryOpener } from '../../navigation/entry-opener.service';
import { P2ReqResControllerService } from '../../request/p2-reqres.controller.service';
import { P2LatestStats, usableStats } from '../../state/latest-stats';
import { P2ConfigService } from '../../state/p2-config.service';
import { p2Local } from '../../state/storage-keys';
import { ACTION_TILES, ActionTile } from './action-tiles';

/** The home page's ways into the portal's main services. Its content follows the first, which most come for. */
@Component({
  selector: 'p2-action-tiles',
  imports: [IconComponent, MatTooltip],
  template: `
    @for (tile of tiles; track tile.label; let first = $first) {
      <button
        type="button"
        class="tile"
        [class.lead]="first"
        [class.narrow-only]="tile.narrowOnly"
        [matTooltip]="tile.toolTip"
        (click)="open(tile)"
      >
        <app-icon [class.shaking]="isShaking(tile)" [path]="tile.icon" />
        <span>{{ tile.label }}</span>
      </button>
      @if (first) {
        <ng-content />
      }
    }
  `,
  styleUrl: './p2-action-tiles.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2ActionTilesComponent {
  private readonly state = inject(P2ConfigService);
  private readonly requests = inject(P2ReqResControllerService);
  private readonly dialogs = inject(P2DialogsService);
  private readonly entries = inject(EntryOpener);
  private readonly destroyRef = inject(DestroyRef);

  protected readonly tiles = ACTION_TILES;
  /**
   * A signal, so that the `OnPush` view is redrawn and the icon comes to rest once it is set.
   */
  private readonly isNotificationChecked = signal(false);

  /**
   * Only the notifications tile can come to rest: `Pay Now` has `shakes` but no action, so it goes
   * on shaking after the notifications were opened.
   */
  protected isShaking({ shakes, action }: ActionTile): boolean {
    return Boolean(shakes) && !(action === 'notifications' && this.isNotificationChecked());
  }

  /**
   * `action` and `crumb` are taken out, and `entry` keeps the rest, the route among it. Whether
   * somebody is signed in is read at the click, so a sign-in since the page was drawn counts.
   */
  protected open({ action, crumb = '', ...entry }: ActionTile): void {
    if (action === 'serviceSearch') this.entries.openServiceSearch(this.state.isLoggedIn(), crumb);
    else if (action === 'notifications') this.showNotifications();
    else if (action === 'statistics') this.showStatistics();
    else this.entries.openEntry(entry, crumb);
  }

  /**
   * Opening the list counts as having looked at it; the flag is set before the dialog and doesn't
   * wait for it to close. The dialog gets the notifications as they stand now, so later ones
   * appear at the next click.
   */
  private showNotifications(): void {
    p2Local.set('notificationChecked', 'true');
    this.isNotificationChecked.set(true);
    void this.dialogs.alertList('Notifications', this.state.notificationsDisplayedInModal(), 'OK');
  }

  /**
   * The subscription ends with the component, so a late answer opens no dialog over the next
   * screen. The empty error handler is needed because RxJS reports an error that nobody handles as
   * an uncaught one; for the user, a failed request simply shows nothing.
   */
  private showStatistics(): void {
    this.requests
      .getLatestStats({})
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({ next: (answer) => this.tell(usableStats(answer)), error: () => undefined });
  }

  /**
   * Without usable figures no dialog opens, rather than one with gaps.
   */
  private tell(stats?: P2LatestStats): void {
    if (!stats) return;
    const lines = [
      `Total Payments : <b>${stats.totalPayments}</b>`,
      `Payments Made Today : <b>${stats.dailyPayments}</b>`,
      `Total Registrations : <b>${stats.totalRegistrations}</b>`,
      `Amount Collected Today (₹) : <b>${stats.totalAmtCollectedToday}</b>`,
    ];
    void this.dialogs.onboardDialog('Statistics', lines.join('<br>'), 'OK');
  }
}
