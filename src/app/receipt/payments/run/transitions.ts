/**
 * Where a payment stands: `filling` until the payer has looked it through, `choosing` mode and bank, `registering` with
 * the servers, `registered` but without a way to the bank yet, `ready` to go there, `atBank`, and `done` once its result
 * can be shown. `closed` is the end without one.
 */
export type PaymentState =
  'filling' | 'choosing' | 'registering' | 'registered' | 'ready' | 'atBank' | 'done' | 'closed';

export type PaymentEvent =
  | 'confirm'
  | 'back'
  | 'choose'
  | 'registered'
  | 'not registered'
  | 'way to bank'
  | 'paid at once'
  | 'no way to bank'
  | 'pay'
  | 'no window'
  | 'shown again'
  | 'answered'
  | 'too late'
  | 'cancel';

/**
 * What doesn't stand here does nothing. That alone makes second taps, late answers and repeated replies harmless: a payment
 * is registered once, and every way to the bank carries the same payment id.
 */
export const TRANSITIONS: Readonly<Record<PaymentState, Readonly<Partial<Record<PaymentEvent, PaymentState>>>>> = {
  filling: { confirm: 'choosing', cancel: 'closed' },
  choosing: { back: 'filling', choose: 'registering' },
  registering: { registered: 'registered', 'not registered': 'closed' },
  registered: { 'way to bank': 'ready', 'paid at once': 'done', 'no way to bank': 'closed' },
  ready: { pay: 'atBank', cancel: 'closed' },
  atBank: {
    pay: 'atBank',
    'no window': 'ready',
    'shown again': 'ready',
    answered: 'done',
    'too late': 'done',
    cancel: 'closed',
  },
  done: {},
  closed: {},
};
