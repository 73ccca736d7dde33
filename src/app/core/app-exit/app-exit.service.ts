import { Injectable, inject } from '@angular/core';
import { NativeService } from '../../native/native.service';
import { ENVIRONMENT } from '../environment/environment';

/** The ways out of the app. A browser can't close it: there it starts anew. */
@Injectable({ providedIn: 'root' })
export class AppExit {
  private readonly native = inject(NativeService);
  private readonly environment = inject(ENVIRONMENT);

  isRestarting = false;

  exit(): void {
    if (this.native.isDevice) this.native.tell('App.exit');
    else this.restart();
  }

  openStore(): void {
    const { androidStoreAddress, iosStorePage } = this.environment;
    if (this.native.isDevice) this.native.tell('App.openStore', this.native.isIos ? iosStorePage : androidStoreAddress);
    else this.restart();
  }

  /** For code that couldn't be fetched. Who is signed in to a portal that outlives its page stays so. */
  reload(): void {
    location.reload();
  }

  /** Loads the start address; nothing in memory survives. */
  restart(): void {
    this.isRestarting = true;
    location.replace(document.baseURI);
  }
}
