/*
 * Supplies the side menu's template with the navigation state, the portal state and the two ways
 * to act, leaving and closing. It holds no state of its own and handles no events in the class, so
 * the template works directly on the injected services.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { MatIconButton } from '@angular/material/button';
import { MatListModule } from '@angular/material/list';
import { RouterLink } from '@angular/router';
import { mdiClose, mdiLogin, mdiPower } from '@mdi/js';
import { IconComponent } from '../../../core/icon/icon.component';
import { SideDrawerComponent } from '../../../core/side-drawer/side-drawer.component';
import { P2NavService } from '../../core/navigation/p2-nav.service';
import { P2MenuItem } from '../../core/state/menu-tree';
import { P2ConfigService } from '../../core/state/p2-config.service';
import { P2MenuListItemComponent } from '../menu-item/p2-menu-list-item.component';
import { PortalExit } from '../portal-exit.service';
import { PortalShell } from '../portal-shell';

/** The receipt portal's side menu. */
@Component({
  selector: 'p2-drawer',
  imports: [IconComponent, MatIconButton, MatListModule, P2MenuListItemComponent, RouterLink, SideDrawerComponent],
  templateUrl: './drawer.component.html',
  styleUrl: './drawer.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DrawerComponent {
  protected readonly nav = inject(P2NavService);
  protected readonly state = inject(P2ConfigService);
  protected readonly exit = inject(PortalExit);
  /**
   * The frame provides itself under this token with useExisting, so calls from the menu reach the
   * very component that surrounds it.
   */
  protected readonly shell = inject(PortalShell);

  /**
   * The parent has to bind this, or Angular reports an error when it is read.
   */
  readonly toolbarItems = input.required<readonly P2MenuItem[]>();

  protected readonly icons = { mdiClose, mdiLogin, mdiPower };
}
