/** Readers accept some bytes before the mark. */
export function isPdf(bytes: Uint8Array): boolean {
  return latin(bytes, 1024).includes('%PDF-');
}

/** What may be uploaded, by its endings and its first bytes. */
const KINDS: readonly (readonly [type: string, endings: readonly string[], fits: (bytes: Uint8Array) => boolean])[] = [
  ['application/pdf', ['pdf'], isPdf],
  ['image/jpeg', ['jpg', 'jpeg'], (bytes) => latin(bytes, 3) === '\xFF\xD8\xFF'],
  ['image/png', ['png'], (bytes) => latin(bytes, 8) === '\x89PNG\r\n\x1A\n'],
  ['application/xml', ['xml'], (bytes) => /^(\xEF\xBB\xBF)?\s*<\?xml\s/.test(latin(bytes, 64))],
];

export const UPLOADED_TYPES = KINDS.map(([type]) => type);

/**
 * The type of a file that the phone may open: its content, where it is at hand, is what its ending, if it has one, says.
 * None for any other.
 */
export function openableType(name: string, content?: Uint8Array): string | undefined {
  const ending = /\.([^.]*)$/.exec(name)?.[1]?.toLowerCase();
  const kind = KINDS.find(
    ([, endings, fits]) => (ending === undefined || endings.includes(ending)) && (!content || fits(content)),
  );
  return kind?.[0];
}

const latin = (bytes: Uint8Array, length: number) => String.fromCharCode(...bytes.subarray(0, length));
