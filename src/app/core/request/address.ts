/** Addresses that others supply may lead anywhere; the session goes to the department's own servers only. */
export function isOnSite(address: string, site: string): boolean {
  return new URL(address, location.href).origin === new URL(site, location.href).origin;
}

/** An address outside the app that a browser may open. Others could run as code. */
export function isWebAddress(address: string): boolean {
  return /^https?:\/\//i.test(address);
}

/** A value as one segment. Fails for "." and "..", which would lead to another address. */
export function safeSegment(value: string): string {
  if (value === '.' || value === '..') throw new RangeError(`"${value}" can't be part of an address`);
  return encodeURIComponent(value);
}

/** Appends values to an address, each as one segment. */
export function withSegments(address: string, ...values: string[]): string {
  return [address, ...values.map(safeSegment)].join('/');
}

/** A path that others supplied, with each of its segments encoded. */
export function safePath(path: string): string {
  return path.split('/').map(safeSegment).join('/');
}
