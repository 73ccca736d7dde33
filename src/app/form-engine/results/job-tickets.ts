import { Injectable } from '@angular/core';
import { fromJson, record, text } from '../../core/request/answer';
import { AsyncJobTicket, readTicket } from './answer';

/** Tickets for what servers are still working on. They outlive the sign-in, and nobody but their owner finds them. */
@Injectable({ providedIn: 'root' })
export class JobTickets {
  /** The last ticket of a search or report takes the place of the one before. */
  keep(id: string, ticket: AsyncJobTicket, userId: string): void {
    try {
      localStorage.setItem(id, JSON.stringify({ ...ticket, userId }));
    } catch (error) {
      // The result can still be fetched as long as the screen is open.
      console.error(error);
    }
  }

  find(id: string, userId: string): AsyncJobTicket | undefined {
    const stored = record(fromJson(localStorage.getItem(id) ?? ''));
    return text(stored['userId']) === userId ? readTicket(stored) : undefined;
  }
}
