import { Injectable } from '@angular/core';
import { PreloadingStrategy, Route } from '@angular/router';
import { EMPTY, Observable } from 'rxjs';

const NEXT: readonly (string | undefined)[] = ['language', 'landing'];

/** Fetches what follows the splash while the splash waits anyway. All other screens load when opened. */
@Injectable({ providedIn: 'root' })
export class NextScreens implements PreloadingStrategy {
  preload({ path }: Route, load: () => Observable<unknown>): Observable<unknown> {
    return NEXT.includes(path) ? load() : EMPTY;
  }
}
