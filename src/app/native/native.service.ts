import { Injectable, InjectionToken, inject } from '@angular/core';
import { Observable, fromEvent, map } from 'rxjs';
import { NativeBridge, NativeEvents, NativeOperations } from './contract';

export const NATIVE_BRIDGE = new InjectionToken<NativeBridge | undefined>('NATIVE_BRIDGE', {
  providedIn: 'root',
  factory: () => window.nativeBridge,
});

/** Phones that don't name their platform are iPhones. */
export function platformOf({ platform }: { platform: string }): string {
  return platform || 'iOS';
}

/** The only road to the phone. */
@Injectable({ providedIn: 'root' })
export class NativeService {
  private readonly bridge = inject(NATIVE_BRIDGE);

  readonly device = this.bridge?.device;
  /** "android", "ios", or "browser" where there is no phone around the app. */
  readonly platform = this.device ? platformOf(this.device).toLowerCase() : 'browser';
  readonly isDevice = this.platform !== 'browser';
  readonly isAndroid = this.platform === 'android';
  readonly isIos = this.platform === 'ios';

  call<K extends keyof NativeOperations>(
    operation: K,
    ...args: Parameters<NativeOperations[K]>
  ): Promise<ReturnType<NativeOperations[K]>> {
    const [service, action] = operation.split('.') as [string, string];
    return new Promise((resolve, reject) => {
      if (!this.bridge) {
        reject(new Error(`${operation} needs a device`));
        return;
      }
      this.bridge.exec(service, action, args, (answer) => resolve(answer as ReturnType<NativeOperations[K]>), reject);
    });
  }

  /** For calls whose outcome changes nothing. Does nothing off a device. */
  tell<K extends keyof NativeOperations>(operation: K, ...args: Parameters<NativeOperations[K]>): void {
    if (this.isDevice) this.call(operation, ...args).catch(() => undefined);
  }

  events<K extends keyof NativeEvents>(name: K): Observable<NativeEvents[K]> {
    return fromEvent<CustomEvent<NativeEvents[K]>>(window, name).pipe(map((event) => event.detail));
  }
}
