import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { firstValueFrom, lastValueFrom, timer } from 'rxjs';
import { text } from '../../core/request/answer';
import { TransportFailure } from '../../core/request/exchange';
import { P2DialogsService } from '../core/dialogs/p2-dialogs.service';
import { P2AuthService } from '../core/session/p2-auth.service';
import { YeltConfigService } from '../core/vendor-servers/yelt-config.service';
import { OpenPortal } from '../core/vendor-servers/open-portal.service';
import { isEngineId, newEngineId } from '../core/state/instance-ids';
import { P2ConfigService } from '../core/state/p2-config.service';
import { profileFrom, rolesOf } from '../core/state/session-user';
import { isSignedIn, p2Local, p2Session, signedInUser } from '../core/state/storage-keys';

type Verdict = 'known' | 'unknown' | 'no answer';

const UNHEARD = 'We could not check whether you are still signed in. Trying again...';
const PAUSE = 10_000;

/** What the session keeps of its user. */
const KEYS = [
  'o_data_6',
  'o_data_7',
  'o_data_8',
  'o_data_9',
  'l_client_type',
  'l_expires_in',
  'l_created_at',
  'signInPending',
  'u_data',
  'u_data_n',
  'u_modules',
  'allModule',
  'hamburgerMenuDeatils',
  'nestedModuleData',
  'searchCriObject',
  'searchResObj',
  'userSessionData',
  'vendorInFlag',
] as const;

/** Finds the user again who was signed in when the page was loaded anew. */
@Injectable({ providedIn: 'root' })
export class SessionRestore {
  private readonly portal = inject(OpenPortal);
  private readonly receiptState = inject(P2ConfigService);
  private readonly vendorState = inject(YeltConfigService);
  private readonly auth = inject(P2AuthService);
  private readonly dialogs = inject(P2DialogsService);
  private readonly router = inject(Router);

  announceEngineId(): void {
    const stored = p2Local.get('p2-engine-id');
    const id = isEngineId(stored) ? stored : newEngineId();
    if (id !== stored) p2Local.set('p2-engine-id', id);
    this.receiptState.engineId.set(id);
  }

  /** Ends once the servers have been asked. What they don't know is forgotten without a word. */
  async loadSessionData(): Promise<void> {
    await this.check();
    this.vendorState.isSessionChecked.set(true);
    this.receiptState.isSessionChecked.set(true);
  }

  private async check(): Promise<void> {
    if (!isSignedIn()) return;
    const clientId = p2Session.get('o_data_6');
    const verdict = await this.ask();
    // A late answer is not about the session that somebody began meanwhile.
    if (p2Session.get('o_data_6') !== clientId) return;
    if (verdict === 'unknown') return this.forget();
    // Without an answer the session is what it was: the user may just have left for another address.
    this.takeUp();
    if (verdict === 'no answer') void this.askAgain(clientId);
  }

  private async askAgain(clientId: string | undefined): Promise<void> {
    this.dialogs.showToast(UNHEARD);
    let verdict: Verdict = 'no answer';
    while (verdict === 'no answer') {
      await firstValueFrom(timer(PAUSE));
      if (p2Session.get('o_data_6') !== clientId) return;
      // The user is at work meanwhile.
      verdict = await this.ask({ silent: true });
    }
    if (verdict === 'unknown' && p2Session.get('o_data_6') === clientId) await this.forget();
  }

  private async ask(way?: { silent: boolean }): Promise<Verdict> {
    try {
      await lastValueFrom(this.portal.requests().verifyAuthDetailsFromSession(way));
      return 'known';
    } catch (failure) {
      return failure instanceof TransportFailure ? 'no answer' : 'unknown';
    }
  }

  private takeUp(): void {
    const state = this.portal.state();
    const user = signedInUser();
    if (user) {
      state.loggedInProfile.set(profileFrom(user));
      state.mappedLoggedInProfile.set(user);
      state.roles.set(rolesOf(user));
      state.loggedInUserName.set(p2Session.get('u_data_n') ?? '');
      const modules = p2Session.get('u_modules');
      if (Array.isArray(modules)) state.allModules.set(modules);
      if (p2Session.get(this.portal.isVendor() ? 'vendorInFlag' : 'loginInFlag') === 'true') state.isLoggedIn.set(true);
    }
    const role = this.portal.isVendor() ? text(state.roles()[0]?.roleId) : p2Session.get('o_data_8');
    state.currentRole.set(role ?? state.currentRole());
    state.currentRoleDesc.set(p2Session.get('o_data_9') ?? state.currentRoleDesc());
  }

  /** Screens of the public stay, with what is being typed there. Those of a vendor can do nothing any more. */
  private async forget(): Promise<void> {
    p2Session.remove(...KEYS);
    p2Session.set('loginInFlag', 'false');
    this.receiptState.logoutAndClearSession();
    this.vendorState.logoutAndClearSession();
    // Who arrives from another system begins a session of his own.
    if (this.portal.isVendor() && !this.router.url.startsWith('/yelt-sso')) await this.auth.conditionalRedirect();
  }
}
