/*
 * Enters another role under a loader and then shows a fresh home screen for it. The earlier user
 * ID and role are remembered first, so that a failed or abandoned attempt can put them back.
 * Callers get the outcome through the returned observable and show any error text themselves.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, finalize, tap } from 'rxjs';
import { Config } from '../../../core/employee-configuration/config';
import { DialogsService } from '../../../core/dialogs/dialogs.service';
import { CustomRouteService } from '../../../core/navigation/custom-route.service';
import { SharedDataService } from '../../../core/navigation/shared-data.service';
import { URLMapping } from '../../../core/navigation/url-mapping';
import { User } from '../../../core/employee-session/user';
import { RoleEntry } from '../../roles/role-entry.service';
import { InboxCount } from '../inbox-count.service';

/** Changes to another user ID or role of the signed-in employee, or leaves everything as it was. */
@Injectable({ providedIn: 'root' })
export class RoleSwitch {
  private readonly user = inject(User);
  private readonly roles = inject(RoleEntry);
  private readonly dialogs = inject(DialogsService);
  private readonly sharedData = inject(SharedDataService);
  private readonly routes = inject(CustomRouteService);
  private readonly config = inject(Config);
  private readonly inboxCount = inject(InboxCount);

  switchTo(userId: string, roleId: string): Observable<true> {
    // Read before enterRole is called, since the new pair may already be current when a failure
    // arrives.
    const earlier = [this.user.getCurrentUserId(), this.user.getCurrentRoleId()] as const;
    // Tells success from the other endings, as finalize runs on all of them. If FIN1 fails to
    // enter role 2 from role 1, this is still false and role 1 becomes current again.
    let isEntered = false;
    // Shown on the call, not on subscription, so the caller has to subscribe or the loader is
    // never hidden.
    this.dialogs.showLoader(null, 'Loading modules...');
    return this.roles.enterRole(userId, roleId).pipe(
      tap(() => {
        isEntered = true;
        this.showHome();
      }),
      finalize(() => {
        this.dialogs.hideLoader();
        // Unless a sign-out has emptied the session meanwhile.
        if (!isEntered && this.user.getCurrentUserId() === userId) this.makeCurrent(...earlier);
      }),
    );
  }

  private makeCurrent(userId: string, roleId: string): void {
    this.user.setCurrentUserId(userId);
    this.user.setCurrentRoleId(roleId);
  }

  private showHome(): void {
    this.sharedData.update({ listener: 'refreshDashboard' });
    this.routes.reset(URLMapping.DASHBOARD);
    // Cleared before the fetch, which leaves the count alone when the new role has no inbox.
    this.config.setInboxCount(0);
    this.inboxCount.fetch(this.sharedData.current.currentRouteUrl);
  }
}
