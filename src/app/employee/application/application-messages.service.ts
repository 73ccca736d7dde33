import { Injectable, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { DialogsService } from '../../core/dialogs/dialogs.service';
import { LostAnswer } from '../../core/request/lost-answer';

export interface Outcome {
  /** Keys of the group `INFO_ALERT`. */
  title?: string;
  status: string;
  message: string;
  applicationId?: string;
  failed?: boolean;
}

/** A translation key of the group `DIALOG`, or what a server says in its own words. */
export type Message = string | { text: string };

/** What application screens say outside their own page. */
@Injectable({ providedIn: 'root' })
export class ApplicationMessages {
  private readonly dialogs = inject(DialogsService);
  private readonly translate = inject(TranslateService);

  toast(message: Message): void {
    this.dialogs.showToast(this.said(message));
  }

  alert(title: string, message: Message, values?: Record<string, unknown>): Promise<void> {
    return this.dialogs.alert(this.said(title), this.said(message, values), this.said('OK_STATUS'));
  }

  /** Of a submission. Without an answer nobody knows whether it was taken: a second one might follow the first. */
  async tellFailure(failure: string | LostAnswer): Promise<void> {
    if (failure instanceof LostAnswer) await this.alert('ERROR_TITLE', 'LOST_ANSWER_MSG', { reason: failure.text });
    else this.toast({ text: failure });
  }

  confirm(message: string): Promise<boolean | undefined> {
    const [title, question, yes, no] = ['CONFIRM_TITLE', message, 'YES_STATUS', 'NO_STATUS'].map((key) =>
      this.said(key),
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

  private said(message: Message, values?: Record<string, unknown>): string {
    return typeof message === 'string' ? this.text(`DIALOG.${message}`, values) : message.text;
  }

  private text(key: string, values?: Record<string, unknown>): string {
    return this.translate.instant(key, values) as string;
  }
}
