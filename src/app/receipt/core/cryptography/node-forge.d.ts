/** Only the package's RSA: its other parts aren't loaded. */
declare module 'node-forge/lib/rsa.js';

/** Holds what the parts that were imported have put there. */
declare module 'node-forge/lib/forge.js' {
  type Scheme = 'RSAES-PKCS1-V1_5';
  const forge: {
    asn1: { fromDer(binary: string): object };
    pki: {
      publicKeyFromAsn1(key: object): { encrypt(binary: string, scheme: Scheme): string };
      privateKeyFromAsn1(key: object): { decrypt(binary: string, scheme: Scheme): string };
    };
  };
  export default forge;
}
