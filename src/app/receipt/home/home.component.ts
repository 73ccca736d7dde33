/*
 * Waits for the portal's configuration and then sends two requests that don't depend on each
 * other, one for a critical notice and one for the payment figures. The notice is decoded, held
 * back until the open dialogs are closed, and shown; once confirmed, it leaves a mark in
 * `p2Session` that keeps `load` from asking for it again. The figures land in `stats`, while
 * `isLoading` tells whether an answer is still awaited. Either request may fail without stopping
 * the other.
 */
import { ChangeDetectionStrategy, Component, DestroyRef, effect, inject, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { MatButton } from '@angular/material/button';
import { MatTooltip } from '@angular/material/tooltip';
import { RouterLink } from '@angular/router';
import { finalize } from 'rxjs';
import { DialogOpener } from '../../core/dialogs/dialog-opener.service';
import { SheetOpener } from '../../core/dialogs/sheet-opener.service';
import { ENVIRONMENT } from '../../core/environment/environment';
import { rows, text } from '../../core/request/answer';
import { textFromBase64 } from '../../core/request/base64';
import { DepositorNotice } from '../core/dialogs/depositor-notice/depositor-notice.service';
import { P2DialogsService } from '../core/dialogs/p2-dialogs.service';
import { P2ReqResControllerService } from '../core/request/p2-reqres.controller.service';
import { P2LatestStats, usableStats } from '../core/state/latest-stats';
import { P2ConfigService } from '../core/state/p2-config.service';
import { p2Session } from '../core/state/storage-keys';
import { P2ActionTilesComponent } from '../core/widgets/action-tiles/p2-action-tiles.component';
import { P2CarouselSwiperComponent } from '../core/widgets/carousel/p2-carousel-swiper.component';
import { P2MobilePromptBottomSheet } from '../core/widgets/mobile-prompt/p2-mobile-prompt.component';
import { P2ContactUsComponent } from '../information/contact/p2-contact-us.component';
import { PortalShell } from '../shell/portal-shell';
import { P2NotificationsComponent } from './notifications/p2-notifications.component';
import { P2PaymentStepsComponent } from './payment-steps/p2-payment-steps.component';
import { FiguresComponent } from './statistics/figures.component';
import { P2MobStatsSwiperComponent } from './statistics/p2-mob-stats-swiper.component';

/** The receipt portal's home page, open to everybody. */
@Component({
  selector: 'app-home',
  imports: [
    FiguresComponent,
    MatButton,
    MatTooltip,
    P2ActionTilesComponent,
    P2CarouselSwiperComponent,
    P2ContactUsComponent,
    P2MobStatsSwiperComponent,
    P2NotificationsComponent,
    P2PaymentStepsComponent,
    RouterLink,
  ],
  templateUrl: './home.component.html',
  styleUrl: './home.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2HomeComponent {
  private readonly requests = inject(P2ReqResControllerService);
  private readonly sheets = inject(SheetOpener);
  private readonly opener = inject(DialogOpener);
  private readonly destroyRef = inject(DestroyRef);
  private readonly dialogs = inject(P2DialogsService);
  protected readonly notice = inject(DepositorNotice);
  protected readonly shell = inject(PortalShell);
  protected readonly isMobileApp = inject(ENVIRONMENT).isMobileApp;
  protected readonly isLoggedIn = inject(P2ConfigService).isLoggedIn;

  protected readonly stats = signal<P2LatestStats | undefined>(undefined);
  /**
   * True from the start, not from the sending of the request, so that the time spent waiting for
   * the configuration counts as loading too.
   */
  protected readonly isLoading = signal(true);

  constructor() {
    const { configLoaded } = inject(P2ConfigService);
    effect(() => {
      // Only `configLoaded` may start this effect again. Without `untracked`, a signal read on the
      // way through `load` would become a dependency too, and its changes would send both requests
      // again.
      if (configLoaded()) untracked(() => this.load());
    });
  }

  protected openMobilePromptBottomSheet(): void {
    this.sheets.open(P2MobilePromptBottomSheet, { data: false });
  }

  private load(): void {
    if (p2Session.get('l1-popup-dismissed') !== 'true') {
      this.requests
        .getCriticalNotifications({})
        .pipe(takeUntilDestroyed(this.destroyRef))
        .subscribe({ next: (notices) => void this.tell(noticeFrom(notices)), error: () => undefined });
    }
    // `finalize` runs on an answer, on a failure and on leaving the page, so `isLoading` can't
    // stay true. After a failure `stats` keeps its former value, which is undefined at the first
    // load; with `isLoading` false as well, `FiguresComponent` then renders nothing.
    this.requests
      .getLatestStats({})
      .pipe(
        finalize(() => this.isLoading.set(false)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({ next: (answer) => this.stats.set(usableStats(answer)), error: (text) => console.error(text) });
  }

  /** Once in a browser session: a sign-out doesn't bring it back. */
  private async tell(notice: string): Promise<void> {
    if (!notice) return;
    // At the first visit the latest features are shown.
    await this.opener.allClosed();
    // `takeUntilDestroyed` ends the subscription but not a promise that is already being awaited.
    // A visitor who left the page while another dialog was open would otherwise get the notice
    // elsewhere.
    if (this.destroyRef.destroyed) return;
    const isRead = await this.dialogs.alert('Information', notice, 'OK', { alone: false, locked: true });
    // The mark is set only on a truthy result of the dialog. Any other end leaves it unset, and
    // the next `load` asks for the notice again.
    if (isRead) p2Session.set('l1-popup-dismissed', 'true');
  }
}

/** Markup; empty when there is nothing to tell, or nothing that can be read. */
function noticeFrom(notices: unknown): string {
  // An answer without rows, or content that makes the decoding throw, ends as an empty text, at
  // which `tell` stops before it opens anything.
  try {
    return textFromBase64(text(rows(notices)[0]?.['a_content']));
  } catch {
    return '';
  }
}
