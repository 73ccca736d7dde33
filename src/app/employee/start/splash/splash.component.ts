import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { catchError, forkJoin, of, switchMap, take } from 'rxjs';
import { Config } from '../../../core/configuration/config';
import { ErrorService } from '../../../core/employee-requests/error.service';
import { INBOXNOTIFICATION } from '../../../core/employee-requests/envelope';
import { ReqResControllerService } from '../../../core/employee-requests/req-res-controller.service';
import { CustomRouteService } from '../../../core/navigation/custom-route.service';
import { URLMapping } from '../../../core/navigation/url-mapping';
import { LanguageChoice } from '../../language-choice/language-choice.service';

/** Covers the time until the app knows its language and the servers' configuration. */
@Component({
  selector: 'app-splash',
  // The start page shows the same picture before the app is there.
  template: '<div class="start-picture"><div class="start-spinner"></div></div>',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SplashComponent {
  private readonly errors = inject(ErrorService);
  private readonly routes = inject(CustomRouteService);

  constructor() {
    const requests = inject(ReqResControllerService);
    const inboxTypes = inject(Config).isConfLoaded.pipe(
      take(1),
      switchMap(() => requests.getNotification({ id: INBOXNOTIFICATION.INBOXTYPE })),
      // The inbox fetches them itself when they are missing.
      catchError(() => of([])),
    );
    forkJoin([inject(LanguageChoice).restore(), inboxTypes])
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.hideSplash());
  }

  private hideSplash(): void {
    // A step on would close the dialog in which the server ends this start, and count as its answer.
    if (!this.errors.isDeciding) this.routes.push(URLMapping.LANGUAGE);
  }
}
