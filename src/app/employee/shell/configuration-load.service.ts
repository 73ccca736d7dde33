/*
 * Sends two requests in turn, both with the time of the last complete load from localStorage, and
 * announces success through isConfLoaded. A failure shows its text and leads to retryConfig, whose
 * question ends in a new load or in leaving the app. The flags hasFailed and isAsking keep this to
 * one question at a time; Connectivity reads isAsking too.
 */
import { formatDate } from '@angular/common';
import { Injectable, inject } from '@angular/core';
import { concatMap } from 'rxjs';
import { AppExit } from '../../core/app-exit/app-exit.service';
import { Config } from '../../core/employee-configuration/config';
import { DialogTexts } from '../../core/dialogs/dialog-texts.service';
import { DialogsService } from '../../core/dialogs/dialogs.service';
import { ErrorService } from '../../core/employee-requests/error.service';
import { ReqResControllerService } from '../../core/employee-requests/req-res-controller.service';

const LAST_LOAD_TIME = 'lastLoadTime';

/** Loads the servers' configuration, for which the splash screen waits, and offers another try when that fails. */
@Injectable({ providedIn: 'root' })
export class ConfigurationLoad {
  private readonly controller = inject(ReqResControllerService);
  private readonly config = inject(Config);
  private readonly errors = inject(ErrorService);
  private readonly dialogs = inject(DialogsService);
  private readonly texts = inject(DialogTexts);
  private readonly appExit = inject(AppExit);

  private hasFailed = false;

  constructor() {
    // While the error service decides, retryConfig stays silent; this is how a failed load starts
    // again afterwards.
    this.errors.sentToStore.subscribe(() => {
      if (this.hasFailed) this.getAppConfiguration();
    });
  }

  /** The question whether to try again is open. */
  isAsking = false;

  getAppConfiguration(): void {
    this.hasFailed = false;
    // Nothing stored, or a text that is no number, gives 0, the start of 1970.
    const lastLoad = Number(localStorage.getItem(LAST_LOAD_TIME)) || 0;
    const body = { lastLoadTm: String(lastLoad), lastLoadDttm: formatDate(lastLoad, 'yyyy/MM/dd HH:mm:ss', 'en-US') };

    this.controller
      .getConfiguration(body)
      .pipe(concatMap(() => this.controller.getPavexConfiguration(body)))
      .subscribe({
        next: () => {
          // Reached only when both requests have answered, so after a half-done load the old time
          // is sent again.
          localStorage.setItem(LAST_LOAD_TIME, String(Date.now()));
          this.config.isConfLoaded.next(true);
        },
        error: (text: string) => {
          this.hasFailed = true;
          this.dialogs.showToast(text);
          void this.retryConfig();
        },
      });
  }

  /** Only after a failed load: one that runs or is due needs no second beside it. */
  async retryConfig(): Promise<void> {
    if (!this.hasFailed || this.isAsking || this.errors.isDeciding) return;
    // Set before the first await, so a second call can't slip in while the texts are fetched.
    this.isAsking = true;
    const texts = await this.texts.of('ERROR_TITLE', 'ERROR_MSG', 'ERROR_STATUS', 'EXIT_STATUS');
    const again = await this.dialogs.confirm(...texts, { locked: true });
    // Cleared before the new load, whose failure could otherwise not ask again.
    this.isAsking = false;
    if (again) this.getAppConfiguration();
    else this.appExit.exit();
  }
}
