/**
 * Strips queries and compares paths by whole segments.
 */
export function pathOf(url: string): string {
  return url.split('?', 1)[0];
}

/**
 * '/ab' isn't under '/a'.
 */
export function isUnder(path: string, start: string): boolean {
  return path === start || path.startsWith(start.endsWith('/') ? start : `${start}/`);
}
