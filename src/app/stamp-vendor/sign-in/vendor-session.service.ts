import { Injectable, Provider, inject } from '@angular/core';
import { Observable, concatMap, defer, tap } from 'rxjs';
import { record, rows, text } from '../../core/request/answer';
import { APPLICATION_STATE } from '../../receipt/core/portal-services';
import { P2AuthService } from '../../receipt/core/session/p2-auth.service';
import { P2SessionUser, rolesOf } from '../../receipt/core/state/session-user';
import { SessionWriter } from '../../receipt/core/session/session-writer.service';
import { isSignedIn, p2Local, p2Session, signedInUser } from '../../receipt/core/state/storage-keys';
import { YeltConfigService } from '../../receipt/core/vendor-servers/yelt-config.service';
import { YELTReqResControllerService } from '../../receipt/core/vendor-servers/yelt-reqres.controller.service';

/** With both of them every request counts as the user's. */
export interface SessionKeys {
  readonly clientId: string;
  readonly tokenDigest: string;
}

function useKeys({ clientId, tokenDigest }: SessionKeys): void {
  p2Session.set('o_data_6', clientId);
  p2Local.set('o_data_6', clientId);
  p2Session.set('o_data_7', tokenDigest);
}

const sessionKeys = (): SessionKeys => ({
  clientId: p2Session.get('o_data_6') ?? '',
  tokenDigest: p2Session.get('o_data_7') ?? '',
});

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
    return defer(() => {
      const earlier = isSignedIn() ? sessionKeys() : undefined;
      const giveBack = () => (earlier ? useKeys(earlier) : this.auth.clearSessionData());
      useKeys(keys);
      return this.requests.getYeltAuthUserDetails().pipe(
        tap({ error: giveBack, unsubscribe: giveBack }),
        concatMap(async (data) => {
          giveBack();
          const user = firstUser(data);
          if (!user) throw new TypeError('The answer names nobody with a role');
          const present = earlier && signedInUser();
          if (present && !isSame(present, user) && !(await mayReplace(present, user))) return false;
          // Nobody waits for the servers' answer: the page is empty meanwhile.
          if (earlier && earlier.clientId !== keys.clientId) this.auth.end();
          else this.auth.clearSessionData();
          useKeys(keys);
          this.writer.user(user);
          p2Session.set('userSessionData', user);
          this.enter(user);
          return true;
        }),
      );
    });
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
