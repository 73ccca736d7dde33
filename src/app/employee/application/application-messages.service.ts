import { Injectable, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { DialogsService } from '../../core/dialogs/dialogs.service';

export interface Outcome {
  /** Keys of the group `INFO_ALERT`. */
  title?: string;
  status: string;
  message: string;
  applicationId?: string;
  failed?: boolean;
}

/** What application screens say outside their own page. Keys are those of the group `DIALOG`. */
@Injectable({ providedIn: 'root' })
export class ApplicationMessages {
  private readonly dialogs = inject(DialogsService);
  private readonly translate = inject(TranslateService);

  toast(key: string): void {
    this.toastText(this.text(`DIALOG.${key}`));
  }

  /** For what a server says in its own words. */
  toastText(text: string): void {
    this.dialogs.showToast(text);
  }

  alert(title: string, message: string, values?: Record<string, unknown>): Promise<void> {
    return this.dialogs.alert(
      this.text(`DIALOG.${title}`),
      this.text(`DIALOG.${message}`, values),
      this.text('DIALOG.OK_STATUS'),
    );
  }

  confirm(message: string): Promise<boolean> {
    const [title, question, yes, no] = ['CONFIRM_TITLE', message, 'YES_STATUS', 'NO_STATUS'].map((key) =>
      this.text(`DIALOG.${key}`),
    );
    return this.dialogs.confirm(title!, question!, yes!, no!);
  }

  /** False when a navigation took the alert away: the step after it must not follow then. */
  showResponseAlert({ title, status, message, applicationId = '', failed = false }: Outcome): Promise<boolean> {
    const text = (key: string) => this.text(`INFO_ALERT.${key}`, { applicationId });
    return this.dialogs.infoalert(
      text(title ?? (failed ? 'INFO_ERROR_TITLE' : 'INFO_TITLE')),
      text(status),
      text(message),
      text('INFO_STATUS'),
      !failed,
    );
  }

  /** Reports what the server did, in its own words. */
  showSuccess(status: string, message: string): Promise<boolean> {
    const [title, statusText, close] = ['INFO_SUCCESS_TITLE', status, 'INFO_STATUS'].map((key) =>
      this.text(`INFO_ALERT.${key}`),
    );
    return this.dialogs.infoalert(title!, statusText!, message, close!);
  }

  private text(key: string, values?: Record<string, unknown>): string {
    return this.translate.instant(key, values) as string;
  }
}
