import { Injectable, Injector, inject, signal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Observable, firstValueFrom } from 'rxjs';
import { NativeService } from '../../native/native.service';
import { BROWSER_DIALOGS } from './browser-dialogs';
import type { InAppDialogs } from './in-app-dialogs.service';
import { OpenLayers } from './open-layers.service';

const DEFAULT_LOADER = 'Loading...';
const NATIVE_TOAST_TIME = 10_000;

/** How the employee portal talks to its user outside a screen: the phone's own boxes on a device. */
@Injectable({ providedIn: 'root' })
export class DialogsService {
  private readonly native = inject(NativeService);
  private readonly injector = inject(Injector);
  private readonly layers = inject(OpenLayers);
  private readonly translate = inject(TranslateService);

  private inAppDialogs?: Promise<InAppDialogs>;
  private spinner = 0;
  private readonly loading = signal(false);

  /** A loader is up. A browser draws none: controls that send must not act again meanwhile. */
  readonly busy = this.loading.asReadonly();

  /** True and false are its buttons; nothing when it was closed in another way. */
  async confirm(
    title: string,
    message: string,
    okTxt: string,
    cancelTxt: string,
    { locked = false } = {},
  ): Promise<boolean | undefined> {
    if (this.native.isDevice) {
      const pressed = await this.native.call('Dialogs.confirm', title, message, [okTxt, cancelTxt], locked);
      return pressed === 0 ? undefined : pressed === 1;
    }
    return (await this.inApp()).confirm({ title, message, okTxt, cancelTxt }, locked);
  }

  async alert(title: string, message: string, okTxt: string): Promise<void> {
    if (this.native.isDevice) await this.native.call('Dialogs.alert', title, message, okTxt);
    else await (await this.inApp()).alert({ title, message, okTxt });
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
    return (await this.inApp()).info({ title, statusTxt, message, close, flag }, locked);
  }

  /** Presses the button of an open information dialog. False when there is none. */
  acknowledgeInfo(): boolean {
    this.layers.outcome?.close(false);
    return this.layers.outcome !== undefined;
  }

  /** Answers that should say something may say nothing. */
  showToast(message: string, action = 'OK'): void {
    if (!message) return;
    if (this.native.isDevice) this.native.tell('Toast.show', message, NATIVE_TOAST_TIME);
    else void this.inApp().then((dialogs) => dialogs.toast(message, action));
  }

  /** For a new attempt: what the last one ended with is over. A phone's own toast can't be taken back. */
  clearToast(): void {
    void this.inAppDialogs?.then(
      (dialogs) => dialogs.clearToast(),
      () => undefined,
    );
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

  /** Loads what draws the in-app dialogs, before the network that a dialog may have to speak of is gone. */
  preload(): void {
    void this.inApp();
  }

  private async inApp(): Promise<typeof BROWSER_DIALOGS> {
    this.inAppDialogs ??= import('./in-app-dialogs.service').then((file) => this.injector.get(file.InAppDialogs));
    try {
      return await this.inAppDialogs;
    } catch {
      // The next dialog tries again.
      this.inAppDialogs = undefined;
      return BROWSER_DIALOGS;
    }
  }
}
