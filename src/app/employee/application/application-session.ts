import { Injectable, OnDestroy, inject, signal } from '@angular/core';
import { EmptyError, NEVER, Observable, ReplaySubject, catchError, firstValueFrom, of, takeUntil } from 'rxjs';
import { countedLoader } from '../../core/dialogs/counted-loader';
import { DialogsService } from '../../core/dialogs/dialogs.service';
import { CustomRouteService } from '../../core/navigation/custom-route.service';
import { User } from '../../core/employee-session/user';
import { NativeService } from '../../native/native.service';
import { OpenedApplication } from '../menu/application-hand-over.service';
import { SelfServiceRequest, SelfServiceUser, actingUser } from './acting-user';
import { ApplicationMessages, Message } from './application-messages.service';
import { ApplicationMode } from './claim-actions';

/** What a screen does when an answer that it opens with doesn't come. */
export interface OpeningFailure {
  /** Shows why. */
  toast?: true;
  /** Can't go on: an alert with this key of the group `DIALOG`, or with the failure itself, leads back. */
  leave?: string | 'itsText';
}

/**
 * One visit of an application screen: who acts, what was opened, the requests under way and the way out. Each screen
 * provides its own: `providers: [APPLICATION_PROVIDERS]`.
 */
@Injectable()
export class ApplicationSession implements OnDestroy {
  private readonly routes = inject(CustomRouteService);
  private readonly dialogs = inject(DialogsService);
  private readonly messages = inject(ApplicationMessages);
  private readonly user = inject(User);
  private readonly opened = inject(OpenedApplication);

  readonly isApplicant = this.user.isApplicant();
  readonly actor: SelfServiceUser = actingUser(this.user);
  /** The employee's identifiers under the current role. */
  readonly extras = this.user.getCurrentRole()?.getExtras();
  readonly isDevice = inject(NativeService).isDevice;
  readonly heading = this.opened.heading;
  /** The application to load; none for a new one. */
  readonly taken = this.opened.taken;

  private readonly path = this.routes.getCurrentRouteUrl();
  private readonly closed = new ReplaySubject<void>(1);
  private readonly acting = signal(false);
  /** The application is on its way, from the choice of an action to its end: the form takes no input meanwhile. */
  readonly isFormClosed = signal(false);
  private isLeaving = false;
  private hasFailed = false;

  /** For requests that may outlive the screen. */
  readonly counted = countedLoader();

  /** An action of the user is under way: no other may start. */
  readonly busy = this.acting.asReadonly();

  ngOnDestroy(): void {
    this.isLeaving = true;
    this.closed.next();
  }

  modeOf(isNew: boolean): ApplicationMode {
    if (isNew) return 'new';
    return this.isApplicant ? 'applicant' : 'authority';
  }

  /** A request's body, with those fields of the acting user that the operation takes; all without a choice. */
  request<Data>(data: Data, ...fields: (keyof SelfServiceUser)[]): SelfServiceRequest<Data> {
    const user = fields.length ? Object.fromEntries(fields.map((field) => [field, this.actor[field]])) : this.actor;
    return { req: { data, user } };
  }

  /** Ends with the screen. For lookups that belong to no action; inside one, `ask` waits for the answer. */
  load<T>(source: Observable<T>, loader?: string): Observable<T> {
    return this.untilClosed(this.counted(source, loader));
  }

  /** For what a screen opens with. After a failure nothing follows, so that whoever waits for all never starts. */
  opening<T>(source: Observable<T>, { toast, leave }: OpeningFailure): Observable<T> {
    return this.load(source, 'LOAD_LOADER').pipe(
      catchError((failure: string) => {
        if (toast) this.messages.toast({ text: failure });
        if (leave) void this.failAndLeave(leave === 'itsText' ? { text: failure } : leave);
        return NEVER;
      }),
      takeUntil(this.closed),
    );
  }

  untilClosed<T>(source: Observable<T>): Observable<T> {
    return source.pipe(takeUntil(this.closed));
  }

  /** The answer. An abandoned request, or a closed screen, ends the action that waits for it. */
  ask<T>(source: Observable<T>, loader?: string): Promise<T> {
    return firstValueFrom(this.load(source, loader));
  }

  /** The answer, or nothing after a failure, which a toast tells. */
  askOrTell<T>(source: Observable<T>, loader?: string): Promise<T | undefined> {
    return this.ask(
      source.pipe(
        catchError((failure: string) => {
          this.messages.toast({ text: failure });
          return of(undefined);
        }),
      ),
      loader,
    );
  }

  /** Runs an action of the user, unless one is under way. */
  async act(action: () => Promise<unknown>): Promise<void> {
    if (this.acting()) return;
    this.acting.set(true);
    this.dialogs.clearToast();
    try {
      await this.unlessAbandoned(action);
    } finally {
      this.acting.set(false);
    }
  }

  /** Runs what the screen does by itself, such as its opening. */
  async unlessAbandoned(work: () => Promise<unknown>): Promise<void> {
    try {
      await work();
    } catch (error) {
      if (!(error instanceof EmptyError)) throw error;
    }
  }

  /** The screen can't go on. Of several failures at its opening only the first is told. */
  async failAndLeave(message: Message, title = 'ERROR_TITLE'): Promise<void> {
    if (this.hasFailed) return;
    this.hasFailed = true;
    await this.messages.alert(title, message);
    this.leave();
  }

  /** Goes back once, and only from this very screen. */
  leave(): void {
    if (this.isLeaving || this.routes.getCurrentRouteUrl() !== this.path) return;
    this.isLeaving = true;
    this.routes.pop();
  }
}
