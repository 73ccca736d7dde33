import { p2Local, p2Session } from './storage-keys';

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

/**
 * Keeps the session for the way back from the bank, whose page takes this one's place. Called when the payer leaves, not
 * before: credentials must not lie about.
 */
export function saveSession(): void {
  removeSessionCopy();
  p2Local.set('s_data', Object.fromEntries(Object.entries(sessionStorage)) as Record<string, string>);
  for (const key of ['o_data_6', 'o_data_7'] as const) {
    const value = p2Session.get(key);
    if (value) p2Local.set(key, value);
  }
}
