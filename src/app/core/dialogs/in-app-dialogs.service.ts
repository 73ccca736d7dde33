/*
 * Opens the alert, confirm and information dialogs through the shared opener and turns their
 * closing into promises, and shows toasts in a snack bar. Each dialog first waits for an unread
 * report. Alerts and questions then close whatever else is open, while a report opens on top of
 * it.
 */
import { Injectable, inject } from '@angular/core';
import { MatSnackBar } from '@angular/material/snack-bar';
import { firstValueFrom } from 'rxjs';
import { AlertDialogComponent } from './alert-dialog/alert-dialog.component';
import { ConfirmDialogComponent } from './confirm-dialog/confirm-dialog.component';
import { DialogOpener } from './dialog-opener.service';
import { InfoDialogComponent, InfoDialogData } from './info-dialog/info-dialog.component';
import { OpenLayers } from './open-layers.service';

const TOAST_TIME = 8000;

/** The employee portal's dialogs where the phone has none of its own. */
@Injectable({ providedIn: 'root' })
export class InAppDialogs {
  private readonly opener = inject(DialogOpener);
  private readonly snackBar = inject(MatSnackBar);
  private readonly layers = inject(OpenLayers);

  /** Open while an action's outcome is shown. */
  private report?: Promise<unknown>;

  async confirm(
    data: { title: string; message: string; okTxt: string; cancelTxt: string },
    locked: boolean,
  ): Promise<boolean | undefined> {
    await this.reportRead();
    const rules = { alone: true, locked };
    const dialog = this.opener.open<ConfirmDialogComponent, boolean>(ConfirmDialogComponent, data, rules);
    return firstValueFrom(dialog.afterClosed());
  }

  async alert(data: { title: string; message: string; okTxt: string }): Promise<void> {
    await this.reportRead();
    await firstValueFrom(this.opener.open(AlertDialogComponent, data, { alone: true }).afterClosed());
  }

  /** True when its button closed it. */
  async info(data: InfoDialogData, locked: boolean): Promise<boolean> {
    await this.reportRead();
    const dialog = this.opener.open<InfoDialogComponent, false>(InfoDialogComponent, data, { locked });
    // Lets the report be closed from outside this class. Closing it there with false counts as its
    // button.
    this.layers.outcome = dialog;
    // The cleanup runs before `closed` settles, so whoever waits for the report finds the field
    // empty afterwards.
    const closed = firstValueFrom(dialog.afterClosed()).finally(() => {
      this.layers.outcome = undefined;
      this.report = undefined;
    });
    this.report = closed;
    // The button closes with false, so false means read. Being closed by a navigation gives
    // undefined, and the caller gets false.
    return (await closed) === false;
  }

  toast(message: string, action: string): void {
    this.snackBar.open(message, action, { duration: TOAST_TIME });
  }

  clearToast(): void {
    this.snackBar.dismiss();
  }

  /** What came next would close the report, and its reader take the action for undone. */
  private async reportRead(): Promise<void> {
    // Ends only because `info` empties the field on closing; a settled promise left there would
    // keep this looping forever.
    while (this.report) await this.report;
  }
}
