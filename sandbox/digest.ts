/*
 * Turns a text into its SHA-512 digest, 128 lowercase hex digits.
 */
import { createHash } from 'node:crypto';

export function sha512(text: string): string {
  return createHash('sha512').update(text).digest('hex');
}
