import { generateKeyPairSync } from 'node:crypto';

let publicKey: string | undefined;

/** The server's public RSA key as its configuration carries it. Made once, since that takes a while. */
export function serverKey(): string {
  publicKey ??= generateKeyPairSync('rsa', { modulusLength: 2048 })
    .publicKey.export({ type: 'spki', format: 'der' })
    .toString('base64');
  return publicKey;
}
