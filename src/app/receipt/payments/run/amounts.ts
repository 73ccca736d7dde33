import { Signal, computed, inject } from '@angular/core';
import { Raw, number } from '../../../core/request/answer';
import { P2ConfigService } from '../../core/state/p2-config.service';
import { totalRupees, wholeRupees } from './whole-rupees';

const USUAL_LIMIT = 999_999_999;

/** The most that one payment may come to, all of its services together. */
export function largestPayment(): Signal<number> {
  const config = inject(P2ConfigService);
  return computed(() => number(config.serverSettings().payment_max_amt) || USUAL_LIMIT);
}

export interface AmountFaults {
  readonly hasInvalid: boolean;
  readonly isTooMuch: boolean;
}

export function amountFaults(amounts: readonly unknown[], limit: number): AmountFaults {
  return {
    hasInvalid: amounts.some((amount) => wholeRupees(amount) <= 0),
    isTooMuch: totalRupees(amounts) > limit,
  };
}

/** The numbers in the names of a service's heads and amounts. */
export const SLOTS = [1, 2, 3, 4, 5, 6];

/** Of one service. All amounts count, also those of heads that can't be shown. */
export function amountsOf(detail: Raw): unknown[] {
  return SLOTS.map((at) => detail[`amt${at}`]).filter((amount) => amount !== undefined && amount !== null);
}
