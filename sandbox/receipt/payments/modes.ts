/**
 * Holds the payment modes and the banks of each, and checks that a bank belongs to the mode it was
 * sent with.
 */
export const COUNTER_MODE = '2';
export const MODES = [
  { key: '1', val: 'Online Payment' },
  { key: COUNTER_MODE, val: 'Payment at the Counter' },
];

export const BANKS: Readonly<Record<string, readonly string[]>> = {
  '1': ['Bank of Norvale', 'সমবায় ব্যাঙ্ক'],
  [COUNTER_MODE]: ['Treasury Counter'],
};
export const GATEWAYS = [{ key: 'NP', val: 'Norvale Pay' }];

export function isBankOf(bank: unknown, mode: unknown): boolean {
  // Gateways count only for online payment; an unknown mode has no banks.
  const isGateway = mode === '1' && GATEWAYS.some(({ val }) => val === bank);
  return isGateway || (BANKS[String(mode)] ?? []).includes(String(bank));
}
