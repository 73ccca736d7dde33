import { removeSessionCopy } from './session-copy-removal';
import { p2Local, p2Session } from './storage-keys';

const HOUR = 3_600_000;

/**
 * Takes up the session that was copied to local storage before the payer left for the bank, if it is his payment that
 * comes back, and lately. The copies go at once: they would outlive the session, and serve whoever comes next.
 */
export function restoreSession(paymentId: string): void {
  const payment = p2Local.get('s_payment');
  if (payment?.id === paymentId && Date.now() - payment.time < HOUR) {
    const copied = {
      ...p2Local.get('s_data'),
      o_data_6: p2Local.get('o_data_6'),
      o_data_7: p2Local.get('o_data_7'),
    };
    for (const [key, value] of Object.entries(copied)) {
      if (typeof value === 'string') sessionStorage.setItem(key, value);
    }
  }
  removeSessionCopy();
}

/**
 * Keeps the session for the way back from the bank, whose page takes this one's place. Called when the payer leaves, not
 * before: credentials must not lie about.
 */
export function saveSession(paymentId: string): void {
  removeSessionCopy();
  p2Local.set('s_payment', { id: paymentId, time: Date.now() });
  p2Local.set('s_data', Object.fromEntries(Object.entries(sessionStorage)) as Record<string, string>);
  for (const key of ['o_data_6', 'o_data_7'] as const) {
    const value = p2Session.get(key);
    if (value) p2Local.set(key, value);
  }
}
