import { Injectable, inject } from '@angular/core';
import { DialogTexts } from '../../core/dialogs/dialog-texts.service';
import { DialogsService } from '../../core/dialogs/dialogs.service';
import { ErrorService } from '../../core/employee-requests/error.service';
import { NativeService } from '../../native/native.service';
import { ConfigurationLoad } from './configuration-load.service';

/** Tells the user when the network goes and comes. */
@Injectable({ providedIn: 'root' })
export class Connectivity {
  private readonly native = inject(NativeService);
  private readonly dialogs = inject(DialogsService);
  private readonly texts = inject(DialogTexts);
  private readonly load = inject(ConfigurationLoad);
  private readonly errors = inject(ErrorService);

  private isAlerting = false;

  /** A phone that starts without network gets no event for it. */
  async checkConnection(): Promise<void> {
    if ((await this.native.call('Network.getConnectionType')) === 'none') await this.onOffline();
  }

  /** An alert would close the question that is open, and so answer it. */
  async onOffline(): Promise<void> {
    if (this.isAlerting || this.load.isAsking || this.errors.isDeciding) return;
    this.isAlerting = true;
    await this.dialogs.alert(...(await this.texts.of('NETWORK_TITLE', 'NETWORK_MSG', 'OK_STATUS')));
    this.isAlerting = false;
    await this.load.retryConfig();
  }

  async onOnline(): Promise<void> {
    this.dialogs.showToast(...(await this.texts.of('INTERNET_CONNECTION_MSG')));
  }
}
