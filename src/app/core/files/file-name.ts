/** A name from outside as a plain file name: the last part of a path, without control characters. */
export function safeFileName(name: string): string {
  const last = name.split(/[/\\]/).at(-1) ?? '';
  // eslint-disable-next-line no-control-regex -- that is what must go
  const clean = last.replace(/[\u0000-\u001f\u007f]/g, '').trim();
  return /^\.*$/.test(clean) ? '' : clean;
}

/** The name that a Content-Disposition header gives the file; empty when it gives none. */
export function fileNameFrom(disposition: string | undefined): string {
  if (!disposition) return '';
  const encoded = /;\s*filename\*\s*=\s*(?:utf-8|iso-8859-1)'[^']*'([^;]+)/i.exec(`;${disposition}`)?.[1];
  if (encoded) {
    try {
      return safeFileName(decodeURIComponent(encoded.trim()));
    } catch {
      // Badly encoded: the plain name may still serve.
    }
  }
  const [, quoted, plain] = /;\s*filename\s*=\s*(?:"((?:[^"\\]|\\.)*)"|([^;]*))/i.exec(`;${disposition}`) ?? [];
  return safeFileName(quoted?.replace(/\\(.)/g, '$1') ?? plain ?? '');
}
