import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { NativeService } from '../../native/native.service';
import { OpenLayers } from '../dialogs/open-layers.service';
import { AnimationControllerService } from './animation-controller.service';
import { URLMapping } from './url-mapping';

/**
 * The employee portal's own history: paths, bottom first. Every move replaces the web view's entry, so that its own
 * back never leads anywhere.
 */
@Injectable({ providedIn: 'root' })
export class CustomRouteService {
  private readonly router = inject(Router);
  private readonly native = inject(NativeService);
  private readonly layers = inject(OpenLayers);
  private readonly animation = inject(AnimationControllerService);

  private customRouteHistory: string[] = [];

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
    // A second tap while the screen's code is still loading must not leave two of it to go back through.
    if (replace || path === this.getCurrentRouteUrl()) this.customRouteHistory.pop();
    this.customRouteHistory.push(path);
    this.show(path, 'left');
  }

  /** Never leaves the first screen: what back means there is the shell's business. */
  pop(): void {
    if (this.customRouteHistory.length < 2) return;
    this.customRouteHistory.pop();
    this.show(this.customRouteHistory.at(-1)!, 'right');
  }

  /** Cuts the history back to the path, or to the anchor with the path above it. */
  reset(path: string, anchor?: string): void {
    const cut = this.customRouteHistory.indexOf(anchor ?? path);
    if (anchor === undefined) {
      if (cut < 0) return;
      this.customRouteHistory.splice(cut);
    } else {
      this.customRouteHistory.splice(cut + 1);
    }
    this.customRouteHistory.push(path);
    this.show(path);
  }

  /** Where every sign-out ends, also from a history that never saw the landing page. */
  resetToLanding(): void {
    this.customRouteHistory = [URLMapping.LANDING];
    this.show(URLMapping.LANDING);
  }

  /** Starts the history at a screen that an address opened. */
  startWith(...paths: string[]): void {
    this.customRouteHistory = paths;
  }

  private show(path: string, slide?: 'left' | 'right'): void {
    this.native.tell('Keyboard.hide');
    this.layers.closeDialogs();
    if (slide) this.animation.setNativeAnimation(slide);
    void this.router.navigateByUrl(path, { replaceUrl: true });
  }
}
