import { Provider } from '@angular/core';
import { DeviceRecord, NativeBridge, NativeOperations } from '../contract';
import { NATIVE_BRIDGE } from '../native.service';

type Answer<Operation extends (...args: never) => unknown> = (
  ...args: Parameters<Operation>
) => ReturnType<Operation> | Promise<ReturnType<Operation>>;

/** Answers by operation; an answer that throws or rejects reaches the app as the phone's failure. */
export type FakeAnswers = { [K in keyof NativeOperations]?: Answer<NativeOperations[K]> };

const DEVICE: DeviceRecord = {
  platform: 'Android',
  version: '14',
  uuid: 'device-uuid',
  serial: 'device-serial',
  manufacturer: 'Maker',
  model: 'M1',
};

/** A phone for unit tests: notes every call and answers at once, by default with nothing. */
export class FakeBridge implements NativeBridge {
  readonly calls: [operation: string, ...args: unknown[]][] = [];
  readonly device: DeviceRecord;

  constructor(
    platform: 'Android' | 'iOS' | 'browser' | '' = 'Android',
    readonly answers: FakeAnswers = {},
  ) {
    this.device = { ...DEVICE, platform: platform as DeviceRecord['platform'] };
  }

  exec(...[service, action, args, success, error]: Parameters<NativeBridge['exec']>): void {
    const operation = `${service}.${action}` as keyof NativeOperations;
    this.calls.push([operation, ...args]);
    const answer = this.answers[operation] as ((...args: readonly unknown[]) => unknown) | undefined;
    try {
      const value = answer?.(...args);
      if (value instanceof Promise) value.then(success, error);
      else success(value);
    } catch (failure) {
      error(failure as string);
    }
  }

  /** The arguments of each call of an operation. */
  argumentsOf<K extends keyof NativeOperations>(operation: K): Parameters<NativeOperations[K]>[] {
    return this.calls
      .filter(([name]) => name === operation)
      .map(([, ...args]) => args as Parameters<NativeOperations[K]>);
  }

  get provider(): Provider {
    return { provide: NATIVE_BRIDGE, useValue: this };
  }
}
