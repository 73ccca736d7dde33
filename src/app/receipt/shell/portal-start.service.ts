import { Location } from '@angular/common';
import { DestroyRef, Injectable, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { forkJoin, timer } from 'rxjs';
import { DEPLOYMENT_MODES, ENVIRONMENT } from '../../core/environment/environment';
import { Raw, rows, textsOf } from '../../core/request/answer';
import { OpenPortal } from '../core/vendor-servers/open-portal.service';
import { ConfigService } from '../../core/portals/config.service';
import { P2DialogsService } from '../core/dialogs/p2-dialogs.service';
import { loadJsonAsset } from '../core/request/json-asset';
import { P2ReqResControllerService } from '../core/request/p2-reqres.controller.service';
import { P2StorageService } from '../core/request/p2-storage.service';
import { P2CommonConfig } from '../core/state/common-config';
import { P2MenuItem, menuItemFrom } from '../core/state/menu-tree';
import { P2ConfigService } from '../core/state/p2-config.service';
import { PublicMenu } from '../core/session/public-menu.service';
import { readResultQuery } from '../core/state/result-query';
import { restoreSession } from '../core/state/session-copy';
import { removeSessionCopy } from '../core/state/session-copy-removal';
import { p2Session } from '../core/state/storage-keys';
import { SessionRestore } from './session-restore.service';
import { TabGuard } from './tab-guard.service';
import { reloadForVersion } from './version-check';

const MENU_DELAY = 500;
export const UNAVAILABLE = 'PAVEX2 services are unavailable at the moment.';

/** Brings the portal up: the servers' configuration first, then all that depends on it. Ends with its shell. */
@Injectable()
export class PortalStart {
  private readonly environment = inject(ENVIRONMENT);
  private readonly portals = inject(ConfigService);
  private readonly portal = inject(OpenPortal);
  private readonly requests = inject(P2ReqResControllerService);
  private readonly storage = inject(P2StorageService);
  private readonly state = inject(P2ConfigService);
  private readonly dialogs = inject(P2DialogsService);
  private readonly menu = inject(PublicMenu);
  private readonly session = inject(SessionRestore);
  private readonly tabGuard = inject(TabGuard);
  private readonly router = inject(Router);
  private readonly location = inject(Location);
  private readonly destroyRef = inject(DestroyRef);
  private readonly isTest = this.environment.p2deployMode === DEPLOYMENT_MODES.UAT;

  /** The session here is a copy, and goes on in another tab. Who came to that screen by himself has a history. */
  readonly isBeside = history.length === 1 && location.href.includes(BESIDE);

  /** The frame can be drawn: the configuration is there, and this tab holds the portal. */
  readonly isReady = signal(false);
  /** No configuration came. */
  readonly hasFailed = signal(false);
  readonly toolbarItems = signal<readonly P2MenuItem[]>([]);

  constructor() {
    // First of all: what the shell creates next reads the session.
    const returned = this.returnedPayment();
    if (returned) {
      restoreSession(returned);
      // In a new tab the app has started without knowing whose payment comes back.
      this.portals.isYELT.set(p2Session.get('vendorInFlag') === 'true');
    } else if (!this.isBeside) removeSessionCopy();
    // Digests of what was typed into fields that are empty now.
    p2Session.remove('o_data_5', 'o_l_data');
  }

  begin(): void {
    this.hasFailed.set(false);
    // An earlier shell of this page may have left its own.
    this.state.commonConfig.set(undefined);
    void this.storage.remove('pvx.toolbar', 'pvx.footer.links');

    this.portal
      .requests()
      .getPavexConfiguration({})
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({ next: (config) => this.goOn(config), error: () => this.giveUp() });
  }

  /** The payment with which a bank has sent the payer back. */
  private returnedPayment(): string | undefined {
    const { root, queryParams } = this.router.parseUrl(this.location.path());
    if (root.children['primary']?.toString() !== 'p2-paymentresult') return undefined;
    const query = readResultQuery(queryParams);
    const isReturn = query?.from === 'bank' || (query?.from === 'test bank' && this.isTest);
    return isReturn ? query.paymentId : undefined;
  }

  private goOn(config: P2CommonConfig): void {
    this.state.commonConfig.set(config);
    const settings = this.state.serverSettings();
    reloadForVersion(this.environment.appVersion, settings.latest_version);
    if (!isUnguarded(settings.ignore_session_for_routes)) this.tabGuard.start(settings.session_check_interval);
    this.session.announceEngineId();
    this.menu.restore();
    // Whether the menu is wanted depends on the session that the server confirms or not.
    forkJoin([this.session.loadSessionData(), timer(MENU_DELAY)])
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => void this.menu.loadPublicMenu());
    this.isReady.set(true);

    void this.storage.purgeAssetsOlderThan(Number(settings.refresh_cache_if_older_than));
    if (settings.logging_flag === 'N') silence();
    this.fetchCarouselItems();
    loadJsonAsset(this.requests, 'pvx.toolbar')
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe((items) => this.toolbarItems.set(items.map(menuItemFrom).filter(({ displayName }) => displayName)));
  }

  private giveUp(): void {
    this.hasFailed.set(true);
    void this.dialogs.infoalert(
      'Error!',
      UNAVAILABLE,
      'Please close this tab and try again later. We regret the inconvenience.',
      'OK',
      { flag: false },
    );
  }

  private fetchCarouselItems(): void {
    const fail = () => console.error('Error fetching carousel items! Invalid response received.');
    this.requests
      .fetchCarouselItems<Raw>({})
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: ({ carouselContent, carouselImages }) => {
          const images = rows(carouselImages).map((raw) => textsOf(raw, 'a_content'));
          this.state.carouselImages.set(images.filter(({ a_content }) => a_content));
          this.state.carouselContent.set(rows(carouselContent));
          if (!this.state.carouselImages().length) fail();
        },
        error: fail,
      });
  }
}

/** Opened beside a payment, which goes on in its own tab. */
const BESIDE = 'pvx.hoa.dtls.search';

function isUnguarded(pieces = ''): boolean {
  return [...pieces.split(','), BESIDE].some((piece) => piece.trim() && location.href.includes(piece.trim()));
}

/** For the rest of the page's life. Errors are still reported. */
function silence(): void {
  console.log = () => undefined;
  window.alert = () => undefined;
}
