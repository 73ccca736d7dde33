import { computed, signal } from '@angular/core';
import { Raw, text } from '../../../core/request/answer';

export interface Head {
  readonly hoa: string;
  readonly hoaDesc: string;
}

/** One amount, and to which head of account it goes. */
export class HeadRow {
  readonly subService = signal('');
  /** The heads that the sub-service can be paid to; none until they have been asked for. */
  readonly heads = signal<readonly Head[]>([]);
  readonly areHeadsLost = signal(false);
  readonly hoa = signal('');
  /** As typed, or as the department gave it. An empty text until then; null where there should be one. */
  readonly amount = signal<number | string | null>('');

  readonly hoaDesc = computed(() => this.heads().find(({ hoa }) => hoa === this.hoa())?.hoaDesc ?? '');

  /** One that the department has fixed. */
  static from(raw: Raw): HeadRow {
    const row = new HeadRow();
    row.subService.set(text(raw['subService']));
    row.heads.set([{ hoa: text(raw['hoa']), hoaDesc: text(raw['hoaDesc']) }]);
    row.hoa.set(text(raw['hoa']));
    const { amt } = raw;
    row.amount.set(typeof amt === 'number' ? amt : text(amt) || null);
    return row;
  }

  /** In place of another sub-service's. */
  clearHead(): void {
    this.heads.set([]);
    this.areHeadsLost.set(false);
    this.hoa.set('');
  }
}
