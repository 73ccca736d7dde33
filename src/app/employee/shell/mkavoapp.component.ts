/*
 * Holds the frame around the screens together. Its constructor connects the router, the
 * shared-data bus, native events and the idle countdown to the services that act on them. A route
 * activation resets the header, then puts the new addresses on the bus, whose record comes back to
 * adjust that header, and finally fetches the inbox count. The drawer's code is loaded only once
 * somebody is signed in.
 */
import { NgComponentOutlet } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  Type,
  afterNextRender,
  computed,
  effect,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivationEnd, NavigationSkipped, Router, RouterOutlet } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { timer } from 'rxjs';
import { Config } from '../../core/employee-configuration/config';
import { SourceDevice } from '../../core/employee-configuration/source-device';
import { DialogsService } from '../../core/dialogs/dialogs.service';
import { IdleCountdown } from '../../core/idle/idle-countdown';
import { DirectiveSharedDataService } from '../../core/inputs/directive-shared-data.service';
import { CustomRouteService } from '../../core/navigation/custom-route.service';
import { SharedDataService, SharedDataWrapper } from '../../core/navigation/shared-data.service';
import { SOMETHING_WENT_WRONG } from '../../core/request/server-text';
import { CSecurityService } from '../../core/security/csecurity.service';
import { User } from '../../core/employee-session/user';
import { NativeService } from '../../native/native.service';
import { BackKey } from './back-key.service';
import { BackgroundComponent } from './background/background.component';
import { ConfigurationLoad } from './configuration-load.service';
import { Connectivity } from './connectivity.service';
import { Drawer } from './drawer/drawer.service';
import { HeaderSettings } from './header/header-settings.service';
import { HeaderComponent } from './header/header.component';
import { InboxCount } from './inbox-count.service';
import { SignOut } from './sign-out.service';

/**
 * In milliseconds, counted from the creation of the shell.
 */
const FIRST_LOAD_DELAY = 2000;

/** The frame around every screen of the employee portal. */
@Component({
  selector: 'app-mkavoapp',
  imports: [BackgroundComponent, HeaderComponent, NgComponentOutlet, RouterOutlet, TranslatePipe],
  templateUrl: './mkavoapp.component.html',
  styleUrl: './mkavoapp.component.scss',
  host: { '(window:online)': 'connectivity.onOnline()', '(window:offline)': 'connectivity.onOffline()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MkavoappComponent {
  private readonly native = inject(NativeService);
  private readonly config = inject(Config);
  private readonly dialogs = inject(DialogsService);
  private readonly user = inject(User);
  private readonly routes = inject(CustomRouteService);
  private readonly sharedData = inject(SharedDataService);
  private readonly focusedField = inject(DirectiveSharedDataService);
  private readonly drawer = inject(Drawer);
  private readonly header = inject(HeaderSettings);
  private readonly inboxCount = inject(InboxCount);
  protected readonly connectivity = inject(Connectivity);

  private readonly content = viewChild.required<ElementRef<HTMLElement>>('content');

  protected readonly isBusy = this.dialogs.busy;
  protected readonly hasHeader = computed(() => this.header.shown().header);
  /**
   * Null until the drawer's code has arrived, and kept from then on, also across a sign-out.
   */
  protected readonly drawerComponent = signal<Type<unknown> | null>(null);

  constructor() {
    // A computed of its own, so that other changes to the session do not run the effect again
    // while the answer stays the same.
    const isSignedIn = computed(() => this.user.getUserType() !== '');
    effect(() => {
      // Reading isOpen here makes the effect depend on it, so after a failed load a tap on the
      // menu button runs it again. Once the component is there, the condition stops before that
      // read and opening the drawer no longer matters.
      if (isSignedIn() && !this.drawerComponent()) void this.fetchDrawer(this.drawer.isOpen());
    });

    const signOut = inject(SignOut);
    new IdleCountdown(this.config.getSessionTimeout(), () => signOut.expire()).restart();

    afterNextRender(() => this.dialogs.preload());

    // Injected here because inject works only while the constructor runs, not in the callbacks
    // below.
    const load = inject(ConfigurationLoad);
    const backKey = inject(BackKey);
    timer(FIRST_LOAD_DELAY)
      .pipe(takeUntilDestroyed())
      .subscribe(() => load.getAppConfiguration());
    this.native
      .events('backButton')
      .pipe(takeUntilDestroyed())
      .subscribe(() => backKey.onBackKeyDown());
    this.native
      .events('keyboardWillShow')
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.native.tell('Keyboard.shrinkView'));
    // Has to be called from the constructor, since it calls inject itself.
    this.identifyDevice();

    this.sharedData
      .getData()
      .pipe(takeUntilDestroyed())
      .subscribe((record) => this.fetchSharedData(record));
    inject(Router)
      .events.pipe(takeUntilDestroyed())
      .subscribe((event) => {
        // The router reports an activation for each level of the route tree. Only the innermost
        // one, without a child, carries the data of the screen.
        if (event instanceof ActivationEnd && !event.snapshot.firstChild) this.getRouteData(event);
        else if (event instanceof NavigationSkipped) this.scrollToTop();
      });
  }

  /** Its code comes with the session. Where that failed, each tap on the menu button asks again. */
  private async fetchDrawer(isWanted: boolean): Promise<void> {
    try {
      this.drawerComponent.set((await import('./drawer/drawer.component')).DrawerComponent);
    } catch {
      // A load that was merely prepared at sign-in fails silently. If the drawer was opened, it is
      // closed again, which also makes the next tap a change that starts a new attempt.
      if (!isWanted) return;
      this.drawer.close();
      this.dialogs.showToast(SOMETHING_WENT_WRONG);
    }
  }

  private scrollToTop(): void {
    this.content().nativeElement.scrollTop = 0;
  }

  private getRouteData({ snapshot }: ActivationEnd): void {
    // Has to come before the update below: that update leads to adjust, which fills in title, bell
    // and logout, and takeRoute would wipe them out again.
    this.header.takeRoute(snapshot.data);
    this.focusedField.resetData();
    const currentRouteUrl = this.routes.getCurrentRouteUrl();
    this.sharedData.update({ previousRouteUrl: this.routes.getPreviousRouteUrl(), currentRouteUrl });
    this.scrollToTop();
    // Called for each screen, not just the home screen, because elsewhere it cancels a request
    // that is still running.
    this.inboxCount.fetch(currentRouteUrl);
  }

  /** The drawer follows the session by itself: its event has only to be taken off the bus. */
  private fetchSharedData(record: SharedDataWrapper): void {
    this.header.adjust(record);
    if (record.listener === 'closeDrawer') this.drawer.close();
    if (record.listener === 'closeDrawer' || record.listener === 'refreshDrawer') {
      // This update calls the method again at once. The listener is then empty and matches neither
      // event, so it ends there.
      this.sharedData.update({ listener: '' });
    }
  }

  /** What fails here leaves gaps in the device's identity and nothing else. */
  private identifyDevice(): void {
    const { device, isDevice, platform } = this.native;
    if (!device || !isDevice) return;
    const source = inject(SourceDevice);
    document.body.classList.add(platform);
    source.parseJSONObject(device);
    // Neither of the two lookups waits for the other, and each swallows its own failure, so one
    // can fail while the other still delivers.
    this.connectivity.checkConnection().catch(() => undefined);
    inject(CSecurityService)
      .getDeviceInfo()
      .then((info) => source.takeDeviceInfo(info))
      .catch(() => undefined);
  }
}
