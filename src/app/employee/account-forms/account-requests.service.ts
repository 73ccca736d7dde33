import { Injectable, inject } from '@angular/core';
import { Mode, MpinMode } from '../../core/employee-requests/envelope';
import { UserType } from '../../core/employee-session/user-type';
import { User } from '../../core/employee-session/user';

/** What changes of the profile; what is left out stays as the server has it. */
export interface ProfileFields {
  name?: string;
  email?: string;
  desig?: string;
  mobileNo?: string;
  securityQ?: string;
  securityA?: string;
}

interface MpinFields {
  FORGOT: Record<string, never>;
  RESEND: Record<string, never>;
  /** `clientId` is the one that came with the temporary MPIN. */
  VERIFY: { clientId: string; refreshKey: string; key: string; securityQ?: string; securityA?: string };
  UPDATE: { refreshKey: string; key: string };
}

interface LinkFields {
  /** `key` is the linked ID's password as typed: its server takes no digest. */
  OTP: { key: string };
  DELETE: { key: string };
  /** `refreshkey` is the digest of the code. */
  ADD: { key: string; refreshkey: string };
  AUTH: { key: string; refreshkey: string };
  UPDATE: { tag: string };
}

/** Builds the bodies of the account requests of a signed-in employee, and of one who forgot the MPIN. */
@Injectable({ providedIn: 'root' })
export class AccountRequests {
  private readonly user = inject(User);

  updateProfile(fields: ProfileFields = {}, mode: 'UPDATE' | 'DELETE' = Mode.UPDATE) {
    return { clientId: this.clientId(), type: UserType.KAVO_USER, mode, ...fields };
  }

  mpinRequest<M extends MpinMode>(mode: M, uId: string, fields: MpinFields[M]) {
    const session = mode === MpinMode.UPDATE ? { clientId: this.clientId() } : {};
    return { uId, mode, type: UserType.KAVO_USER, ...session, ...fields };
  }

  /** `role` is the kind of the ID: "100" or "110". */
  linkUserProfile<M extends Mode>(mode: M, { uId, role }: { uId: string; role: string }, fields: LinkFields[M]) {
    return { uId, clientId: this.clientId(), type: UserType.KAVO_USER, mode, role, ...fields };
  }

  private clientId(): string {
    return this.user.getSessionData()?.getClientId() ?? '';
  }
}
