import { Injectable, inject } from '@angular/core';
import { Observable, defer } from 'rxjs';
import { ReqResControllerService } from '../../core/employee-requests/req-res-controller.service';
import { User } from '../../core/employee-session/user';

/** The one way into a role, for sign-in, role choice, drawer and back key. */
@Injectable({ providedIn: 'root' })
export class RoleEntry {
  private readonly user = inject(User);
  private readonly controller = inject(ReqResControllerService);

  /** Makes the pair current, since the request's headers must name it already, and loads its modules. */
  enterRole(userId: string, roleId: string): Observable<true> {
    return defer(() => {
      this.user.setCurrentUserId(userId);
      this.user.setCurrentRoleId(roleId);
      return this.controller.getModules({ userId, roleId });
    });
  }
}
