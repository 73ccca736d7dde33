/*
 * Shows one of two shells, chosen by the isPavex2 signal of the portal configuration, and keeps
 * the document's language in step with it. Arriving at the landing page sets the signal back to
 * false, which swaps the shell. The receipt shell is loaded on demand, with a picture if that
 * takes longer than 200 ms and a button to reload if it fails.
 */
import { ChangeDetectionStrategy, Component, effect, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import { MkavoappComponent } from './employee/shell/mkavoapp.component';
import { PavexappComponent } from './receipt/shell/pavexapp.component';
import { AppExit } from './core/app-exit/app-exit.service';
import { ignoreSecondTaps } from './core/navigation/second-tap';
import { URLMapping } from './core/navigation/url-mapping';
import { ConfigService } from './core/portals/config.service';
import { greetPhone } from './phone-start';

/** Holds exactly one of the two shells. */
@Component({
  selector: 'app-root',
  imports: [MkavoappComponent, PavexappComponent],
  template: `
    @if (portals.isPavex2()) {
      @defer (on immediate) {
        <app-pavexapp />
      } @loading (after 200ms) {
        <div class="start-picture"><div class="start-spinner"></div></div>
      } @error {
        <p>Something Went Wrong <button type="button" (click)="appExit.reload()">RETRY</button></p>
      }
    } @else {
      <app-mkavoapp />
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AppComponent {
  protected readonly portals = inject(ConfigService);
  protected readonly appExit = inject(AppExit);

  /**
   * Injecting, takeUntilDestroyed without an argument and effect all need the injection context,
   * so they can't move to a later callback as they are.
   */
  constructor() {
    ignoreSecondTaps();
    greetPhone();
    // Not the landing page's business: a shell that has just opened may still hold it while its own screen loads.
    inject(Router)
      .events.pipe(takeUntilDestroyed())
      .subscribe((event) => {
        // The address after redirects counts, so a route that leads on to the landing page is
        // noticed too. The match is exact: with a query added, the address would not count.
        if (event instanceof NavigationEnd && event.urlAfterRedirects === URLMapping.LANDING) {
          this.portals.isPavex2.set(false);
        }
      });

    const { currentLang } = inject(TranslateService);
    // Runs again when the language or the shell changes. With "ben" chosen, the document is marked
    // "bn" in the employee shell but "en" in the receipt shell.
    effect(() => {
      const isBengali = currentLang() === 'ben' && !this.portals.isPavex2();
      document.documentElement.lang = isBengali ? 'bn' : 'en';
    });
  }
}
