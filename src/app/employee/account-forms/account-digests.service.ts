import { Injectable, inject } from '@angular/core';
import { Observable, of } from 'rxjs';
import { Config } from '../../core/employee-configuration/config';
import { CSecurityService } from '../../core/security/csecurity.service';

/** What leaves the device in place of the secrets that the user types. */
@Injectable({ providedIn: 'root' })
export class AccountDigests {
  private readonly config = inject(Config);
  private readonly security = inject(CSecurityService);

  secret = (typed: string) => this.security.hashToSHA512(typed);

  /** The servers decide whether they keep answers as digests. Blanks and case count either way. */
  securityAnswer(typed: string): Observable<string> {
    return this.config.getEncryptSecurityAnswer() ? this.security.hashToSHA512(typed) : of(typed);
  }
}
