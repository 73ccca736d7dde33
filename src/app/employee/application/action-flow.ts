import { ApplicationRef, DestroyRef, inject } from '@angular/core';
import { EmptyError, Observable } from 'rxjs';
import { askBeforeLeaving } from '../../core/app-exit/ask-before-leaving';
import { SheetOpener } from '../../core/dialogs/sheet-opener.service';
import { LostAnswer } from '../../core/request/lost-answer';
import { readableFailure } from '../../core/request/readable-failure';
import { ActionSheetButton, FormsActionSheetComponent } from './action-sheet/forms-action-sheet.component';
import { ApplicationMessages } from './application-messages.service';
import { ApplicationSession } from './application-session';
import { DANGEROUS, Forwarding, SUBMISSIONS, SheetAction, SheetEntry, Submission } from './submissions';

export interface UploadResult {
  sent: number;
  failed: number;
}

export interface UploadSettings {
  /** Sends every file that waits. Opens no dialog: the flow tells the result. */
  send: (applicationNumber: string) => Promise<UploadResult>;
  /** A stored application's files go out before the list of authorities is asked for, or once one is chosen. */
  beforeForward: 'list' | 'send';
  /** What an error alert says when a failed upload stops a forward that has just saved; none shows no alert. */
  failedAfterSave: 'INFO_SAVE_STATUSTXT' | 'INFO_ERROR_STATUSTXT' | 'none';
  /** A new application's result is told while its files go out, not after them. */
  besideResult?: true;
}

/** Entries of the user. A form is such. */
export interface Entries {
  /** Not sent yet. */
  readonly dirty: boolean;
  markAsPristine?: () => void;
}

/** How a family of applications uses the common workflow. */
export interface FlowSettings<Choice> {
  sheet: readonly SheetEntry[];
  offered: () => readonly SheetAction[];
  isFormValid?: () => boolean;
  /** Inactive in the sheet, though the form is valid. */
  isHeldBack?: (action: SheetAction) => boolean;
  /** What a closed page would lose. */
  entries?: readonly Entries[];
  loaders: 'byAction' | 'plain';
  /** Chooses whom the application goes to; nothing ends the action. */
  choose: (forwarding: Forwarding) => Promise<Choice | undefined>;
  /** Yields the application's number once the screen has taken the answer. The flow tells its failures. */
  send: (submission: Submission, choice?: Choice) => Observable<string>;
  /** A refusal is told in an alert, too. */
  alertsFailures?: true;
  /** What else must hold before a decision; tells the user what is missing. */
  mayDecide?: (submission: Submission) => boolean | Promise<boolean>;
  /** What a save tells in place of the common text: a key of the group `INFO_ALERT`. */
  savedMessage?: () => string;
  /** Runs beside the result alert. */
  submitted?: (submission: Submission, applicationNumber: string) => void;
  /** For applications that can be saved: the number under which the server knows this one, empty while it is new. */
  storedNumber?: () => string;
  uploads?: UploadSettings;
}

/** From the user's choice to the result, the same for every application. Needs the screen's injection context. */
export class ActionFlow<Choice = unknown> {
  private readonly session = inject(ApplicationSession);
  private readonly messages = inject(ApplicationMessages);
  private readonly sheets = inject(SheetOpener);
  private readonly destroyRef = inject(DestroyRef);
  private readonly app = inject(ApplicationRef);

  constructor(private readonly settings: FlowSettings<Choice>) {
    askBeforeLeaving(() => settings.entries?.some(({ dirty }) => dirty) ?? false);
  }

  /** Offers what can be done now, and does what is chosen. */
  proceed(): Promise<void> {
    return this.session.act(async () => {
      const action = await this.chooseAction();
      if (action) await this.withFormClosed(() => this.perform(action));
    });
  }

  /** For screens with a button of their own in place of the sheet. */
  forward(): Promise<void> {
    return this.session.act(() => this.withFormClosed(() => this.forwardStored('forward')));
  }

  /** What was valid when the user went on is what goes out. */
  private async withFormClosed(work: () => Promise<void>): Promise<void> {
    this.session.isFormClosed.set(true);
    try {
      await work();
    } finally {
      this.session.isFormClosed.set(false);
    }
  }

  private async chooseAction(): Promise<SheetAction | undefined> {
    const { sheet, offered, isHeldBack } = this.settings;
    const isInvalid = !this.isFormValid();
    const actions = offered();
    const buttonList: ActionSheetButton[] = [
      { id: 0, name: 'CLOSE_BTN', hidden: false, disabled: false },
      ...sheet.map(({ action, name, needsValidForm }, position) => ({
        id: position + 1,
        name,
        hidden: !actions.includes(action),
        disabled: (!!needsValidForm && isInvalid) || !!isHeldBack?.(action),
        isDangerous: DANGEROUS.includes(action),
        // Beside a draft, what sends it is what most want.
        isMain: actions.includes('save') && (action === 'saveAndForward' || action === 'forward'),
      })),
    ];
    const chosen = await this.sheets.result<number>(FormsActionSheetComponent, { buttonList }, this.destroyRef);
    const entry = chosen ? sheet[chosen - 1] : undefined;
    // The form can be changed again while the sheet goes.
    return entry?.needsValidForm && !this.isFormValid() ? undefined : entry?.action;
  }

  private perform(action: SheetAction): Promise<void> {
    switch (action) {
      case 'save':
        return this.isNew() ? this.saveNew() : this.saveStored();
      case 'saveAndForward':
      case 'forward':
        return this.isNew() ? this.saveAndForward() : this.forwardStored('forward');
      case 'forwardForPermission':
      case 'forwardForApproval':
        return this.forwardStored(action);
      default:
        return this.decide(action);
    }
  }

  /** The limits of fields follow the last key press with the next rendering, and so do their checks. */
  private isFormValid(): boolean {
    this.app.tick();
    return this.settings.isFormValid?.() ?? true;
  }

  private isNew(): boolean {
    return this.settings.storedNumber?.() === '';
  }

  private async saveNew(): Promise<void> {
    const number = await this.submit('save');
    if (number === null) return;
    if (this.settings.uploads?.besideResult) {
      const [uploaded] = await Promise.all([this.settings.uploads.send(number), this.report('save', number)]);
      await this.reportUploads(uploaded);
    } else {
      await this.upload(number);
      await this.report('save', number);
    }
  }

  /** A failed upload doesn't stop the save: what was typed matters more. */
  private async saveStored(): Promise<void> {
    await this.upload(this.settings.storedNumber!());
    const number = await this.submit('save');
    if (number !== null) await this.report('save', number);
  }

  private async saveAndForward(): Promise<void> {
    const number = await this.submit('save');
    if (number !== null && (await this.uploadToForward(number, true))) await this.forwardStored('forward', number);
  }

  private async forwardStored(forwarding: Forwarding, stored = this.settings.storedNumber?.() ?? ''): Promise<void> {
    const { uploads, choose } = this.settings;
    const uploaded = async (when: UploadSettings['beforeForward']) =>
      uploads?.beforeForward !== when || (await this.uploadToForward(stored, false));

    if (!(await uploaded('list'))) return;
    const choice = await choose(forwarding);
    if (!choice || !(await uploaded('send'))) return;
    const number = await this.submit(forwarding, choice);
    if (number !== null) await this.report(forwarding, number);
  }

  private async decide(submission: Submission): Promise<void> {
    if (this.settings.mayDecide && !(await this.settings.mayDecide(submission))) return;
    if (SUBMISSIONS[submission].confirm && !(await this.messages.confirm('PERMISSION_MSG'))) return;
    const number = await this.submit(submission);
    if (number !== null) await this.report(submission, number);
  }

  /** Null after a failure: nothing may follow then. */
  private async submit(submission: Submission, choice?: Choice): Promise<string | null> {
    const loader = this.settings.loaders === 'byAction' ? SUBMISSIONS[submission].loader : undefined;
    const answer = this.settings.send(submission, choice).pipe(readableFailure());
    try {
      const number = await this.session.ask(answer, loader);
      this.settings.entries?.forEach((entries) => entries.markAsPristine?.());
      this.settings.submitted?.(submission, number);
      return number;
    } catch (failure) {
      if (failure instanceof EmptyError) throw failure;
      await this.tellFailure(failure as string | LostAnswer);
      return null;
    }
  }

  private async tellFailure(failure: string | LostAnswer): Promise<void> {
    await this.messages.tellFailure(failure);
    if (typeof failure === 'string' && this.settings.alertsFailures) {
      await this.messages.alert('ERROR_TITLE', { text: failure });
    }
  }

  private async report(submission: Submission, applicationId: string): Promise<void> {
    const { status, leaves, ...common } = SUBMISSIONS[submission];
    const message = (submission === 'save' && this.settings.savedMessage?.()) || common.message;
    const read = await this.messages.showResponseAlert({ status, message, applicationId });
    if (read && leaves) this.session.leave();
  }

  /** False when a file failed: then the application must not go out of the applicant's hands. */
  private async uploadToForward(number: string, hasJustSaved: boolean): Promise<boolean> {
    const { failed } = await this.upload(number);
    if (!failed) return true;
    const { failedAfterSave = 'none' } = this.settings.uploads ?? {};
    if (failedAfterSave !== 'none') {
      await this.messages.showResponseAlert({
        status: hasJustSaved ? failedAfterSave : 'INFO_ERROR_STATUSTXT',
        message: 'INFO_MSG_FILE_ERROR',
        failed: true,
      });
    }
    return false;
  }

  private async upload(number: string): Promise<UploadResult> {
    const result = (await this.settings.uploads?.send(number)) ?? { sent: 0, failed: 0 };
    await this.reportUploads(result);
    return result;
  }

  private async reportUploads({ sent, failed }: UploadResult): Promise<void> {
    if (!sent) return;
    const counts = { successCount: sent - failed, filesCount: sent };
    await this.messages.alert('UPLOAD_STATUS_TITLE', 'UPLOAD_STATUS_MSG', counts);
  }
}
