import { Injectable, computed, effect, inject, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { P2ReqResControllerService } from '../core/request/p2-reqres.controller.service';
import { P2ModuleRow } from '../core/state/menu-tree';
import { P2ConfigService } from '../core/state/p2-config.service';
import { PublicMenu } from '../core/session/public-menu.service';
import { p2Session } from '../core/state/storage-keys';
import { PortalShell } from '../shell/portal-shell';

/** Parents of the menu rows that stand on the dashboard and in the side menu. */
interface MenuGroups {
  readonly tiles: readonly string[];
  readonly drawer: readonly string[];
}

const PUBLIC: MenuGroups = { tiles: ['Dashboard', 'logged in menu'], drawer: ['Toolbar', 'logged in menu'] };
/** The side menu mirrors the tiles. */
const ROLE: MenuGroups = { tiles: ['Dashboard'], drawer: ['Dashboard'] };

/** Fills the dashboard and the side menu with what the user's role may do. */
@Injectable()
export class DashboardMenu {
  private readonly state = inject(P2ConfigService);
  private readonly publicMenu = inject(PublicMenu);
  private readonly requests = inject(P2ReqResControllerService);
  private readonly shell = inject(PortalShell);

  private readonly role = p2Session.get('o_data_8') ?? 'PUBL';
  private readonly isPublicUser = p2Session.get('o_data_8') === 'PUBL';
  /** Who has no menu of his own sees what the public one holds, whenever it comes. */
  readonly publicRows = computed(() => (this.role === 'PUBL' ? this.state.allModules() : undefined));

  /** What the public gets once signed in. None until the servers have answered. */
  private readonly added = signal<readonly P2ModuleRow[] | undefined>(this.isPublicUser ? undefined : []);
  /** Nothing more will come between the tiles, and move them under the finger. */
  readonly isComplete = computed(
    () => this.added() !== undefined && (this.state.allModules().length > 0 || this.publicMenu.isSettled()),
  );

  constructor() {
    if (!this.isPublicUser) return;
    // Those that the page had before its last load stand until the servers have answered.
    const kept = p2Session.get('u_modules');
    if (!this.state.allModules().length && Array.isArray(kept)) this.state.allModules.set(kept);
    // Lost at the last try, it is asked for again.
    if (!this.state.allModules().length && this.publicMenu.isSettled()) void this.publicMenu.loadPublicMenu();
    // Without them the public menu does.
    this.requests
      .getLoggedInMenu({})
      .pipe(takeUntilDestroyed())
      .subscribe({ next: ({ data }) => this.added.set(data ?? []), error: () => this.added.set([]) });
    // The public menu may come later still, and then takes the place of all.
    effect(() => {
      if (!this.isComplete()) return;
      const [known, added = []] = [this.state.allModules(), this.added()];
      untracked(() => this.join(known, added));
    });
  }

  constructMenus(): void {
    const { state } = this;
    const hasOwnMenu = this.role !== 'PUBL';
    if (hasOwnMenu) {
      const rows = p2Session.get('allModule');
      state.allModules.set(Array.isArray(rows) ? rows : []);
      this.publicMenu.restore();
    }
    const { tiles, drawer } = hasOwnMenu ? ROLE : PUBLIC;
    const modules = (groups: readonly string[]) => groups.flatMap((group) => state.constructModulesJSON(group));
    const items = state.constructMenuItemJSON(modules(drawer));
    state.currentModuleDisplayed.set(modules(tiles));
    state.additionalMenuItemsPostLogin.set(items);
    this.shell.navItems.set(items);
    p2Session.set('hamburgerMenuDeatils', items);
  }

  /** An entry that the menu has already gains nothing. */
  private join(known: readonly P2ModuleRow[], added: readonly P2ModuleRow[]): void {
    const names = new Set(known.map(({ s_menu_text }) => s_menu_text));
    const missing = added.filter(({ s_menu_text }) => !names.has(s_menu_text) && names.add(s_menu_text));
    if (!missing.length) return;
    const all = [...known, ...missing];
    // Stored alone they would pass for the whole menu.
    if (known.length) p2Session.set('u_modules', all);
    this.state.allModules.set(all);
  }
}
