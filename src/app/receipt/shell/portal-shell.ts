import { WritableSignal } from '@angular/core';
import { P2MenuItem } from '../core/state/menu-tree';

/** What the screens of the receipt and vendor portals ask of the frame around them. */
export abstract class PortalShell {
  /** The side menu's entries of a signed-in user. */
  abstract readonly navItems: WritableSignal<readonly P2MenuItem[]>;

  /** Asks first; tells whether the user was sure. In the vendor portal it leaves the portal. */
  abstract logout(): Promise<boolean>;

  abstract closeSideNav(): void;
}
