import { base64FromText, textFromBase64 } from '../../../core/request/base64';

/** How a value looks in a storage, which holds text only. */
export interface ValueForm<Value> {
  write(value: Value): string;
  read(text: string): Value;
}

export const text: ValueForm<string> = { write: (value) => value, read: (value) => value };

export function json<Value>(): ValueForm<Value> {
  return { write: (value) => JSON.stringify(value), read: (value) => JSON.parse(value) as Value };
}

export function base64Json<Value>(): ValueForm<Value> {
  return {
    write: (value) => base64FromText(JSON.stringify(value)),
    read: (value) => JSON.parse(textFromBase64(value)) as Value,
  };
}

type ValueOf<Form> = Form extends ValueForm<infer Value> ? Value : never;

/** The entries of one web storage, each with its own type. No caller fails because of what others stored. */
export class KeyedStore<Forms extends object> {
  constructor(
    private readonly area: () => Storage,
    private readonly forms: Forms,
  ) {}

  /** None when the entry is missing or can't be read as what it should be. */
  get<Key extends keyof Forms & string>(key: Key): ValueOf<Forms[Key]> | undefined {
    const stored = this.area().getItem(key);
    if (stored === null) return undefined;
    try {
      return this.form(key).read(stored) ?? undefined;
    } catch {
      return undefined;
    }
  }

  /** No value is stored as the text "null", which counts as set. To make an entry absent, remove it. */
  set<Key extends keyof Forms & string>(key: Key, value: ValueOf<Forms[Key]> | null): void {
    try {
      this.area().setItem(key, value === null ? 'null' : this.form(key).write(value));
    } catch {
      console.error(`No room to store "${key}"`);
    }
  }

  /** Whether there is any text under the key, "null" included. */
  has(key: keyof Forms & string): boolean {
    return Boolean(this.area().getItem(key));
  }

  remove(...keys: (keyof Forms & string)[]): void {
    for (const key of keys) this.area().removeItem(key);
  }

  private form<Key extends keyof Forms & string>(key: Key): ValueForm<ValueOf<Forms[Key]>> {
    return this.forms[key] as ValueForm<ValueOf<Forms[Key]>>;
  }
}
