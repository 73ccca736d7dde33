import { Injectable, inject } from '@angular/core';
import { CustomRouteService } from '../../core/navigation/custom-route.service';
import { SharedDataService } from '../../core/navigation/shared-data.service';
import { URLMapping } from '../../core/navigation/url-mapping';
import { PortalEntry } from '../../core/portals/portal-entry.service';
import { Module, ModuleMenuEntry } from '../../core/employee-session/module';
import { APPLICATION_ROUTES, RECEIPT_PORTAL_MENU_ID } from './application-routes';

/** Where the user chose: the drawer, a tile of the home screen, or a module's feature list. */
export type MenuPlace = 'drawer' | 'tile' | 'featureList';

/**
 * Opens what the server's menus offer. The hand-over is published before the navigation, so that the new screen finds
 * it however fast it loads; an entry without a target changes nothing.
 */
@Injectable({ providedIn: 'root' })
export class MenuOpener {
  private readonly routes = inject(CustomRouteService);
  private readonly sharedData = inject(SharedDataService);
  private readonly portals = inject(PortalEntry);

  openModule(module: Module, from: MenuPlace): void {
    const [only] = module.menus;
    if (module.isZeroLvl) {
      if (!only) return;
      this.sharedData.update({ pageTitle: module.moduleName });
      this.openMenuEntry(only, from);
      return;
    }
    this.sharedData.update({ pageTitle: module.moduleName, respData: module.menus });
    if (from === 'drawer') this.routes.reset(URLMapping.MODULE_FEATURES, URLMapping.DASHBOARD);
    else this.routes.push(URLMapping.MODULE_FEATURES);
  }

  openMenuEntry({ id, text, type }: ModuleMenuEntry, from: MenuPlace): void {
    if (type === 'report' || type === 'search') {
      // A feature list's entries stay under the module's name.
      const title = from === 'featureList' ? {} : { pageTitle: 'Module' };
      this.sharedData.update({ data: { report_id: id }, ...title });
      this.routes.push(URLMapping.REPORTS);
    } else if (type === 'extform') {
      this.openForm(id, text);
    }
  }

  private openForm(id: string, text: string): void {
    if (id === RECEIPT_PORTAL_MENU_ID) {
      this.portals.openReceiptPortal();
      return;
    }
    const route = APPLICATION_ROUTES.find(({ menuIds }) => menuIds.includes(id));
    if (!route) return;
    // A hand-over that no screen took would open that application in place of a new one.
    this.sharedData.update({ subTitle: text, data: '' });
    this.routes.push(route.path);
  }
}
