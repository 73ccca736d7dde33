/** Payments are made in whole rupees: paise are dropped. What is no amount counts nothing. */
export function wholeRupees(amount: unknown): number {
  const rupees = typeof amount === 'number' ? Math.trunc(amount) : Number.parseInt(String(amount ?? ''), 10);
  return Number.isFinite(rupees) ? rupees : 0;
}

export function totalRupees(amounts: readonly unknown[]): number {
  return amounts.reduce<number>((total, amount) => total + wholeRupees(amount), 0);
}
