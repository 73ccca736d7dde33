import { Injectable, Provider, inject } from '@angular/core';
import { Observable, defer, map, tap } from 'rxjs';
import { record, rows, text } from '../../core/request/answer';
import { APPLICATION_STATE } from '../../receipt/core/portal-services';
import { P2AuthService } from '../../receipt/core/session/p2-auth.service';
import { P2SessionUser, rolesOf } from '../../receipt/core/state/session-user';
import { SessionWriter } from '../../receipt/core/session/session-writer.service';
import { p2Local, p2Session } from '../../receipt/core/state/storage-keys';
import { YeltConfigService } from '../../receipt/core/vendor-servers/yelt-config.service';
import { YELTReqResControllerService } from '../../receipt/core/vendor-servers/yelt-reqres.controller.service';

/** Signs a vendor in, in whatever way he came. */
@Injectable()
export class VendorSession {
  private readonly state = inject(YeltConfigService);
  private readonly writer = inject(SessionWriter);
  private readonly requests = inject(YELTReqResControllerService);
  private readonly auth = inject(P2AuthService);

  /** Takes the token server's answer. False, and nothing written, when it names nobody with a role. */
  begin(data: unknown): boolean {
    const user = firstUser(record(data)['extras']);
    if (!user || !this.writer.token(data)) return false;
    this.enter(user);
    return true;
  }

  /**
   * Takes up a session that another system has begun, and which hands over the token's digest, not the token. Fails, and
   * leaves nobody signed in, when the servers name nobody with a role for it.
   */
  takeOver(clientId: string, tokenDigest: string): Observable<void> {
    const forget = () => this.auth.clearSessionData();
    return defer(() => {
      // Whoever was signed in here before.
      forget();
      p2Session.set('o_data_6', clientId);
      p2Local.set('o_data_6', clientId);
      p2Session.set('o_data_7', tokenDigest);
      return this.requests.getYeltAuthUserDetails();
    }).pipe(
      map((data) => {
        const user = firstUser(data);
        if (!user) throw new TypeError('The answer names nobody with a role');
        this.writer.user(user);
        p2Session.set('userSessionData', user);
        this.enter(user);
      }),
      tap({ error: forget, unsubscribe: forget }),
    );
  }

  /** The first role is the vendor's only one. */
  private enter(user: P2SessionUser): void {
    const [role = {}] = rolesOf(user);
    this.writer.role(role);
    this.state.currentRole.set(text(role.roleId));
    p2Session.remove('signInPending', 'loginInFlag');
    p2Session.set('vendorInFlag', 'true');
    this.state.isLoggedIn.set(true);
    const { roleId, roleAbbr, roleDesc } = role;
    this.requests.injectValuesIntoSession({ roleId, roleAbbr, roleDesc }).subscribe({ error: () => undefined });
  }
}

/** For screens that sign vendors in. */
export const VENDOR_SESSION: Provider[] = [
  { provide: APPLICATION_STATE, useExisting: YeltConfigService },
  SessionWriter,
  VendorSession,
];

function firstUser(data: unknown): P2SessionUser | undefined {
  const [user]: P2SessionUser[] = rows(record(data)['users']);
  return user && rolesOf(user).length ? user : undefined;
}
