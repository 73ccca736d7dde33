import { p2Local } from '../core/state/storage-keys';

/**
 * Loads the page anew when the servers name another version than the one running. Once for each version: a cached page
 * may come back as it was. Nothing happens on a developer's machine.
 */
export function reloadForVersion(running: string, latest: string | undefined): void {
  if (!latest || latest === running || location.href.includes('localhost')) return;
  if (p2Local.get('reloaded-for-version') === latest) return;
  p2Local.set('reloaded-for-version', latest);
  if (p2Local.get('reloaded-for-version') === latest) location.reload();
}
