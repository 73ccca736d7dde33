import { Directive, ElementRef, Injector, afterNextRender, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router } from '@angular/router';

/** Menu, dialog and sheet while they are open: on its way out none of them is. */
const OPEN_LAYERS = '.mat-drawer-opened, .mdc-dialog--open, .mat-bottom-sheet-container-enter';

/**
 * On the element that says where one is. It takes the focus with each new screen but the first: screen readers tell of
 * the change, and the keyboard goes on from there. Who is in a menu or dialog by then stays there.
 */
@Directive({ selector: '[focusAfterNavigation]', host: { tabindex: '-1' } })
export class FocusAfterNavigationDirective {
  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const injector = inject(Injector);
    const router = inject(Router);
    const takeFocus = () => {
      if (!document.activeElement?.closest(OPEN_LAYERS)) element.focus({ preventScroll: true });
    };
    router.events.pipe(takeUntilDestroyed()).subscribe((event) => {
      if (!(event instanceof NavigationEnd) || !router.lastSuccessfulNavigation()?.previousNavigation) return;
      afterNextRender({ read: takeFocus }, { injector });
    });
  }
}
