/*
 * Turns status codes, servers' descriptions and transport failures into texts for the user, with
 * one general text where nothing better is known.
 */
import { Injectable } from '@angular/core';
import { TransportFailure } from '../../../core/request/exchange';
import { SOMETHING_WENT_WRONG, statusText, textAfterCode } from '../../../core/request/server-text';

export const REQUEST_TIMED_OUT = 'Request timed out.';

/** Puts failures into words. There are always some. */
@Injectable({ providedIn: 'root' })
export class P2ErrorService {
  parseError(status: number): string {
    return statusText(status) || SOMETHING_WENT_WRONG;
  }

  parseMsg(errDesc: string | null | undefined): string {
    return textAfterCode(errDesc ?? '') || SOMETHING_WENT_WRONG;
  }

  parseFailure({ kind, status }: TransportFailure): string {
    if (kind === 'timeout') return REQUEST_TIMED_OUT;
    // The status is put into words just for failures that are neither timeouts nor unreadable
    // replies.
    return kind === 'unreadable' ? SOMETHING_WENT_WRONG : this.parseError(status);
  }

  /** For what was sent and not answered: it may have been saved. */
  parseLostSave(failure: TransportFailure | string): string {
    const reason = failure instanceof TransportFailure ? this.parseFailure(failure) : failure;
    // Ends the reason in exactly one full stop: "Not Found" gains one, "Request timed out." keeps
    // its own.
    return `${reason.replace(/\.?$/, '.')} Your entries may have arrived all the same. Please check before you send them again.`;
  }
}
