/*
 * Shows the home screen from two snapshots, the user's role or name and the groups of tiles, both
 * taken when the component is created. They are taken again when the shared data service names
 * 'refreshDashboard' as its listener. That service works as a message channel in both directions:
 * the component also posts to it at its start and after a refresh. A press on a tile goes straight
 * to the menu opener.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { mdiBellOutline, mdiMenu } from '@mdi/js';
import { TranslatePipe } from '@ngx-translate/core';
import { Config } from '../../core/employee-configuration/config';
import { UserType } from '../../core/employee-session/user-type';
import { IconComponent } from '../../core/icon/icon.component';
import { SharedDataService } from '../../core/navigation/shared-data.service';
import { Module } from '../../core/employee-session/module';
import { User } from '../../core/employee-session/user';
import { FirstUseOverlayComponent } from '../first-use-overlay/first-use-overlay.component';
import { OverlayTipComponent } from '../first-use-overlay/overlay-tip.component';
import { MenuOpener } from '../menu/menu-opener.service';
import { HeaderSettings } from '../shell/header/header-settings.service';
import { tileStyle } from './tile-styles';

interface TileGroup {
  heading: string;
  modules: readonly Module[];
}

/** The home screen: who the user is, and a tile for each module of theirs. */
@Component({
  selector: 'app-dashboard',
  imports: [FirstUseOverlayComponent, IconComponent, OverlayTipComponent, TranslatePipe],
  templateUrl: './dashboard.component.html',
  styleUrl: './dashboard.component.scss',
  host: { class: 'page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DashboardComponent {
  private readonly user = inject(User);
  private readonly menus = inject(MenuOpener);
  private readonly sharedData = inject(SharedDataService);
  private readonly header = inject(HeaderSettings);

  // Read at a time, not followed: while another role is being entered, the tiles of this one stay.
  protected readonly role = signal(this.readRole());
  /**
   * Initializers run from top to bottom, and this one reads the user at once: the injected user
   * must be declared above it.
   */
  protected readonly groups = signal(this.readGroups());

  /** The tips speak of the inbox where the header offers it. */
  protected readonly hasInbox = computed(() => this.header.shown().bell);
  /**
   * Templates reach only members of the class, so the imported function needs a field.
   */
  protected readonly tileStyle = tileStyle;
  protected readonly icons = { mdiBellOutline, mdiMenu };

  constructor() {
    // The inbox opened from here begins afresh.
    inject(Config).setNotificationState();
    // Posted before the subscription below; should it arrive there all the same, the check of the
    // name lets it pass.
    this.sharedData.update({ listener: 'refreshDrawer' });
    this.sharedData
      .getData()
      .pipe(takeUntilDestroyed())
      .subscribe(({ listener }) => {
        // Messages for other listeners come through here too and leave the tiles alone.
        if (listener === 'refreshDashboard') this.refresh();
      });
  }

  protected onModuleClick(module: Module): void {
    this.menus.openModule(module, 'tile');
  }

  private refresh(): void {
    this.role.set(this.readRole());
    this.groups.set(this.readGroups());
    // Comes last, so that whoever hears of this update finds the new role and tiles already set.
    this.sharedData.update({ listener: '' });
  }

  private readRole(): string {
    const isEmployee = this.user.getUserType() === UserType.KAVO_USER;
    // An employee is shown by the current role, other user types by the name in their profile.
    // Where the role or profile is missing, the fallback keeps the result a string.
    return (isEmployee ? this.user.getCurrentRole()?.getRoleDesc() : this.user.getProfile()?.getName()) ?? '';
  }

  private readGroups(): TileGroup[] {
    // Role modules stand before common ones. A group without modules goes, heading included: with
    // no role modules and four common ones, a single group is left.
    return [
      { heading: 'Role specific modules', modules: this.user.getRoleModules() },
      { heading: 'Common modules', modules: this.user.getCommonModules() },
    ].filter(({ modules }) => modules.length > 0);
  }
}
