import { inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';

/** How far apart the two taps of a double tap are, in milliseconds and in pixels. */
const PAUSE = 300;
const REACH = 30;
/** What comes up over a screen: sheets, dialogs, lists and drawers, and their backdrops. */
const LAYERS = '.cdk-overlay-pane, .cdk-overlay-backdrop, mat-sidenav-container, dialog, [aria-modal=true]';

interface Tap extends Pick<MouseEvent, 'timeStamp' | 'clientX' | 'clientY'> {
  /** A button is the same whatever it shows. */
  pressed: Element;
  layer: Element | null;
}

/**
 * A double tap means what lay under its first tap. The second one must do nothing on whatever has come up meanwhile.
 * Keys and screen readers press without a pointer, and always count.
 */
export function ignoreSecondTaps(): void {
  let first: Tap | undefined;
  let touch: Tap | undefined;
  let hasScreenChanged = false;

  inject(Router).events.subscribe((event) => {
    if (event instanceof NavigationEnd) hasScreenChanged = true;
  });

  // Not known at the touch: a busy phone reports both touches before the first click.
  const isSlip = (event: MouseEvent) => {
    if (!first || !touch || !follows(touch, first)) return false;
    // Steps share their screen's address: they are told by the button that has gone with the last one.
    return hasScreenChanged || !first.pressed.isConnected || tapOf(event).layer !== first.layer;
  };

  const swallow = (event: Event) => {
    event.preventDefault();
    event.stopImmediatePropagation();
  };
  const capture = { capture: true };
  addEventListener('pointerdown', (event) => (touch = tapOf(event)), capture);
  // It would move the focus into a field, and bring the keyboard up.
  addEventListener('mousedown', (event) => isSlip(event) && swallow(event), capture);
  addEventListener(
    'click',
    (event) => {
      if (!event.detail) return;
      if (isSlip(event)) return swallow(event);
      hasScreenChanged = false;
      first = tapOf(event);
    },
    capture,
  );
}

function follows(second: Tap, first: Tap): boolean {
  const pause = second.timeStamp - first.timeStamp;
  return (
    pause >= 0 && pause < PAUSE && Math.hypot(second.clientX - first.clientX, second.clientY - first.clientY) < REACH
  );
}

function tapOf({ target, timeStamp, clientX, clientY }: MouseEvent): Tap {
  // An event may also be the document's own.
  const met = target instanceof Element ? target : document.documentElement;
  return { timeStamp, clientX, clientY, pressed: met.closest('button, a') ?? met, layer: met.closest(LAYERS) };
}
