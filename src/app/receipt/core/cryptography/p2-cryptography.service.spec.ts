/*
 * Holds P2CryptographyService to known digests, base64 texts and RSA results, with a fixed key
 * pair in place of the app's environment. The padding of this RSA scheme is random, so a
 * ciphertext made here can't be compared with a constant: it is decrypted again, and one constant
 * ciphertext covers the reading side alone.
 */
import { TestBed } from '@angular/core/testing';
import { ENVIRONMENT } from '../../../core/environment/environment';
import { P2ConfigService } from '../state/p2-config.service';
import { HASH_FUNCTIONS, P2CryptographyService } from './p2-cryptography.service';

/**
 * The two halves of one pair, without PEM header lines, because keyIn hands them to atob as they
 * are.
 */
const rsaPublicKey =
  'MFwwDQYJKoZIhvcNAQEBBQADSwAwSAJBANxBj5X6TqvpOdJrg17RbuWmu5BlEdhcCYgtp9ToTxV4LCaMr3M/u1cJxNcyLzoYV0VjnLkny2f+NS6e' +
  'eCBxSkMCAwEAAQ==';
const rsaPrivateKey =
  'MIIBVAIBADANBgkqhkiG9w0BAQEFAASCAT4wggE6AgEAAkEA3EGPlfpOq+k50muDXtFu5aa7kGUR2FwJiC2n1OhPFXgsJoyvcz+7VwnE1zIvOhhX' +
  'RWOcuSfLZ/41Lp54IHFKQwIDAQABAkA8Hijy5r9SbPY7WN0ipEeAp2HKp8uXIof3g36rvjzXvtOK9+qq3ceju0ln2lefZwk0JT3/i5e6/jMW/ukg' +
  'Ks4BAiEA+JCn2kE+XPYy0tkl9QtD+k+iXMBlD0LdfHCjkEfv96kCIQDi2CJZDFTpHmS5nkfFCNaHnokeeNo3PgB2fhDi0kQ2CwIgKzfjp4Q+lqVM' +
  'EvMksWWjDSu5fE0LhUrH/fILznNjmvkCIA9nIZ3uSm2x1KEN8E2etgJrb2AUUKzjluB02uyr3lnVAiEAv5mGIKBObQUvRjShhvTnfCIo27fm7Az1' +
  'nMa6f8jeA90=';
/** "Müller 7", one byte for each character, encrypted by another library. */
const foreign = 'pJsP8rUyhlLFNyPYdXkql9KNdRDIoXRQ0mRJMoF4JjNmqhIzKcLycpeQohBF2iGL/kfUEy5E4moEZp8AEtBn4w==';

describe('P2CryptographyService', () => {
  let service: P2CryptographyService;

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [{ provide: ENVIRONMENT, useValue: { rsaPublicKey, rsaPrivateKey } }],
    });
    service = TestBed.inject(P2CryptographyService);
  });

  it('makes the standard digests', () => {
    const sha256 = 'ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad';
    expect(service.convertStringToMD5String('abc')).toBe('900150983cd24fb0d6963f7d28e17f72');
    expect(service.convertStringToSha256String('abc')).toBe(sha256);
    // The Bengali letter stays as it is in the JSON, so both calls hash the same UTF-8 bytes.
    expect(service.convertObjectToSha512String({ a: 'অ' })).toBe(service.convertStringToSha512String('{"a":"অ"}'));
    expect(service.verifyIntegrity('abc', sha256, HASH_FUNCTIONS.SHA256)).toBe(true);
    // Hex is compared as text, so a digest in capitals doesn't match.
    expect(service.verifyIntegrity('abc', sha256.toUpperCase(), HASH_FUNCTIONS.SHA256)).toBe(false);
  });

  // Base64 here is over UTF-8: "ü" takes two bytes, so "Müller" is seven bytes and twelve base64
  // characters.
  it.each([
    ['রমা ₹', '4Kaw4Kau4Ka+IOKCuQ=='],
    ['Müller', 'TcO8bGxlcg=='],
    ['', ''],
  ])('writes and reads "%s" as base64', (text, base64) => {
    expect(service.convertStringToBase64String(text)).toBe(base64);
    expect(service.convertBase64StringToPlaintext(base64)).toBe(text);
  });

  // btoa writes "ü" as the single byte 0xFC, which is not valid UTF-8, so the reader has to take
  // such bytes as characters.
  it('reads base64 of one byte for each character', () => {
    expect(service.convertBase64StringToPlaintext(btoa('Müller'))).toBe('Müller');
  });

  it('encrypts and decrypts with RSA, and reports what it cannot do', async () => {
    expect(await service.decryptWithRSAPrivateKeyInternal(foreign)).toBe('Müller 7');
    const number = await service.encryptWithRSAPublicKeyInternal(42);
    expect(await service.decryptWithRSAPrivateKeyInternal(number)).toBe('42');

    // The server's key is looked up at each call: the same service rejects before r_k_1 is set and
    // encrypts after it.
    await expect(service.encryptWithRSAPublicKey('x')).rejects.toThrow();
    TestBed.inject(P2ConfigService).commonConfig.set({ config: [{ r_k_1: rsaPublicKey }] });
    expect(await service.decryptWithRSAPrivateKeyInternal(await service.encryptWithRSAPublicKey('x'))).toBe('x');

    // A block has 64 bytes and the padding needs at least 11 of them, so 53 characters fit and 54
    // don't.
    await expect(service.encryptWithRSAPublicKeyInternal('x'.repeat(54))).rejects.toThrow();
    await expect(service.encryptWithRSAPublicKeyInternal('₹')).rejects.toThrow();
    // It has the length of a ciphertext, but what comes out of it lacks the padding that
    // decryption checks for.
    await expect(service.decryptWithRSAPrivateKeyInternal(btoa('x'.repeat(64)))).rejects.toThrow();
  });
});
