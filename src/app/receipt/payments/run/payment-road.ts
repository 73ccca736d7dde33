import { InjectionToken } from '@angular/core';

/** In what the ways to a payment differ. */
export interface PaymentRoad {
  readonly isReviewEditable: boolean;
  readonly leadsBackFromReview: boolean;
  readonly uncheckedTotal: 'plain' | 'blue';

  /** Several services in one payment can be paid in one mode only. */
  readonly narrowsModes: boolean;
  /** Online payments can go through a gateway. */
  readonly offersGateways: boolean;
  readonly explainsModes: boolean;
  readonly leadsBackFromModes: boolean;
}

export const PAYMENT_ROAD = new InjectionToken<PaymentRoad>('PAYMENT_ROAD');

type Row<Value> = readonly [wizard: Value, external: Value, repay: Value];

// prettier-ignore
const TABLE: { readonly [Key in keyof PaymentRoad]: Row<PaymentRoad[Key]> } = {
  //                      wizard    external  repay
  isReviewEditable:      [true,     false,    false],
  leadsBackFromReview:   [true,     false,    true],
  uncheckedTotal:        ['plain',  'plain',  'blue'],
  narrowsModes:          [true,     false,    false],
  offersGateways:        [true,     false,    false],
  explainsModes:         [true,     false,    true],
  leadsBackFromModes:    [false,    true,     false],
};

function column(at: number): PaymentRoad {
  return Object.fromEntries(Object.entries(TABLE).map(([key, row]) => [key, row[at]])) as unknown as PaymentRoad;
}

/** Everything is entered here. */
export const WIZARD = column(0);
/** Another portal has prepared the payment. */
export const EXTERNAL = column(1);
/** A past payment, made again with other amounts. */
export const REPAY = column(2);
