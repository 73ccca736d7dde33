import { DestroyRef } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Observable, fromEvent, takeUntil } from 'rxjs';

/** The screen has become lower, as when a phone's keyboard comes up. A browser's bar that slides in doesn't count. */
export const keyboardUp = new Observable<void>((subscriber) => {
  let height = document.documentElement.clientHeight;
  return fromEvent(window, 'resize').subscribe(() => {
    const before = height;
    height = document.documentElement.clientHeight;
    if (height < before) subscriber.next();
  });
});

/** As long as it has the focus. A list goes where its input is, and the whole field may be higher than what is left. */
export function keepInSight(input: HTMLInputElement, destroyRef: DestroyRef): void {
  keyboardUp
    .pipe(takeUntil(fromEvent(input, 'blur')), takeUntilDestroyed(destroyRef))
    .subscribe(() => input.scrollIntoView({ block: 'nearest' }));
}
