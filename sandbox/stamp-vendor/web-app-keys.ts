import { constants, generateKeyPairSync, publicEncrypt } from 'node:crypto';

const { publicKey, privateKey } = generateKeyPairSync('rsa', {
  modulusLength: 2048,
  publicKeyEncoding: { type: 'spki', format: 'der' },
  privateKeyEncoding: { type: 'pkcs8', format: 'der' },
});

/** The pair that the vendor web app shares with the app, as the app's settings carry it. */
export const WEB_APP_KEYS = {
  rsaPublicKey: publicKey.toString('base64'),
  rsaPrivateKey: privateKey.toString('base64'),
};

export function encryptForApp(text: string): string {
  const key = { key: publicKey, format: 'der', type: 'spki', padding: constants.RSA_PKCS1_PADDING } as const;
  return publicEncrypt(key, Buffer.from(text)).toString('base64');
}
