import { inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Observable, defer, finalize } from 'rxjs';
import { DialogsService } from './dialogs.service';

/** Lets a request keep the loader up, with a text of its own if need be. */
export type CountedLoader = <T>(request: Observable<T>, textKey?: string) => Observable<T>;

/**
 * One loader for all requests of a screen: it comes with the first and goes with the last, however each ends. What is
 * downloaded may outlive the screen. Needs an injection context.
 */
export function countedLoader(): CountedLoader {
  const dialogs = inject(DialogsService);
  const translate = inject(TranslateService);
  let open = 0;
  return (request, textKey) =>
    defer(() => {
      if (open++ === 0) {
        if (textKey) dialogs.showLoader(null, translate.instant(textKey) as string);
        else dialogs.showLoader();
      }
      return request.pipe(
        finalize(() => {
          if (--open === 0) dialogs.hideLoader();
        }),
      );
    });
}
