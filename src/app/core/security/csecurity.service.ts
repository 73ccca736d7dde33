import { Injectable, inject } from '@angular/core';
import { sha512 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { Observable, defer, from, of } from 'rxjs';
import { DeviceInfo } from '../../native/contract';
import { NativeService } from '../../native/native.service';
import { ENVIRONMENT } from '../environment/environment';

/** Lowercase hex of the SHA-512 of the text's UTF-8 bytes. */
export function sha512Hex(text: string): string {
  return bytesToHex(sha512(utf8ToBytes(text)));
}

/** The app's own security plug-in, and its digests where there is no phone to make them. */
@Injectable({ providedIn: 'root' })
export class CSecurityService {
  private readonly native = inject(NativeService);
  private readonly environment = inject(ENVIRONMENT);

  /** Off a device, and in debug builds, the digest is there before the subscription returns. */
  hashToSHA512(text: string): Observable<string> {
    return defer(() =>
      this.environment.debug || !this.native.isDevice
        ? of(sha512Hex(text))
        : from(this.native.call('CSecurity.getHashedValue', text, 512)),
    );
  }

  getDeviceInfo(): Promise<DeviceInfo | string> {
    return this.native.call('CSecurity.getDeviceInfo');
  }
}
