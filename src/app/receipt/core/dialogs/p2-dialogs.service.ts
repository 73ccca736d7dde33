import { Injectable, Type, inject, signal } from '@angular/core';
import { MatDialogConfig } from '@angular/material/dialog';
import { MatSnackBar } from '@angular/material/snack-bar';
import { Observable, defer, finalize, firstValueFrom, tap } from 'rxjs';
import { DialogOpener, OpeningRules } from '../../../core/dialogs/dialog-opener.service';
import { DialogsService } from '../../../core/dialogs/dialogs.service';
import { ENVIRONMENT } from '../../../core/environment/environment';
import { SOMETHING_WENT_WRONG } from '../../../core/request/server-text';
import { NativeService } from '../../../native/native.service';
import { PortalHome } from '../../../core/portals/portal-home.service';
import { ListItem } from '../state/common-config';
import { P2AlertListDialogComponent } from './alert-list/p2-alert-list-dialog.component';
import { P2AlertDialogComponent } from './alert/p2-alert-dialog.component';
import { ConfirmDialogData, P2ConfirmDialogComponent } from './confirm/p2-confirm-dialog.component';
import type { ReviewDialogData, ReviewEntry } from './form-confirm/p2-form-confirm-dialog.component';
import { P2InfoConfirmDialogComponent } from './info-confirm/p2-info-confirm-dialog.component';
import { P2InfoDialogComponent } from './info/p2-info-dialog.component';
import { textOfMarkup } from './markup';
import { P2OnboardDialogComponent } from './onboard/p2-onboard-dialog.component';
import { StatusType } from './status/status-dialog-frame.component';

const TOAST_TIME = 5000;
/** There is one thing to do in these: the typing can begin. */
const SECRET = [{ alone: true, locked: true }, { autoFocus: 'input' }] as const;
const REVIEW_SIZE = { width: '720px', maxWidth: 'calc(100vw - 32px)' };

export interface InfoConfirmOptions {
  type?: StatusType;
  locked?: boolean;
  isDangerous?: boolean;
  /** Hears of the second button itself, not of other ways out. */
  cancelled?: () => void;
  /** What the phone's back key answers. False is the second button. */
  back?: false;
}

export type ReviewOptions = Partial<Omit<ReviewDialogData, 'formData'>>;

const PLAIN_REVIEW: Omit<ReviewDialogData, 'formData'> = {
  title: '',
  viewOnly: false,
  okTxt: '',
  cancelTxt: '',
  extraTxt: '',
  titlecaseFlag: true,
  queryMappingObj: undefined,
  childFormData: [],
  childFieldResponse: [],
};

/** True for the main button; none for every other way out. */
export type Answer = Promise<true | undefined>;

/** How the receipt and vendor portals talk to their user outside a screen: in the app, on phones too. */
@Injectable({ providedIn: 'root' })
export class P2DialogsService {
  private readonly native = inject(NativeService);
  private readonly device = inject(DialogsService);
  private readonly opener = inject(DialogOpener);
  private readonly snackBar = inject(MatSnackBar);
  private readonly home = inject(PortalHome);
  private readonly isMobileApp = inject(ENVIRONMENT).isMobileApp;

  private readonly openLoaders = signal(0);
  /** Loaders shown and not yet hidden. Always 0 on a device, whose spinner isn't counted. */
  readonly loadingCount = this.openLoaders.asReadonly();

  /** Covers the screen while the payer is handed to the bank. */
  readonly showPaymentOverlay = signal(false);

  constructor() {
    // Back from the bank the browser shows the page as it was left, overlay included.
    addEventListener('pageshow', () => this.showPaymentOverlay.set(false));
  }

  confirm(
    title: string,
    message: string,
    okTxt: string,
    cancelTxt: string,
    { locked = true, isDangerous = false } = {},
  ): Answer {
    const data: ConfirmDialogData = { title, message, okTxt, cancelTxt, isDangerous };
    return this.ask(P2ConfirmDialogComponent, data, { alone: true, locked });
  }

  /** Opens on top of what is open. */
  infoConfirm(
    title: string,
    statusTxt: string,
    message: string,
    okTxt: string,
    cancelTxt: string,
    { type = 'S', locked = true, isDangerous, cancelled, back }: InfoConfirmOptions = {},
  ): Answer {
    const data = { title, statusTxt, message, okTxt, cancelTxt, type, isDangerous };
    return this.ask(P2InfoConfirmDialogComponent, data, { locked, back }, { cancelled });
  }

  alert(title: string, message: string, okTxt: string, { alone = true, locked = false } = {}): Answer {
    return this.ask(P2AlertDialogComponent, { title, message, okTxt }, { alone, locked, back: true });
  }

  async alertList(title: string, listItems: readonly ListItem[], okTxt: string): Promise<void> {
    await this.ask(P2AlertListDialogComponent, { title, listItems, okTxt }, { alone: true });
  }

  infoalert(
    title: string,
    statusTxt: string,
    message: string,
    close: string,
    { flag = true, type = (flag ? 'S' : 'F') as StatusType, locked = true, alone = true, showAction = true } = {},
  ): Answer {
    const data = { title, statusTxt, message, close: showAction ? close : undefined, type };
    return this.ask(P2InfoDialogComponent, data, { alone, locked, back: true });
  }

  onboardDialog(header: string, body: string, okText: string, { locked = true } = {}): Answer {
    return this.ask(P2OnboardDialogComponent, { header, body, okText }, { alone: true, locked });
  }

  // Loaded when asked for: few screens need them, and what they hold uses this service in turn.

  /** Has a filled form looked through before it is saved, or shows the details of a record. */
  conFirmForm(formData: readonly ReviewEntry[], options: ReviewOptions = {}): Answer {
    const given = Object.entries(options).filter(([, value]) => value !== undefined && value !== null);
    const data: ReviewDialogData = { ...PLAIN_REVIEW, ...Object.fromEntries(given), formData };
    return this.load(import('./form-confirm/p2-form-confirm-dialog.component'), (file) =>
      this.ask(file.P2FormConfirmDialogComponent, data, { alone: true, locked: !data.viewOnly }, REVIEW_SIZE),
    );
  }

  /** Yields the list itself, without the files that the user removed; none when it was dismissed. */
  fileDialog<File extends { name: string }>(
    fileObjArray: File[],
    title: string,
    okTxt: string,
    { locked = true, view }: { locked?: boolean; view?: (file: File) => void } = {},
  ): Promise<File[] | undefined> {
    return this.load(import('./file/p2-file-dialog.component'), (file) =>
      this.closing<File[]>(file.P2FileDialogComponent, { fileObjArray, title, okTxt, view }, { alone: true, locked }),
    );
  }

  /** For a dialog that leaves a secret's digest in the session: true once it stands there. */
  secretDialog(component: Type<unknown>, okTxt: string, cancelTxt: string): Answer {
    return this.ask(component, { okTxt, cancelTxt }, ...SECRET);
  }

  /** The portal's last word when a screen can't go on: it leads home. */
  async errorDialog(
    title = 'Something went wrong',
    message = 'Please try again later, and contact administrator if problem persists.',
  ): Promise<void> {
    if (await this.infoalert('Error', title, message, 'OK', { flag: false })) await this.home.open();
  }

  showToast(message: string, action = 'OK'): void {
    const horizontalPosition = this.isMobileApp ? 'end' : 'center';
    this.snackBar.open(message, action, { duration: TOAST_TIME, panelClass: 'snackbar', horizontalPosition });
  }

  /** For a new attempt: what the last one ended with is over. */
  clearToast(): void {
    this.snackBar.dismiss();
  }

  showLoader(title?: string, text?: string): void {
    if (this.native.isDevice) this.device.showLoader(title, text);
    else this.openLoaders.update((count) => count + 1);
  }

  hideLoader(): void {
    if (this.native.isDevice) this.device.hideLoader();
    else this.openLoaders.update((count) => Math.max(0, count - 1));
  }

  /** Shows the loader from the moment somebody listens until the first value or the end, whatever that is. */
  underLoader<Value>(work: Observable<Value>): Observable<Value> {
    return defer(() => {
      let shown = true;
      const hide = () => {
        if (shown) this.hideLoader();
        shown = false;
      };
      this.showLoader();
      // Before the listener hears of it: on a device a loader that it shows in turn would be hidden as well.
      return work.pipe(tap({ next: hide, error: hide }), finalize(hide));
    });
  }

  private async load<File, Result>(
    loading: Promise<File>,
    open: (file: File) => Promise<Result | undefined>,
  ): Promise<Result | undefined> {
    const file = await loading.catch(() => undefined);
    if (file) return open(file);
    this.showToast(SOMETHING_WENT_WRONG);
    return undefined;
  }

  private async ask(
    component: Type<unknown>,
    data: object,
    rules: OpeningRules,
    { cancelled, ...config }: MatDialogConfig & { cancelled?: () => void } = {},
  ): Promise<true | undefined> {
    const answer = await this.closing<boolean>(component, data, rules, config);
    if (answer === false) cancelled?.();
    return answer || undefined;
  }

  private closing<Value>(
    component: Type<unknown>,
    data: object,
    rules: OpeningRules,
    config?: MatDialogConfig,
  ): Promise<Value | undefined> {
    const named = { ariaLabel: nameOf(data), ...config };
    return firstValueFrom(this.opener.open<unknown, Value>(component, data, rules, named).afterClosed());
  }
}

/** Servers ask some questions without a title. Screen readers then say the question. */
function nameOf({ title, statusTxt, message }: { title?: string; statusTxt?: string; message?: string }) {
  return title ? undefined : statusTxt || textOfMarkup(message ?? '') || undefined;
}
