import { Injectable, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { finalize } from 'rxjs';
import { AppExit } from '../../core/app-exit/app-exit.service';
import { DialogTexts } from '../../core/dialogs/dialog-texts.service';
import { DialogsService } from '../../core/dialogs/dialogs.service';
import { OpenLayers } from '../../core/dialogs/open-layers.service';
import { CustomRouteService } from '../../core/navigation/custom-route.service';
import { URLMapping } from '../../core/navigation/url-mapping';
import { User } from '../../core/employee-session/user';
import { isApplicationRoute } from '../menu/application-routes';
import { RoleEntry } from '../roles/role-entry.service';
import { Drawer } from './drawer/drawer.service';
import { SignOut } from './sign-out.service';

const { LANDING, LANGUAGE, DASHBOARD, ULVO, PROFILE } = URLMapping;
const EXIT_WINDOW = 8000;

/** What the phone's back key does, and the header's arrow with it. */
@Injectable({ providedIn: 'root' })
export class BackKey {
  private readonly routes = inject(CustomRouteService);
  private readonly drawer = inject(Drawer);
  private readonly open = inject(OpenLayers);
  private readonly signOut = inject(SignOut);
  private readonly user = inject(User);
  private readonly roles = inject(RoleEntry);
  private readonly dialogs = inject(DialogsService);
  private readonly texts = inject(DialogTexts);
  private readonly translate = inject(TranslateService);
  private readonly appExit = inject(AppExit);

  private layers: readonly (() => void)[] = [];
  private lastExitPress = 0;

  /** The first that applies acts. */
  private readonly rules: readonly { when: () => boolean; act: () => unknown }[] = [
    { when: () => this.layers.length > 0, act: () => this.layers.at(-1)!() },
    { when: () => this.open.topDialog() !== undefined, act: () => this.open.topDialog()?.close() },
    { when: () => this.drawer.isOpen(), act: () => this.drawer.close() },
    { when: () => this.open.sheet !== undefined, act: () => this.open.sheet?.dismiss() },
    { when: () => this.isOn(LANDING, LANGUAGE), act: () => this.pressAgainToExit() },
    { when: () => this.isOn(DASHBOARD, ULVO), act: () => this.signOut.logout() },
    { when: () => this.isOn(PROFILE) && this.isAbove(LANDING), act: () => this.signOut.logout() },
    { when: () => this.isOn(PROFILE), act: () => this.leaveUserIds() },
    { when: () => isApplicationRoute(this.routes.getCurrentRouteUrl()), act: () => this.leaveApplication() },
    { when: () => true, act: () => this.routes.pop() },
  ];

  onBackKeyDown(): void {
    // While the outcome of an action is shown, the key presses that dialog's button and nothing else.
    if (this.dialogs.acknowledgeInfo()) return;
    if (this.open.closePicker()) return;
    void this.rules.find((rule) => rule.when())!.act();
  }

  /** For a panel that a screen lays over itself: the key closes it. Answers how to give the key back. */
  takeOver(close: () => void): () => void {
    this.layers = [...this.layers, close];
    return () => (this.layers = this.layers.filter((layer) => layer !== close));
  }

  /** The logo's way, which asks before it loses what the key would ask about. */
  async goHome(): Promise<void> {
    // From the user-ID list, the home screen can be entered only with a role and its modules.
    if (this.isOn(PROFILE) && this.isAbove(DASHBOARD)) await this.leaveUserIds();
    else if (!isApplicationRoute(this.routes.getCurrentRouteUrl()) || (await this.mayLoseData())) {
      this.routes.reset(DASHBOARD);
    }
  }

  private isOn(...paths: string[]): boolean {
    return paths.includes(this.routes.getCurrentRouteUrl() ?? '');
  }

  private isAbove(path: string): boolean {
    return this.routes.getPreviousRouteUrl() === path;
  }

  private async pressAgainToExit(): Promise<void> {
    const now = Date.now();
    if (now - this.lastExitPress < EXIT_WINDOW) {
      this.appExit.exit();
      return;
    }
    this.lastExitPress = now;
    this.dialogs.showToast(...(await this.texts.of('EXIT_APP_MSG')));
  }

  private async leaveApplication(): Promise<void> {
    if (await this.mayLoseData()) this.routes.pop();
  }

  private async mayLoseData(): Promise<boolean | undefined> {
    return this.dialogs.confirm(...(await this.texts.of('CONFIRM_TITLE', 'BACK_MSG', 'GO_BACK_STATUS', 'STAY_STATUS')));
  }

  /** The screens below need a role with its modules, and the list may just have changed. */
  private async leaveUserIds(): Promise<void> {
    if (!this.user.getCurrentRole()) {
      const hint = this.user.getUserIds().length > 0 ? 'ROLE_PROCEED_MSG' : 'ADD_PROCEED_MSG';
      this.dialogs.showToast(...(await this.texts.of(hint)));
    } else if (this.user.getModules().length === 0) {
      this.loadModules();
    } else {
      this.routes.pop();
    }
  }

  private loadModules(): void {
    if (this.dialogs.busy()) return;
    this.dialogs.showLoader(null, this.translate.instant('MODULES_LOADER'));
    this.roles
      .enterRole(this.user.getCurrentUserId(), this.user.getCurrentRoleId())
      .pipe(finalize(() => this.dialogs.hideLoader()))
      .subscribe({
        next: () => {
          if (this.isOn(PROFILE)) this.routes.pop();
        },
        error: (text: string) => this.dialogs.showToast(text),
      });
  }
}
