const KEYS = ['s_data', 's_payment', 'o_data_6', 'o_data_7'];

/** Of a payer who hasn't come back from the bank. Every start of the app does it, and so loads no more than this. */
export function removeSessionCopy(): void {
  for (const key of KEYS) localStorage.removeItem(key);
}
