import { Injectable, inject, signal } from '@angular/core';
import { MatDialogRef } from '@angular/material/dialog';
import { MatSnackBar } from '@angular/material/snack-bar';
import { TranslateService } from '@ngx-translate/core';
import { Observable, firstValueFrom } from 'rxjs';
import { NativeService } from '../../native/native.service';
import { AlertDialogComponent } from './alert-dialog/alert-dialog.component';
import { ConfirmDialogComponent } from './confirm-dialog/confirm-dialog.component';
import { DialogOpener } from './dialog-opener.service';
import { InfoDialogComponent, InfoDialogData } from './info-dialog/info-dialog.component';

const DEFAULT_LOADER = 'Loading...';
const TOAST_TIME = 8000;
const NATIVE_TOAST_TIME = '10000';

/** How the employee portal talks to its user outside a screen: the phone's own boxes on a device. */
@Injectable({ providedIn: 'root' })
export class DialogsService {
  private readonly native = inject(NativeService);
  private readonly opener = inject(DialogOpener);
  private readonly snackBar = inject(MatSnackBar);
  private readonly translate = inject(TranslateService);

  private info?: MatDialogRef<InfoDialogComponent, false>;
  private spinner = 0;
  private readonly loading = signal(false);

  /** A loader is up. A browser draws none: controls that send must not act again meanwhile. */
  readonly busy = this.loading.asReadonly();

  async confirm(
    title: string,
    message: string,
    okTxt: string,
    cancelTxt: string,
    { locked = false } = {},
  ): Promise<boolean> {
    if (this.native.isDevice) {
      return (await this.native.call('Dialogs.confirm', title, message, [okTxt, cancelTxt])) === 1;
    }
    const data = { title, message, okTxt, cancelTxt };
    const dialog = this.opener.open<ConfirmDialogComponent, true>(ConfirmDialogComponent, data, {
      alone: true,
      locked,
    });
    return (await firstValueFrom(dialog.afterClosed())) === true;
  }

  async alert(title: string, message: string, okTxt: string): Promise<void> {
    if (this.native.isDevice) {
      await this.native.call('Dialogs.alert', title, message, okTxt);
      return;
    }
    const dialog = this.opener.open(AlertDialogComponent, { title, message, okTxt }, { alone: true });
    await firstValueFrom(dialog.afterClosed());
  }

  /**
   * Reports the outcome of an action, in the app on every platform. True when its button closed it; false when a
   * navigation took it away, after which the caller's next step must not follow.
   */
  async infoalert(
    title: string,
    statusTxt: string,
    message: string,
    close: string,
    flag = true,
    locked = true,
  ): Promise<boolean> {
    const data: InfoDialogData = { title, statusTxt, message, close, flag };
    const dialog = this.opener.open<InfoDialogComponent, false>(InfoDialogComponent, data, { locked });
    this.info = dialog;
    const answer = await firstValueFrom(dialog.afterClosed());
    if (this.info === dialog) this.info = undefined;
    return answer === false;
  }

  /** Presses the button of an open information dialog. False when there is none. */
  acknowledgeInfo(): boolean {
    this.info?.close(false);
    return this.info !== undefined;
  }

  showToast(message: string, action = 'OK'): void {
    if (this.native.isDevice) this.native.tell('Toast.show', message, NATIVE_TOAST_TIME, 'center');
    else this.snackBar.open(message, action, { duration: TOAST_TIME });
  }

  /** Not counted: one `hideLoader` takes it down, however often it was shown. */
  showLoader(title: string | null = null, text = DEFAULT_LOADER): void {
    this.loading.set(true);
    if (!this.native.isDevice) return;
    const shown = ++this.spinner;
    if (text !== DEFAULT_LOADER) {
      this.native.tell('Spinner.show', title, text);
      return;
    }
    void firstValueFrom(this.translate.get('LOADING_LOADER') as Observable<string>).then((translated) => {
      // The request may have ended while the text was looked up.
      if (shown === this.spinner) this.native.tell('Spinner.show', title, translated);
    });
  }

  hideLoader(): void {
    this.spinner++;
    this.loading.set(false);
    this.native.tell('Spinner.hide');
  }
}
