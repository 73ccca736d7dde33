import { inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';

/** How far apart the two taps of a double tap are, in milliseconds and in pixels. */
const PAUSE = 300;
const REACH = 30;

/**
 * A double tap means what lay under its first tap. The second one must do nothing on a screen that has come up meanwhile.
 * Keys and screen readers press without a pointer, and always count.
 */
export function ignoreSecondTaps(): void {
  let first: { timeStamp: number; clientX: number; clientY: number } | undefined;
  let isSecond = false;
  let hasScreenChanged = false;

  inject(Router).events.subscribe((event) => {
    if (event instanceof NavigationEnd) hasScreenChanged = true;
  });

  const swallow = (event: Event) => {
    event.preventDefault();
    event.stopImmediatePropagation();
  };
  const capture = { capture: true };
  addEventListener(
    'pointerdown',
    (event) => {
      isSecond =
        first !== undefined &&
        event.timeStamp - first.timeStamp < PAUSE &&
        Math.hypot(event.clientX - first.clientX, event.clientY - first.clientY) < REACH;
    },
    capture,
  );
  // It would move the focus into a field, and bring the keyboard up.
  addEventListener('mousedown', (event) => isSecond && hasScreenChanged && swallow(event), capture);
  addEventListener(
    'click',
    (event) => {
      if (!event.detail) return;
      if (isSecond && hasScreenChanged) swallow(event);
      else hasScreenChanged = false;
      const { timeStamp, clientX, clientY } = event;
      first = { timeStamp, clientX, clientY };
    },
    capture,
  );
}
