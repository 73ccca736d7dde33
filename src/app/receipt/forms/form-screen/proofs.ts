import { signal } from '@angular/core';
import type { AwaitedCode } from '../../core/widgets/code-entry/code-entry';
import type { CodeName } from '../../core/widgets/code-entry/p2-otp.service';

/** Why what was proved counts no longer. */
export type Renewal = 'reset' | 'refused' | 'searched' | 'renumbered';

/** A field on the screen that settles something with the servers before the form is sent: a captcha, a code, a file. */
export interface Proof {
  /** Asked when the form is to be sent; the field marks itself when something is missing. */
  isGiven(): boolean;
  renew(after: Renewal): void;
}

export class SentCode {
  /** It went out to the mobile number; the form can be sent with it. */
  readonly isSent = signal(false);
  /** Whose code can still be entered. */
  readonly to = signal('');
  /** While another way to prove the number is on the screen. */
  awaited?: AwaitedCode;

  forget(): void {
    this.to.set('');
    this.isSent.set(false);
    this.awaited = undefined;
  }
}

/** What the fields on a screen have to prove. */
export class Proofs {
  readonly codes: Readonly<Record<CodeName, SentCode>> = { otp: new SentCode(), temp_pswd: new SentCode() };

  private readonly proofs = new Set<Proof>();

  /** For fields: counts this one in, until the returned function is called. */
  enter(proof: Proof): () => void {
    this.proofs.add(proof);
    return () => void this.proofs.delete(proof);
  }

  /** Asks all of them, so that each can mark itself. */
  areGiven(): boolean {
    return [...this.proofs].filter((proof) => !proof.isGiven()).length === 0;
  }

  forgetCode(): void {
    for (const code of Object.values(this.codes)) code.forget();
  }

  renew(after: Renewal): void {
    if (endsCode(after)) this.forgetCode();
    for (const proof of this.proofs) proof.renew(after);
  }
}

/** A code is good for one request, and for the number to which it went. */
export function endsCode(after: Renewal): boolean {
  return after === 'refused' || after === 'renumbered';
}
