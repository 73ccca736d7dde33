/*
 * Builds the frame around the portal's screens and ties its session to what happens around them.
 * The constructor settles the mode, subscribes to the back key, to sign-out requests, to cleared
 * sessions and to the router, and then starts the portal. A navigation to a screen that is not the
 * portal's own goes through leaveFor, an elapsed idle countdown through expire. Both depend on
 * canReturn, which is never set back to true: once false, it bars the way back into the employee
 * portal.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { MatButton } from '@angular/material/button';
import { NavigationEnd, Router, RouterOutlet } from '@angular/router';
import { filter, map } from 'rxjs';
import { Config } from '../../core/employee-configuration/config';
import { OpenLayers } from '../../core/dialogs/open-layers.service';
import { User } from '../../core/employee-session/user';
import { ReqResControllerService } from '../../core/employee-requests/req-res-controller.service';
import { ENVIRONMENT } from '../../core/environment/environment';
import { IdleCountdown } from '../../core/idle/idle-countdown';
import { ConfigService } from '../../core/portals/config.service';
import { FocusAfterNavigationDirective } from '../../core/navigation/focus-after-navigation.directive';
import { isEmployeeRoute } from '../../core/navigation/route-header-data';
import { URLMapping } from '../../core/navigation/url-mapping';
import { NativeService } from '../../native/native.service';
import { P2NavService } from '../core/navigation/p2-nav.service';
import { P2InterceptorService } from '../core/request/p2-interceptor.service';
import { P2AuthService } from '../core/session/p2-auth.service';
import { P2BreadcrumbService } from '../core/state/p2-breadcrumb.service';
import { P2MenuItem } from '../core/state/menu-tree';
import { isSignedIn, p2Session, signedInUser } from '../core/state/storage-keys';
import { P2PaymentOverlayComponent } from '../core/widgets/p2-payment-overlay.component';
import { P2ProgressbarComponent } from '../core/widgets/p2-progressbar.component';
import { PortalBackKey } from './back-key.service';
import { DrawerComponent } from './drawer/drawer.component';
import { P2FooterComponent } from './footer/p2-footer.component';
import { HelpCornerComponent } from './help-corner/help-corner.component';
import { offerOnboarding } from './onboarding';
import { offerPhoneApp } from './phone-app-offer';
import { PortalExit } from './portal-exit.service';
import { PortalShell } from './portal-shell';
import { PortalStart, UNAVAILABLE } from './portal-start.service';
import { renewReturnedPage } from './returned-page';
import { TabGuard } from './tab-guard.service';
import { ToolbarComponent } from './toolbar/toolbar.component';

/** The frame of the receipt portal and of the vendor portal. Its mode is fixed when it is created. */
@Component({
  selector: 'app-pavexapp',
  imports: [
    DrawerComponent,
    FocusAfterNavigationDirective,
    HelpCornerComponent,
    MatButton,
    P2FooterComponent,
    P2PaymentOverlayComponent,
    P2ProgressbarComponent,
    RouterOutlet,
    ToolbarComponent,
  ],
  providers: [PortalStart, TabGuard, { provide: PortalShell, useExisting: PavexappComponent }],
  templateUrl: './pavexapp.component.html',
  styleUrl: './pavexapp.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PavexappComponent implements PortalShell {
  /**
   * Provided by this component, so each new frame begins with a fresh one.
   */
  protected readonly start = inject(PortalStart);
  protected readonly unavailable = UNAVAILABLE;
  private readonly portals = inject(ConfigService);
  private readonly router = inject(Router);
  private readonly nav = inject(P2NavService);
  private readonly exit = inject(PortalExit);
  private readonly auth = inject(P2AuthService);
  private readonly employee = inject(User);
  private readonly employeeRequests = inject(ReqResControllerService);
  private readonly layers = inject(OpenLayers);
  private readonly config = inject(Config);

  /**
   * Both flags must be set for the vendor portal. The value is read once, so later changes of the
   * signals do not switch a frame that is already drawn.
   */
  protected readonly isYelt = this.portals.isYELT() && this.portals.isPavex2();
  protected readonly isMobileApp = inject(ENVIRONMENT).isMobileApp;

  /**
   * Starts from the menu kept in session storage, so a reloaded page has entries at once; with
   * none stored the list is empty.
   */
  readonly navItems = signal<readonly P2MenuItem[]>(p2Session.get('hamburgerMenuDeatils') ?? []);

  /** Not once a session has ended here: whoever goes back then may be somebody else. */
  private canReturn = true;

  /** The employee screen that led here stays current until the portal's own has loaded. It must not show in here. */
  protected readonly hasOwnScreen = toSignal(this.router.events.pipe(map(() => this.isOwnScreen())), {
    initialValue: this.isOwnScreen(),
  });

  constructor() {
    // Brings the shared flag in line with the mode chosen above. Otherwise isYELT could stay true
    // without isPavex2, and the back key, which reads the flag itself, would follow the vendor
    // portal's rule in the receipt portal.
    if (!this.isYelt) this.portals.isYELT.set(false);
    // It follows the router from now on.
    inject(P2BreadcrumbService);

    const backKey = inject(PortalBackKey);
    inject(NativeService)
      .events('backButton')
      .pipe(takeUntilDestroyed())
      .subscribe(() => backKey.press());
    // The toast that comes with the request is passed on, so whoever asks for the sign-out decides
    // what the user is told.
    inject(P2InterceptorService)
      .signOutWanted.pipe(takeUntilDestroyed())
      .subscribe(({ toast }) => this.exit.sessionEnded(toast));
    // The filter lets a clearing count when a user is still recorded at that moment. One without a
    // signed-in user leaves the way back open.
    this.auth.sessionCleared
      .pipe(
        filter(() => signedInUser() !== undefined),
        takeUntilDestroyed(),
      )
      .subscribe(() => (this.canReturn = false));
    // By the browser's own way back, past the portal's first screen. The session must not wait there for the next user.
    this.router.events.pipe(takeUntilDestroyed()).subscribe((event) => {
      // By NavigationEnd the router's state already describes the new screen, so isOwnScreen
      // judges the destination and not the screen being left.
      if (event instanceof NavigationEnd && !this.isOwnScreen()) this.leaveFor(event.urlAfterRedirects);
    });
    renewReturnedPage();
    new IdleCountdown(this.config.getSessionTimeout(), () => this.expire());

    // Comes after the subscriptions, so that a sign-out request or navigation set off by the start
    // finds its listener.
    this.start.begin();
    // The feature list is for the receipt portal in the phone app, whereas the offer of the app
    // goes to browser users in both modes. Both calls stay in the constructor, since
    // offerOnboarding injects its dialog service.
    if (this.isMobileApp && !this.isYelt) offerOnboarding();
    if (!this.isMobileApp) offerPhoneApp();
  }

  logout(): Promise<boolean> {
    return this.exit.logout();
  }

  closeSideNav(): void {
    this.nav.closeNav();
  }

  /** An employee who is still signed in goes on where he was. */
  private leaveFor(address: string): void {
    // Any one of three conditions leads to the exit: the address is the landing page, a session
    // has ended in this frame, or no employee type is known. An employee whose session is intact
    // takes the other branch, where the portal's own session ends and its mode flag is cleared.
    if (address === URLMapping.LANDING || !this.canReturn || !this.employee.getUserType()) {
      this.exit.goToMkavo();
    } else {
      this.auth.end();
      this.portals.isPavex2.set(false);
    }
  }

  /** The employee portal's session may still be open behind this one. */
  private expire(): void {
    // Here the copy alone is dropped: no logout request is sent and canReturn keeps its value.
    if (this.start.isBeside) return this.exit.dropCopy();
    // Set before anything else is ended, so that a navigation following from the steps below
    // cannot lead back into the employee portal.
    this.canReturn = false;
    if (this.config.getLang()) {
      // The answer is not waited for, so the portal's own session ends regardless. The empty error
      // handler keeps a failed request from being reported as an unhandled error.
      this.employeeRequests.logout({}).subscribe({ next: () => this.layers.sheet?.dismiss(), error: () => undefined });
    }
    // With nobody signed in to the portal there is no session of its own to end, and the employee
    // logout above was all there was to do.
    if (isSignedIn()) this.exit.endSession();
  }

  private isOwnScreen(): boolean {
    // There is no child before the first navigation has finished, and that counts as not being an
    // own screen. This is also what hasOwnScreen starts from when the frame is created that early.
    const current = this.router.routerState.snapshot.root.firstChild;
    return current !== null && !isEmployeeRoute(current.data);
  }
}
