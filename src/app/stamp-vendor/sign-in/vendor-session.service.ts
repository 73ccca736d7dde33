import { Injectable, Provider, inject } from '@angular/core';
import { Observable, concatMap } from 'rxjs';
import { record, rows, text } from '../../core/request/answer';
import { APPLICATION_STATE } from '../../receipt/core/portal-services';
import { SessionKeys } from '../../receipt/core/request/request-headers';
import { P2AuthService } from '../../receipt/core/session/p2-auth.service';
import { P2SessionUser, rolesOf } from '../../receipt/core/state/session-user';
import { SessionWriter } from '../../receipt/core/session/session-writer.service';
import { isSignedIn, p2Local, p2Session, signedInUser } from '../../receipt/core/state/storage-keys';
import { YeltConfigService } from '../../receipt/core/vendor-servers/yelt-config.service';
import { YELTReqResControllerService } from '../../receipt/core/vendor-servers/yelt-reqres.controller.service';

function useKeys({ clientId, tokenDigest }: SessionKeys): void {
  p2Session.set('o_data_6', clientId);
  p2Local.set('o_data_6', clientId);
  p2Session.set('o_data_7', tokenDigest);
}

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
   * Takes up a session that another system has begun, and which hands over the token's digest, not the token. Fails when
   * the servers name nobody with a role for it. Then, and when somebody else who is signed in here wants to stay, which
   * yields false, all remains as it was.
   */
  takeOver(
    keys: SessionKeys,
    mayReplace: (present: P2SessionUser, arriving: P2SessionUser) => Promise<boolean>,
  ): Observable<boolean> {
    return this.requests.getYeltAuthUserDetails(keys).pipe(
      concatMap(async (data) => {
        const user = firstUser(data);
        if (!user) throw new TypeError('The answer names nobody with a role');
        const present = isSignedIn() && signedInUser();
        if (present && !isSame(present, user) && !(await mayReplace(present, user))) return false;
        // Nobody waits for the servers' answer: the page is empty meanwhile.
        if (p2Session.get('o_data_6') === keys.clientId) this.auth.clearSessionData();
        else this.auth.end();
        useKeys(keys);
        this.writer.user(user);
        p2Session.set('userSessionData', user);
        this.enter(user);
        return true;
      }),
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

const IDENTITY = ['mobileNo', 'uId', 'intVendorId'];

const isSame = (one: P2SessionUser, other: P2SessionUser) =>
  IDENTITY.every((field) => text(one[field]) === text(other[field]));

function firstUser(data: unknown): P2SessionUser | undefined {
  const [user]: P2SessionUser[] = rows(record(data)['users']);
  return user && rolesOf(user).length ? user : undefined;
}
