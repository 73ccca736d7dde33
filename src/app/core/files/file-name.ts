/** A name from outside as a plain file name: the last part of a path, without control characters. */
export function safeFileName(name: string): string {
  const last = name.split(/[/\\]/).at(-1) ?? '';
  // eslint-disable-next-line no-control-regex -- that is what must go
  const clean = last.replace(/[\u0000-\u001f\u007f]/g, '').trim();
  return /^\.*$/.test(clean) ? '' : clean;
}
