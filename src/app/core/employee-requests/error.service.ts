import { Injectable, Injector, inject } from '@angular/core';
import { Subject } from 'rxjs';
import { AppExit } from '../app-exit/app-exit.service';
import { DialogTexts } from '../dialogs/dialog-texts.service';
import { DialogsService } from '../dialogs/dialogs.service';
import { CustomRouteService } from '../navigation/custom-route.service';
import { SharedDataService } from '../navigation/shared-data.service';
import { ConfigService } from '../portals/config.service';
import { SOMETHING_WENT_WRONG, statusText, textAfterCode } from '../request/server-text';
import { User } from '../employee-session/user';

/** Replies by which the server ends what the app is doing. */
const UPDATE_APP = 504;
const WIPE_DEVICE = 5032;
export const SESSION_ENDED: readonly unknown[] = [511, 203];

/** A wipe must not keep the app open for a storage that never answers. */
const LONGEST_WIPE = 5000;

type Effect = 'update' | 'wipe' | 'logout';

@Injectable({ providedIn: 'root' })
export class ErrorService {
  private readonly dialogs = inject(DialogsService);
  private readonly injector = inject(Injector);
  private readonly appExit = inject(AppExit);
  private readonly routes = inject(CustomRouteService);
  private readonly sharedData = inject(SharedDataService);
  private readonly texts = inject(DialogTexts);
  private readonly user = inject(User);
  private readonly portals = inject(ConfigService);

  /** The app goes on behind the store: whoever waits for an answer must ask again. */
  readonly sentToStore = new Subject<void>();

  /** Effects whose dialog is up or due. One after the other: a second dialog would close the first and answer it. */
  private readonly due = new Set<Effect>();
  private lastEffect = Promise.resolve();

  /** True while a dialog of this service decides how the app goes on; others must not offer their own way. */
  get isDeciding(): boolean {
    return this.due.size > 0;
  }

  parseError(status: number): string {
    return statusText(status);
  }

  /** The text to show for a refusal. Starts what its code asks for and doesn't wait for it. */
  parseMsg(errDesc: string | null | undefined, errCode?: unknown): string {
    if (errDesc === null || errDesc === undefined) return SOMETHING_WENT_WRONG;
    if (Number(errCode) === UPDATE_APP) this.decide('update', () => this.updateApp(errDesc));
    else if (Number(errCode) === WIPE_DEVICE) this.decide('wipe', () => this.wipe(errDesc));
    else if (SESSION_ENDED.includes(errCode)) this.decide('logout', () => this.forceLogout());
    return textAfterCode(errDesc) || SOMETHING_WENT_WRONG;
  }

  private decide(effect: Effect, run: () => Promise<void>): void {
    if (this.due.has(effect)) return;
    this.due.add(effect);
    this.lastEffect = this.lastEffect
      .then(run)
      .catch((error) => console.error(`The effect "${effect}" of a reply failed`, error))
      .finally(() => this.due.delete(effect));
  }

  private async updateApp(message: string): Promise<void> {
    const update = await this.dialogs.confirm('Error', message, 'Update', 'Exit', { locked: true });
    if (update) {
      this.appExit.openStore();
      this.sentToStore.next();
    } else {
      this.appExit.exit();
    }
  }

  private async wipe(message: string): Promise<void> {
    await this.alert(message);
    const waited = new Promise((resolve) => setTimeout(resolve, LONGEST_WIPE));
    await Promise.race([this.removeFiles().catch(console.error), waited]);
    this.user.clearInstance();
    this.appExit.exit();
  }

  /** Hardly anybody ever needs this code. */
  private async removeFiles(): Promise<void> {
    const { FileDirService } = await import('../files/file-dir.service');
    await this.injector.get(FileDirService).removeDirectory();
  }

  private async forceLogout(): Promise<void> {
    // Who is in another portal by now stays there, and signs in again when coming back.
    if (this.portals.isPavex2()) {
      this.user.clearInstance();
      return;
    }
    this.sharedData.update({ listener: 'closeDrawer' });
    await this.alert(...(await this.texts.of('SESSION_MSG')));
    this.user.clearInstance();
    this.routes.resetToLanding();
  }

  private async alert(message: string): Promise<void> {
    const [title, ok] = await this.texts.of('ERROR_TITLE', 'OK_STATUS');
    await this.dialogs.alert(title, message, ok);
  }
}
