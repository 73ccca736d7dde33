import { DestroyRef, Injectable, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { MatDialogRef, MatDialogState } from '@angular/material/dialog';
import { Router } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import { Observable, concat, concatMap, defer, toArray } from 'rxjs';
import { DialogsService } from '../../core/dialogs/dialogs.service';

export type FailureNotice = 'toast' | 'banner' | 'toast and banner';

export interface AccountAction<Result> {
  /** A translation key, or a text that is the same in every language; left out, the loader's usual text. */
  loader?: string;
  /** Computed one after the other. Nothing is sent unless all are there. */
  digests?: readonly Observable<string>[];
  send: (digests: string[]) => Observable<Result>;
  done: (result: Result) => void;
  /** "toast" when left out. */
  failure?: FailureNotice;
  /** Where a failed digest is shown in another way than a refusal. */
  digestFailure?: FailureNotice;
}

/**
 * Runs the requests of one account screen or dialog, which provides it: one at a time, and none outlives the screen.
 */
@Injectable()
export class AccountActions {
  private readonly dialogs = inject(DialogsService);
  private readonly translate = inject(TranslateService);
  private readonly router = inject(Router);
  private readonly destroyRef = inject(DestroyRef);
  private readonly dialog = inject(MatDialogRef, { optional: true });

  private readonly running = signal(false);

  /** The next screen may still be loading when an action has succeeded: no second one may start meanwhile. */
  readonly busy = computed(() => this.running() || this.router.currentNavigation() !== null);

  /** The text of the screen's error banner. It stays until the user closes it or tries anew. */
  readonly error = signal('');

  /** Ignored while another action runs. */
  run<Result>(action: AccountAction<Result>): void {
    if (this.busy() || this.isClosing()) return;
    const { loader, digests = [], send, done, failure = 'toast', digestFailure = failure } = action;
    let notice = digestFailure;

    this.error.set('');
    this.dialogs.clearToast();
    this.running.set(true);
    this.dialogs.showLoader(null, loader && (this.translate.instant(loader) as string));
    concat(...digests)
      .pipe(
        toArray(),
        concatMap((texts) =>
          defer(() => {
            notice = failure;
            return send(texts);
          }),
        ),
        takeUntilDestroyed(this.destroyRef),
        // An abandoned request ends without a result, and its loader must go all the same.
        toArray(),
      )
      .subscribe({
        next: (results) => {
          this.end();
          results.forEach(done);
        },
        error: (text: unknown) => {
          this.end();
          this.report(String(text), notice);
        },
      });
  }

  report(text: string, notice: FailureNotice): void {
    if (notice !== 'banner') this.dialogs.showToast(text);
    if (notice !== 'toast') this.error.set(text);
  }

  /** Tells of a success, by keys of the group `INFO_ALERT`. True when the user closed the dialog by its button. */
  reportSuccess(statusTxt: string, message: string): Promise<boolean> {
    const text = (key: string) => this.translate.instant(`INFO_ALERT.${key}`) as string;
    return this.dialogs.infoalert(text('INFO_TITLE'), text(statusTxt), text(message), text('INFO_STATUS'));
  }

  /** A dialog that is done can still be tapped while it fades. */
  private isClosing(): boolean {
    return !!this.dialog && this.dialog.getState() !== MatDialogState.OPEN;
  }

  private end(): void {
    this.running.set(false);
    this.dialogs.hideLoader();
  }
}
