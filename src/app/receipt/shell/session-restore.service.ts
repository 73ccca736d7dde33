import { Injectable, inject } from '@angular/core';
import { lastValueFrom } from 'rxjs';
import { text } from '../../core/request/answer';
import { TransportFailure } from '../../core/request/exchange';
import { YeltConfigService } from '../core/vendor-servers/yelt-config.service';
import { OpenPortal } from '../core/vendor-servers/open-portal.service';
import { isEngineId, newEngineId } from '../core/state/instance-ids';
import { P2ConfigService } from '../core/state/p2-config.service';
import { profileFrom, rolesOf } from '../core/state/session-user';
import { isSignedIn, p2Local, p2Session } from '../core/state/storage-keys';

/** Finds the user again who was signed in when the page was loaded anew. */
@Injectable({ providedIn: 'root' })
export class SessionRestore {
  private readonly portal = inject(OpenPortal);
  private readonly receiptState = inject(P2ConfigService);
  private readonly vendorState = inject(YeltConfigService);

  announceEngineId(): void {
    const stored = p2Local.get('p2-engine-id');
    const id = isEngineId(stored) ? stored : newEngineId();
    if (id !== stored) p2Local.set('p2-engine-id', id);
    this.receiptState.engineId.set(id);
  }

  /** Ends once the server has been asked. What it doesn't know is forgotten without a word. */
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
    if (verdict === 'unknown') this.forget();
    // Without an answer the session is what it was: the user may just have left for another address.
    else this.takeUp();
  }

  private async ask(): Promise<'known' | 'unknown' | 'no answer'> {
    try {
      await lastValueFrom(this.portal.requests().verifyAuthDetailsFromSession());
      return 'known';
    } catch (failure) {
      return failure instanceof TransportFailure ? 'no answer' : 'unknown';
    }
  }

  private takeUp(): void {
    const state = this.portal.state();
    const user = p2Session.get('u_data');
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

  private forget(): void {
    p2Session.remove(
      'o_data_6',
      'o_data_7',
      'o_data_8',
      'o_data_9',
      'l_client_type',
      'l_expires_in',
      'l_created_at',
      'u_data',
      'u_data_n',
      'u_modules',
      'userSessionData',
      'vendorInFlag',
    );
    p2Session.set('loginInFlag', 'false');
    this.portal.state().isLoggedIn.set(false);
  }
}
