import forge from 'node-forge/lib/forge.js';
import 'node-forge/lib/rsa.js';

const SCHEME = 'RSAES-PKCS1-V1_5';

/** Keys are the base64 bodies of PEM blocks; texts count one byte for each character. */
export function encrypt(text: string, publicKey: string): string {
  if (/[^\0-\xff]/.test(text)) throw new RangeError('RSA takes one byte for each character');
  return btoa(forge.pki.publicKeyFromAsn1(keyIn(publicKey)).encrypt(text, SCHEME));
}

export function decrypt(base64: string, privateKey: string): string {
  return forge.pki.privateKeyFromAsn1(keyIn(privateKey)).decrypt(atob(base64), SCHEME);
}

function keyIn(base64: string): object {
  return forge.asn1.fromDer(atob(base64));
}
