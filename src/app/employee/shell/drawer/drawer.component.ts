/*
 * Draws the side menu: the fixed pages that suit the signed-in party, the modules of the current
 * role, and the user IDs with their roles to change to. What it shows is derived from the session
 * in User and from the header's settings, so another session or role changes the menu without an
 * event. A chosen module goes to MenuOpener and a chosen role to RoleSwitch. Both ways end by
 * closing the Drawer state, which the header and the shell share.
 */
import { ChangeDetectionStrategy, Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { MatListModule } from '@angular/material/list';
import { TranslatePipe } from '@ngx-translate/core';
import {
  mdiChevronDown,
  mdiChevronRight,
  mdiChevronUp,
  mdiHomeOutline,
  mdiLogout,
  mdiStarOutline,
  mdiViewGridOutline,
} from '@mdi/js';
import { DialogsService } from '../../../core/dialogs/dialogs.service';
import { UserType } from '../../../core/employee-session/user-type';
import { IconComponent } from '../../../core/icon/icon.component';
import { CustomRouterDirective } from '../../../core/navigation/custom-router-link.directive';
import { URLMapping } from '../../../core/navigation/url-mapping';
import { Module } from '../../../core/employee-session/module';
import { User } from '../../../core/employee-session/user';
import { SideDrawerComponent } from '../../../core/side-drawer/side-drawer.component';
import { MenuOpener } from '../../menu/menu-opener.service';
import { AppRating } from '../app-rating.service';
import { HeaderSettings } from '../header/header-settings.service';
import { InboxCount } from '../inbox-count.service';
import { SignOut } from '../sign-out.service';
import { DRAWER_PAGES } from './drawer-pages';
import { Drawer } from './drawer.service';
import { RoleSwitch } from './role-switch.service';

@Component({
  selector: 'app-drawer',
  imports: [CustomRouterDirective, IconComponent, MatListModule, SideDrawerComponent, TranslatePipe],
  templateUrl: './drawer.component.html',
  styleUrl: './drawer.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DrawerComponent {
  private readonly dialogs = inject(DialogsService);
  private readonly menus = inject(MenuOpener);
  private readonly roleSwitch = inject(RoleSwitch);
  private readonly header = inject(HeaderSettings);
  protected readonly user = inject(User);
  protected readonly drawer = inject(Drawer);
  protected readonly rating = inject(AppRating);
  protected readonly signOut = inject(SignOut);
  protected readonly inboxCount = inject(InboxCount).label;

  protected readonly home = URLMapping.DASHBOARD;
  protected readonly icons = {
    mdiChevronDown,
    mdiChevronRight,
    mdiChevronUp,
    mdiHomeOutline,
    mdiLogout,
    mdiStarOutline,
    mdiViewGridOutline,
  };

  /** The user-ID list takes the menu's place. Not for the next party: it may have no IDs, and so no way back. */
  protected readonly showsUserIds = linkedSignal({ source: this.user.getSessionData, computation: () => false });
  protected readonly showsModules = signal(false);

  protected readonly isEmployee = computed(() => this.user.getUserType() === UserType.KAVO_USER);
  /**
   * The role's own modules come first, the common ones after them. The spread builds a new array,
   * so neither of the user's lists is touched.
   */
  protected readonly modules = computed(() => [...this.user.getRoleModules(), ...this.user.getCommonModules()]);
  /**
   * A page has to pass both tests. A party that is not an employee keeps four of the seven: about,
   * policy, contact and settings. An employee keeps all seven while the header shows its bell, and
   * six without it.
   */
  protected readonly pages = computed(() =>
    DRAWER_PAGES.filter(
      ({ employeeOnly, inbox }) => (!employeeOnly || this.isEmployee()) && (!inbox || this.header.shown().bell),
    ),
  );

  protected onModuleClick(module: Module): void {
    this.menus.openModule(module, 'drawer');
    this.drawer.close();
  }

  protected chooseRole(userId: string, roleId: string): void {
    // A tap is dropped while the dialogs are busy, since two switches at once would each remember
    // a different earlier role to return to.
    if (this.dialogs.busy()) return;
    this.roleSwitch.switchTo(userId, roleId).subscribe({
      next: () => {
        // Runs on success only. After a failure the list and the drawer stay open, so another
        // role, or the same one again, can be chosen at once.
        this.showsUserIds.set(false);
        this.drawer.close();
      },
      error: (text: string) => this.dialogs.showToast(text),
    });
  }
}
