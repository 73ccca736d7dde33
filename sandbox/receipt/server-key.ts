import { constants, generateKeyPairSync, KeyPairKeyObjectResult, privateDecrypt } from 'node:crypto';

let made: KeyPairKeyObjectResult | undefined;

/** Made once, since that takes a while. */
function keys(): KeyPairKeyObjectResult {
  return (made ??= generateKeyPairSync('rsa', { modulusLength: 2048 }));
}

/** The server's public RSA key as its configuration carries it. */
export function serverKey(): string {
  return keys().publicKey.export({ type: 'spki', format: 'der' }).toString('base64');
}

/** Whether the text was encrypted for this server. Node no longer strips this padding everywhere. */
export function isForServer(base64: string): boolean {
  try {
    const block = privateDecrypt(
      { key: keys().privateKey, padding: constants.RSA_NO_PADDING },
      Buffer.from(base64, 'base64'),
    );
    return block.readUInt16BE() === 2;
  } catch {
    return false;
  }
}
