import { Injectable, inject } from '@angular/core';
import { NavigationSkipped, ResolveEnd, Router } from '@angular/router';
import { NativeService } from '../../native/native.service';
import { OpenLayers } from '../dialogs/open-layers.service';
import { AnimationControllerService } from './animation-controller.service';
import { URLMapping } from './url-mapping';

/** What a move tells its navigation: the entries that will lie below the new screen. */
interface MoveInfo {
  below: readonly string[];
}

/**
 * The employee portal's own history: paths, bottom first. Every move replaces the web view's entry, so that its own
 * back never leads anywhere. The history follows once the code of the screen is there, so a screen that can't be
 * fetched leaves all as it was.
 */
@Injectable({ providedIn: 'root' })
export class CustomRouteService {
  private readonly router = inject(Router);
  private readonly native = inject(NativeService);
  private readonly layers = inject(OpenLayers);
  private readonly animation = inject(AnimationControllerService);

  private customRouteHistory: readonly string[] = [];

  constructor() {
    // Not at its end: the new screen reads the history when it is created. A guard may have led to another than asked.
    this.router.events.subscribe((event) => {
      if (event instanceof ResolveEnd) this.follow(event.urlAfterRedirects);
      else if (event instanceof NavigationSkipped) this.follow(event.url);
    });
  }

  getCurrentRouteUrl(): string | undefined {
    return this.customRouteHistory.at(-1);
  }

  getPreviousRouteUrl(): string | undefined {
    return this.customRouteHistory.at(-2);
  }

  contains(path: string): boolean {
    return this.customRouteHistory.includes(path);
  }

  push(path: string, replace = false): void {
    this.show(path, replace ? this.customRouteHistory.slice(0, -1) : this.customRouteHistory, 'left');
  }

  /** Never leaves the first screen: what back means there is the shell's business. */
  pop(): void {
    const path = this.getPreviousRouteUrl();
    if (path !== undefined) this.show(path, this.customRouteHistory.slice(0, -2), 'right');
  }

  /** Cuts the history back to the path, or to the anchor with the path above it. */
  reset(path: string, anchor?: string): void {
    const cut = this.customRouteHistory.indexOf(anchor ?? path);
    if (anchor !== undefined) this.show(path, this.customRouteHistory.slice(0, cut + 1));
    else if (cut >= 0) this.show(path, this.customRouteHistory.slice(0, cut));
  }

  /** Where every sign-out ends, also from a history that never saw the landing page. */
  resetToLanding(): void {
    this.show(URLMapping.LANDING, []);
  }

  /** Starts the history at a screen that an address opened. */
  startWith(...paths: string[]): void {
    this.customRouteHistory = paths;
  }

  private show(path: string, below: readonly string[], slide?: 'left' | 'right'): void {
    this.native.tell('Keyboard.hide');
    this.layers.closeDialogs();
    if (slide) this.animation.setNativeAnimation(slide);
    void this.router.navigateByUrl(path, { replaceUrl: true, info: { below } satisfies MoveInfo });
  }

  private follow(path: string): void {
    const { below } = (this.router.currentNavigation()?.extras.info ?? {}) as Partial<MoveInfo>;
    if (below) this.customRouteHistory = [...below, path];
  }
}
