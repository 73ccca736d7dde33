import { signal } from '@angular/core';

/** Why what was proved counts no longer. */
export type Renewal = 'reset' | 'refused' | 'searched' | 'renumbered';

/** A field on the screen that settles something with the servers before the form is sent: a captcha, a code, a file. */
export interface Proof {
  /** Asked when the form is to be sent; the field marks itself when something is missing. */
  isGiven(): boolean;
  renew(after: Renewal): void;
}

/** What the fields on a screen have to prove. */
export class Proofs {
  /** A code went out to the mobile number; the form can be sent with it. */
  readonly isCodeSent = signal(false);
  /** Whose code can still be entered. */
  readonly sentTo = signal('');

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
    this.sentTo.set('');
    this.isCodeSent.set(false);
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
