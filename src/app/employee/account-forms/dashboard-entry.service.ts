import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { ReqResControllerService } from '../../core/employee-requests/req-res-controller.service';
import { CustomRouteService } from '../../core/navigation/custom-route.service';
import { SharedDataService } from '../../core/navigation/shared-data.service';
import { URLMapping } from '../../core/navigation/url-mapping';
import { User } from '../../core/employee-session/user';
import { RoleEntry } from '../roles/role-entry.service';
import { AccountActions, FailureNotice } from './account-actions.service';

/** The last steps of every sign-in, run as actions of the screen that provides it. */
@Injectable()
export class DashboardEntry {
  private readonly actions = inject(AccountActions);
  private readonly controller = inject(ReqResControllerService);
  private readonly roles = inject(RoleEntry);
  private readonly routes = inject(CustomRouteService);
  private readonly sharedData = inject(SharedDataService);
  private readonly user = inject(User);

  /** Where a signed-in employee goes on. `User` must hold the sign-in already. */
  redirectAfterSignIn(mobileNo: string): void {
    if (!this.user.getProfile()?.getName()) {
      this.sharedData.update({ data: { mobileNo } });
      this.routes.push(URLMapping.ULVO, true);
      return;
    }
    const [userId, ...furtherIds] = this.user.getUserIds();
    const [role, ...furtherRoles] = userId?.getRoles() ?? [];
    const isOnly = !furtherIds.length && !furtherRoles.length;
    // A locked one can be unlocked in the list alone.
    if (userId && role && isOnly && userId.getIsLocked() !== 'Y') this.enterRole(userId.getUId(), role.getRoleId());
    else this.routes.push(URLMapping.PROFILE, true);
  }

  /** When its modules can't be loaded, the pair stays current. */
  enterRole(userId: string, roleId: string): void {
    this.open(this.roles.enterRole(userId, roleId), 'toast');
  }

  /** For pensioners and members of the public. */
  enterWithoutRole(): void {
    this.open(this.controller.getModules(), 'toast and banner');
  }

  private open(modules: Observable<true>, failure: FailureNotice): void {
    this.actions.run({
      loader: 'MODULES_LOADER',
      send: () => modules,
      done: () => this.routes.reset(URLMapping.DASHBOARD, URLMapping.LANDING),
      failure,
    });
  }
}
