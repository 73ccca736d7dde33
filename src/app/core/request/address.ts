/** Appends values to an address, each as one segment whatever characters it holds. */
export function withSegments(address: string, ...values: string[]): string {
  return [address, ...values.map(encodeURIComponent)].join('/');
}
