import { Injectable, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Observable, firstValueFrom } from 'rxjs';
import { AppExit } from '../app-exit/app-exit.service';
import { DialogsService } from '../dialogs/dialogs.service';
import { FileDirService } from '../files/file-dir.service';
import { CustomRouteService } from '../navigation/custom-route.service';
import { SharedDataService } from '../navigation/shared-data.service';
import { SOMETHING_WENT_WRONG, statusText, textAfterCode } from '../request/server-text';
import { User } from '../session/user';

/** Replies by which the server ends what the app is doing. */
const UPDATE_APP = 504;
const WIPE_DEVICE = 5032;
const SESSION_ENDED: readonly unknown[] = [511, 203];

/** A wipe must not keep the app open for a storage that never answers. */
const LONGEST_WIPE = 5000;

@Injectable({ providedIn: 'root' })
export class ErrorService {
  private readonly dialogs = inject(DialogsService);
  private readonly files = inject(FileDirService);
  private readonly appExit = inject(AppExit);
  private readonly routes = inject(CustomRouteService);
  private readonly sharedData = inject(SharedDataService);
  private readonly translate = inject(TranslateService);
  private readonly user = inject(User);

  /** True while a dialog of this service decides how the app goes on; others must not offer their own way. */
  isDeciding = false;

  parseError(status: number): string {
    return statusText(status);
  }

  /** The text to show for a refusal. Starts what its code asks for and doesn't wait for it. */
  parseMsg(errDesc: string | null | undefined, errCode?: number | string): string {
    if (errDesc === null || errDesc === undefined) return SOMETHING_WENT_WRONG;
    if (Number(errCode) === UPDATE_APP) void this.decide(() => this.updateApp(errDesc));
    else if (Number(errCode) === WIPE_DEVICE) void this.decide(() => this.wipe(errDesc));
    else if (SESSION_ENDED.includes(errCode)) void this.decide(() => this.forceLogout());
    return textAfterCode(errDesc) || SOMETHING_WENT_WRONG;
  }

  private async decide(effect: () => Promise<void>): Promise<void> {
    this.isDeciding = true;
    try {
      await effect();
    } finally {
      this.isDeciding = false;
    }
  }

  private async updateApp(message: string): Promise<void> {
    const update = await this.dialogs.confirm('Error', message, 'Update', 'Exit', { locked: true });
    if (update) this.appExit.openStore();
    else this.appExit.exit();
  }

  private async wipe(message: string): Promise<void> {
    await this.alert(message);
    const waited = new Promise((resolve) => setTimeout(resolve, LONGEST_WIPE));
    await Promise.race([this.files.removeDirectory(), waited]);
    this.user.clearInstance();
    this.appExit.exit();
  }

  private async forceLogout(): Promise<void> {
    this.sharedData.update({ listener: 'closeDrawer' });
    await this.alert(await this.text('DIALOG.SESSION_MSG'));
    this.user.clearInstance();
    this.routes.resetToLanding();
  }

  private async alert(message: string): Promise<void> {
    await this.dialogs.alert(await this.text('DIALOG.ERROR_TITLE'), message, await this.text('DIALOG.OK_STATUS'));
  }

  private text(key: string): Promise<string> {
    return firstValueFrom(this.translate.get(key) as Observable<string>);
  }
}
