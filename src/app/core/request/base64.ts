/** In slices, since a call takes only so many arguments. */
const SLICE = 0x8000;

export function base64FromBytes(bytes: Uint8Array): string {
  let binary = '';
  for (let at = 0; at < bytes.length; at += SLICE) {
    binary += String.fromCharCode(...bytes.subarray(at, at + SLICE));
  }
  return btoa(binary);
}

export function bytesFromBase64(text: string): Uint8Array<ArrayBuffer> {
  return Uint8Array.from(atob(text), (character) => character.charCodeAt(0));
}

export function base64FromText(text: string): string {
  return base64FromBytes(new TextEncoder().encode(text));
}

export function textFromBase64(text: string): string {
  return textFromBytes(bytesFromBase64(text));
}

/** Servers encode some texts as UTF-8 and others, older ones, with one byte for each character. */
export function textFromBytes(bytes: Uint8Array): string {
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes);
  } catch {
    return Array.from(bytes, (byte) => String.fromCharCode(byte)).join('');
  }
}
