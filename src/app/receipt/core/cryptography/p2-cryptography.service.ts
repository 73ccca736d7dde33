import { Injectable, inject } from '@angular/core';
import { md5 } from '@noble/hashes/legacy.js';
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { ENVIRONMENT } from '../../../core/environment/environment';
import { base64FromText, textFromBase64 } from '../../../core/request/base64';
import { sha512Hex } from '../../../core/security/csecurity.service';
import { P2ConfigService } from '../state/p2-config.service';

export enum HASH_FUNCTIONS {
  MD5,
  SHA256,
  SHA512,
}

/**
 * Digests, base64 and RSA in the forms that the servers recompute or decrypt. Digests are lowercase hex over UTF-8,
 * those of values over their compact JSON. RSA is loaded when first needed, so its results come later.
 */
@Injectable({ providedIn: 'root' })
export class P2CryptographyService {
  private readonly environment = inject(ENVIRONMENT);
  private readonly config = inject(P2ConfigService);

  convertStringToSha512String(text: string): string {
    return sha512Hex(text);
  }

  convertObjectToSha512String(value: unknown): string {
    return sha512Hex(JSON.stringify(value));
  }

  convertStringToSha256String(text: string): string {
    return bytesToHex(sha256(utf8ToBytes(text)));
  }

  convertObjectToSha256String(value: unknown): string {
    return this.convertStringToSha256String(JSON.stringify(value));
  }

  /** Department passwords only: their server knows nothing better. */
  convertStringToMD5String(text: string): string {
    return bytesToHex(md5(utf8ToBytes(text)));
  }

  convertStringToBase64String(text: string): string {
    return base64FromText(text);
  }

  convertBase64StringToPlaintext(base64: string): string {
    return textFromBase64(base64);
  }

  verifyIntegrity(text: string, expected: string, hash: HASH_FUNCTIONS): boolean {
    switch (hash) {
      case HASH_FUNCTIONS.MD5:
        return this.convertStringToMD5String(text) === expected;
      case HASH_FUNCTIONS.SHA256:
        return this.convertStringToSha256String(text) === expected;
      case HASH_FUNCTIONS.SHA512:
        return this.convertStringToSha512String(text) === expected;
      default:
        return false;
    }
  }

  /** Under the key of the server's configuration. */
  async encryptWithRSAPublicKey(value: unknown): Promise<string> {
    const { encrypt } = await import('./rsa');
    return encrypt(String(value), this.config.serverSettings().r_k_1 ?? '');
  }

  /** Under the key of the app's own pair. */
  async encryptWithRSAPublicKeyInternal(value: unknown): Promise<string> {
    const { encrypt } = await import('./rsa');
    return encrypt(String(value), this.environment.rsaPublicKey);
  }

  async decryptWithRSAPrivateKeyInternal(base64: string): Promise<string> {
    const { decrypt } = await import('./rsa');
    return decrypt(base64, this.environment.rsaPrivateKey);
  }
}
