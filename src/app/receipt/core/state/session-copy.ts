import { p2Local } from './storage-keys';

/**
 * Takes up the session that was copied to local storage before the payer left for the bank. The copies go at once:
 * they would outlive the session.
 */
export function restoreSession(): void {
  const copied = {
    ...p2Local.get('s_data'),
    o_data_6: p2Local.get('o_data_6'),
    o_data_7: p2Local.get('o_data_7'),
  };
  for (const [key, value] of Object.entries(copied)) {
    if (typeof value === 'string') sessionStorage.setItem(key, value);
  }
  removeSessionCopy();
}

export function removeSessionCopy(): void {
  p2Local.remove('s_data', 'o_data_6', 'o_data_7');
}
