import { amountOf } from '../../../core/inputs/amount/amount';

export const WHOLE_RUPEES_ONLY = 'Only whole rupees are counted; paise are not.';
export const WRONG_AMOUNT = 'Please enter an amount of at least ₹1.';

/** Payments are made in whole rupees: paise are dropped. What is no amount counts nothing. */
export function wholeRupees(amount: unknown): number {
  const rupees = Math.trunc(amountOf(amount));
  return Number.isFinite(rupees) ? rupees : 0;
}

/** Only amounts above 0 can be paid. */
export function totalRupees(amounts: readonly unknown[]): number {
  return amounts.reduce<number>((total, amount) => total + Math.max(wholeRupees(amount), 0), 0);
}

/** Whether less is paid than the amount says. */
export function hasPaise(amount: unknown): boolean {
  return amountOf(amount) > wholeRupees(amount);
}
