const PREFIX = 'simulated-phone.';

/** One thing that the phone keeps while the app's page comes and goes. */
export function kept<Value>(name: string): { read(): Value | undefined; write(value: Value | undefined): void } {
  return {
    read: () => JSON.parse(localStorage.getItem(PREFIX + name) ?? 'null') ?? undefined,
    write: (value) => localStorage.setItem(PREFIX + name, JSON.stringify(value ?? null)),
  };
}
