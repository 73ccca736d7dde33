import { Observable, fromEvent } from 'rxjs';

/** The screen has become lower, as when a phone's keyboard comes up. A browser's bar that slides in doesn't count. */
export const keyboardUp = new Observable<void>((subscriber) => {
  let height = document.documentElement.clientHeight;
  return fromEvent(window, 'resize').subscribe(() => {
    const before = height;
    height = document.documentElement.clientHeight;
    if (height < before) subscriber.next();
  });
});
