import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { MatButton, MatIconButton } from '@angular/material/button';
import { MatMenuModule } from '@angular/material/menu';
import { mdiFilterVariant, mdiPlus } from '@mdi/js';
import { TranslatePipe } from '@ngx-translate/core';
import { IconComponent } from '../../../core/icon/icon.component';
import { User } from '../../../core/employee-session/user';
import { UserId } from '../../../core/employee-session/user-id';
import { AccountActions } from '../../account-forms/account-actions.service';
import { DashboardEntry } from '../../account-forms/dashboard-entry.service';
import { FirstUseOverlayComponent } from '../../first-use-overlay/first-use-overlay.component';
import { OverlayTipComponent } from '../../first-use-overlay/overlay-tip.component';
import { LinkDialogs } from '../link-dialogs/link-dialogs.service';
import { UserIdCardComponent } from './user-id-card.component';

const ALL = 'All';

interface OfficeFilter {
  name: string;
  /** The IDs found when the office was chosen: one that is renamed meanwhile stays in sight. */
  uIds?: ReadonlySet<string>;
}

/** The employee's linked user IDs, and the choice of the one to work under. */
@Component({
  selector: 'app-profile',
  imports: [
    FirstUseOverlayComponent,
    IconComponent,
    MatButton,
    MatIconButton,
    MatMenuModule,
    OverlayTipComponent,
    TranslatePipe,
    UserIdCardComponent,
  ],
  providers: [AccountActions, DashboardEntry],
  templateUrl: './profile.component.html',
  styleUrl: './profile.component.scss',
  host: { class: 'page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ProfileComponent {
  private readonly dialogs = inject(LinkDialogs);
  private readonly entry = inject(DashboardEntry);
  private readonly user = inject(User);

  protected readonly profile = this.user.getProfile;
  protected readonly all = ALL;
  protected readonly icons = { mdiFilterVariant, mdiPlus };

  protected readonly officeFilter = signal<OfficeFilter>({ name: ALL });
  protected readonly expanded = signal<ReadonlySet<string>>(new Set());

  protected readonly officeNames = computed(() => this.user.getOfficeNames());
  protected readonly hasFilter = computed(() => this.user.getUserIds().length > 1 && this.officeNames().length > 0);
  protected readonly users = computed(() => {
    const { uIds } = this.officeFilter();
    return this.user.getUserIds().filter((id) => !uIds || uIds.has(id.getUId()));
  });

  protected setOfficeFilter(name: string): void {
    const isOfOffice = (id: UserId) => id.getTag().toLowerCase() === name.toLowerCase();
    const found = this.user.getUserIds().filter(isOfOffice);
    this.officeFilter.set(name === ALL ? { name } : { name, uIds: new Set(found.map((id) => id.getUId())) });
    this.expanded.set(new Set());
  }

  protected toggle(id: UserId): void {
    const uIds = new Set(this.expanded());
    if (!uIds.delete(id.getUId())) uIds.add(id.getUId());
    this.expanded.set(uIds);
  }

  protected getModules(id: UserId, roleId: string): void {
    this.entry.enterRole(id.getUId(), roleId);
  }

  protected async openDialog(): Promise<void> {
    if (await this.dialogs.link()) this.setOfficeFilter(ALL);
  }

  protected unlockUserDialog(id: UserId): void {
    void this.dialogs.unlock(id);
  }

  protected updateLocationDialog(id: UserId): void {
    void this.dialogs.renameOffice(id);
  }

  protected async deleteUserDialog(id: UserId): Promise<void> {
    if (!(await this.dialogs.unlink(id))) return;
    if (id.getUId() === this.user.getCurrentUserId()) {
      this.user.setCurrentUserId('');
      this.user.setCurrentRoleId('');
    }
    this.setOfficeFilter(ALL);
  }
}
