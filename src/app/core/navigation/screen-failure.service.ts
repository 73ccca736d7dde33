import { Location } from '@angular/common';
import { Injectable, inject } from '@angular/core';
import { NavigationError, Router } from '@angular/router';
import { AppExit } from '../app-exit/app-exit.service';
import { DialogTexts } from '../dialogs/dialog-texts.service';
import { DialogsService } from '../dialogs/dialogs.service';

/** While one of these is shown, there is no screen yet to stay on. */
const START: readonly string[] = ['/', '/splash'];

/** Says so when a screen's code can't be fetched, and tries again. */
@Injectable({ providedIn: 'root' })
export class ScreenFailure {
  private readonly router = inject(Router);
  private readonly location = inject(Location);
  private readonly dialogs = inject(DialogsService);
  private readonly texts = inject(DialogTexts);
  private readonly appExit = inject(AppExit);

  private isTryingAgain = false;
  private latest?: number;

  async handle({ id, error, url }: NavigationError): Promise<void> {
    this.latest = id;
    console.error(error);
    const extras = this.router.currentNavigation()?.extras;
    if (!this.router.lastSuccessfulNavigation()) this.keepAddress();
    // A new version has taken the place of the files that this one knows: no further try would find them.
    if (this.isTryingAgain && (await this.isSiteThere())) {
      this.appExit.reload();
      return;
    }
    const isStart = START.includes(this.router.url);
    const leave = isStart ? 'EXIT_STATUS' : 'STAY_STATUS';
    const texts = await this.texts.of('ERROR_TITLE', 'ERROR_MSG', 'ERROR_STATUS', leave);
    let isWanted: boolean | undefined;
    // What else a portal says at its start may push the question away. That is no wish to leave.
    do isWanted = await this.dialogs.confirm(...texts, { locked: isStart });
    while (isWanted === undefined && this.latest === id && this.isStuck());
    if (isWanted) {
      this.isTryingAgain = true;
      await this.router.navigateByUrl(url, extras);
      this.isTryingAgain = false;
    } else if (isStart && isWanted === false) {
      this.appExit.exit();
    }
  }

  private isStuck(): boolean {
    return START.includes(this.router.url) && !this.router.currentNavigation();
  }

  /** With no screen to go back to, the router is about to put "/" in its place, where a reload ends the session. */
  private keepAddress(): void {
    const address = this.location.path(true);
    const state = this.location.getState();
    queueMicrotask(() => this.location.replaceState(address, '', state));
  }

  private async isSiteThere(): Promise<boolean> {
    try {
      return (await fetch(document.baseURI, { method: 'HEAD', cache: 'no-store' })).ok;
    } catch {
      return false;
    }
  }
}
