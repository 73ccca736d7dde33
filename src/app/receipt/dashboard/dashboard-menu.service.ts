import { Injectable, inject } from '@angular/core';
import { P2ConfigService } from '../core/state/p2-config.service';
import { PublicMenu } from '../core/state/public-menu.service';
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
  private readonly shell = inject(PortalShell);

  constructMenus(): void {
    const { state } = this;
    const role = p2Session.get('o_data_8');
    const hasOwnMenu = Boolean(role) && role !== 'PUBL';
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
}
