import { NgComponentOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, DestroyRef, Type, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { EMPTY, catchError, defer, forkJoin, of, startWith, switchMap, take, tap } from 'rxjs';
import { Config } from '../../../core/employee-configuration/config';
import { ErrorService } from '../../../core/employee-requests/error.service';
import { INBOXNOTIFICATION } from '../../../core/employee-requests/envelope';
import { ReqResControllerService } from '../../../core/employee-requests/req-res-controller.service';
import { spareMoment } from '../../../core/lists/spare-moment';
import { CustomRouteService } from '../../../core/navigation/custom-route.service';
import { URLMapping } from '../../../core/navigation/url-mapping';
import { LanguageChoice } from '../../language-choice/language-choice.service';

/** Covers the time until the app knows its language and the servers' configuration. */
@Component({
  selector: 'app-splash',
  // The start page shows the same picture before the app is there.
  template: `
    <div class="start-picture"><div class="start-spinner"></div></div>
    <div inert aria-hidden="true"><ng-container [ngComponentOutlet]="rehearsed()" /></div>
  `,
  imports: [NgComponentOutlet],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SplashComponent {
  private readonly destroyRef = inject(DestroyRef);
  protected readonly rehearsed = signal<Type<unknown> | null>(null);

  constructor() {
    const requests = inject(ReqResControllerService);
    const errors = inject(ErrorService);
    const routes = inject(CustomRouteService);

    const inboxTypes = defer(() => requests.getNotification({ id: INBOXNOTIFICATION.INBOXTYPE })).pipe(
      // The inbox fetches them itself when they are missing. But nobody gets past a server that ends this start.
      catchError(() => (errors.isDeciding ? EMPTY : of([]))),
    );
    const loaded = inject(Config).isConfLoaded.pipe(
      take(1),
      switchMap(() => errors.sentToStore.pipe(startWith(undefined))),
      switchMap(() => inboxTypes),
      take(1),
    );
    const language = inject(LanguageChoice)
      .restore()
      .pipe(tap(() => void this.rehearse()));
    forkJoin([language, loaded])
      .pipe(takeUntilDestroyed())
      .subscribe(() => routes.push(URLMapping.LANGUAGE));
  }

  /**
   * Draws the landing page once beneath the picture, while that waits anyway: its code, fonts and pictures are ready
   * when it comes, which saves a slow phone a part of a second.
   */
  private async rehearse(): Promise<void> {
    try {
      this.rehearsed.set((await import('../../landing/landing.component')).LandingComponent);
      spareMoment.pipe(takeUntilDestroyed(this.destroyRef)).subscribe(() => this.rehearsed.set(null));
    } catch {
      // The way there asks again, and tells.
    }
  }
}
