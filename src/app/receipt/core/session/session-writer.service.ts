import { Injectable, inject } from '@angular/core';
import { record, rows, text } from '../../../core/request/answer';
import { APPLICATION_STATE } from '../portal-services';
import { P2CryptographyService } from '../cryptography/p2-cryptography.service';
import { P2AuthService } from './p2-auth.service';
import { P2ModuleRow } from '../state/menu-tree';
import { P2Role, P2SessionUser, profileFrom, rolesOf } from '../state/session-user';
import { isSignedIn, p2Local, p2Session } from '../state/storage-keys';

/** Its menu is the public one. */
const PUBLIC_ROLE = 'PUBL';

/**
 * Leaves a sign-in where requests, screens and the next load of the page find it. Each screen that signs in provides its
 * own, so that it writes into the state of that screen's portal.
 */
@Injectable()
export class SessionWriter {
  private readonly state = inject(APPLICATION_STATE);
  private readonly cryptography = inject(P2CryptographyService);
  private readonly auth = inject(P2AuthService);

  /**
   * Takes the token server's answer and yields the user. None, and nothing written, when the answer names nobody: a
   * token alone would mark every later request as signed in.
   */
  token(data: unknown): P2SessionUser | undefined {
    if (!tokenIn(data)) return undefined;
    // Nothing of whoever was signed in before may get into the screens of this one.
    if (isSignedIn()) this.auth.end();
    const user = this.elevate(data);
    if (user) this.user(user);
    return user;
  }

  /** Whom the session belongs to, where its token came in another way. */
  user(user: P2SessionUser): void {
    const profile = profileFrom(user);
    p2Session.set('u_data', user);
    p2Session.set('u_data_n', profile.userName);
    this.state.loggedInUserName.set(profile.userName);
    this.state.loggedInProfile.set(profile);
    this.state.mappedLoggedInProfile.set(user);
    this.state.roles.set(rolesOf(user));
  }

  /** Likewise for a token in place of the first. Name, profile and roles stay those of the sign-in. */
  elevate(data: unknown): P2SessionUser | undefined {
    const token = tokenIn(data);
    if (!token) return undefined;
    const { answer, user, clientId, accessToken } = token;
    // The captcha is used up, and so is a code. What is known of a vendor would get into forms.
    p2Session.remove('c_data_1', 'c_data_2', 'c_data_3', 'o_data_5', 'vendorInFlag', 'userSessionData');
    p2Session.set('o_data_6', clientId);
    p2Local.set('o_data_6', clientId);
    p2Local.remove('o_r_data_1');
    p2Session.set('o_data_7', this.cryptography.convertStringToSha512String(accessToken));
    p2Session.set('l_client_type', text(answer['client_type']));
    p2Session.set('l_expires_in', text(answer['expires_in']));
    p2Session.set('l_created_at', text(answer['created_at']));
    p2Session.set('u_data', user);
    p2Session.set('signInPending', 'true');
    return user;
  }

  /** The user has changed some of what his record says. */
  changed(fields: Partial<P2SessionUser>): void {
    const user = p2Session.get('u_data');
    if (user) this.user({ ...user, ...fields });
  }

  role({ roleAbbr, roleDesc }: P2Role): void {
    p2Session.set('o_data_8', text(roleAbbr));
    this.state.currentRole.set(text(roleAbbr));
    // That of an earlier role must not stand for it.
    p2Session.remove('o_data_9');
    if (roleDesc) p2Session.set('o_data_9', text(roleDesc));
    this.state.currentRoleDesc.set(text(roleDesc));
    if (roleAbbr === PUBLIC_ROLE) p2Session.remove('signInPending');
  }

  /** The role's entries join those of the public menu. With them the sign-in is complete. */
  menu(modules: readonly P2ModuleRow[]): void {
    this.state.allModules.set(modules);
    p2Session.set('allModule', [...modules]);
    const stored = p2Session.get('u_modules');
    const known = Array.isArray(stored) ? stored : [];
    const isKnown = (module: P2ModuleRow) =>
      known.some((one) => one.s_menu_text === module.s_menu_text && one.s_menu_parent === module.s_menu_parent);
    p2Session.set('u_modules', [...known, ...modules.filter((module) => !isKnown(module))]);
    p2Session.remove('signInPending', 'o_data_5');
  }
}

function tokenIn(data: unknown) {
  const answer = record(data);
  const [user]: P2SessionUser[] = rows(record(answer['extras'])['users']);
  const clientId = text(answer['client_id']);
  const accessToken = text(answer['access_token']);
  return user && clientId && accessToken ? { answer, user, clientId, accessToken } : undefined;
}
