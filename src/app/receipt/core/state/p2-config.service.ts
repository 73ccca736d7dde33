import { Injectable, computed, signal } from '@angular/core';
import { textFromBase64 } from '../../../core/request/base64';
import { ListItem, P2CommonConfig } from './common-config';
import { P2MenuItem, P2Module, P2ModuleRow, menuItemOf, modulesUnder, readModules } from './menu-tree';
import { LoggedInProfile, P2Role, P2SessionUser } from './session-user';

const UNWANTED = /[^A-Za-z0-9 (),&.@/_':-]/g;

export interface CarouselImage {
  /** An address, or the picture itself. */
  a_content: string;
}

/** What the screens of a portal share while the page lives. */
@Injectable({ providedIn: 'root' })
export class P2ConfigService {
  /** None until the server's configuration has arrived. */
  readonly commonConfig = signal<P2CommonConfig | undefined>(undefined);
  readonly configLoaded = computed(() => this.commonConfig() !== undefined);
  readonly serverSettings = computed(() => this.commonConfig()?.config?.[0] ?? {});
  readonly payDirectToBank = computed(() => this.serverSettings().pay_direct_to_bank === 'Y');

  /** What the servers don't want in free texts. */
  readonly unwantedCharacters = computed(() => patternFrom(this.serverSettings().sanitizationregex) ?? UNWANTED);

  readonly notificationsDisplayedInModal = computed<ListItem[]>(() =>
    (this.commonConfig()?.announcements ?? []).map(({ category, notification }) => ({
      header: category,
      content: notification,
    })),
  );
  readonly notificationsString = computed(() =>
    this.notificationsDisplayedInModal()
      .map(({ content }) => ` ${content}  `)
      .join(''),
  );

  readonly carouselImages = signal<readonly CarouselImage[]>([]);
  readonly carouselContent = signal<readonly unknown[]>([]);
  readonly engineId = signal('');
  readonly header: string = 'PAVEX 2.0';

  readonly isLoggedIn = signal(false);
  /** Until then nobody knows whether the user whom the page had before its last load is still signed in. */
  readonly isSessionChecked = signal(false);
  readonly loggedInUserName = signal('');
  readonly loggedInProfile = signal<Partial<LoggedInProfile>>({});
  readonly mappedLoggedInProfile = signal<P2SessionUser | undefined>(undefined);
  readonly roles = signal<readonly P2Role[]>([]);
  readonly currentRole = signal('');
  readonly currentRoleDesc = signal('');

  /** The menu rows last loaded: the public ones, joined by the role's after sign-in. */
  readonly allModules = signal<readonly P2ModuleRow[]>([]);
  /** What the dashboard shows as tiles. */
  readonly currentModuleDisplayed = signal<readonly P2Module[]>([]);
  readonly defaultMenuItems = signal<readonly P2MenuItem[]>([]);
  readonly additionalMenuItemsPostLogin = signal<readonly P2MenuItem[]>([]);

  private readonly modules = computed(() => readModules(this.allModules()));

  constructModulesJSON(parent: string): P2Module[] {
    return modulesUnder(parent, this.modules());
  }

  constructMenuItemJSON(modules: readonly P2Module[]): P2MenuItem[] {
    return modules.map(menuItemOf);
  }

  /** Forgets who was signed in, and what he was offered. Configuration and the entries of the public menu stay. */
  logoutAndClearSession(): void {
    this.isLoggedIn.set(false);
    this.loggedInProfile.set({});
    this.mappedLoggedInProfile.set(undefined);
    this.loggedInUserName.set('');
    this.currentRole.set('');
    this.currentRoleDesc.set('');
    this.allModules.set([]);
    this.additionalMenuItemsPostLogin.set([]);
    this.currentModuleDisplayed.set([]);
    this.roles.set([]);
  }
}

function patternFrom(base64: string | undefined): RegExp | undefined {
  if (!base64) return undefined;
  try {
    return new RegExp(textFromBase64(base64), 'g');
  } catch {
    return undefined;
  }
}
