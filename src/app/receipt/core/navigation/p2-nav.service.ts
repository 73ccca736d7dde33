/*
 * Turns router events into signals: the end of a navigation updates the address, with redirects
 * applied, and the start of one closes the side menu.
 */
import { Injectable, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NavigationEnd, NavigationStart, Router } from '@angular/router';
import { filter, map } from 'rxjs';

/** Where the user is, and whether the side menu is open. */
@Injectable({ providedIn: 'root' })
export class P2NavService {
  private readonly router = inject(Router);

  /** Path and query. */
  readonly currentUrl = toSignal(
    this.router.events.pipe(
      filter((event) => event instanceof NavigationEnd),
      map(({ urlAfterRedirects }) => urlAfterRedirects),
    ),
    { initialValue: this.router.url },
  );

  readonly isOpen = signal(false);

  constructor() {
    // Reacts to the start, so the menu closes even when the navigation is then cancelled or fails.
    this.router.events.subscribe((event) => {
      if (event instanceof NavigationStart) this.closeNav();
    });
  }

  openNav(): void {
    this.isOpen.set(true);
  }

  closeNav(): void {
    this.isOpen.set(false);
  }
}
