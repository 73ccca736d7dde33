import { Injectable } from '@angular/core';
import { IDBPDatabase, openDB } from 'idb';
import { rows, textsOf } from '../../../core/request/answer';
import { P2ResponseBody } from './envelope';

/** What the servers keep for the screens: link lists, texts and pictures. */
export type P2AssetRecord = P2ResponseBody<P2Asset[]>;

interface P2Asset {
  /** "JSON" and "HTML" hold base64, "avtar" an image source, "icon" the name of an icon. */
  a_type: string;
  a_content: string;
}

export function assetsFrom(data: unknown): P2Asset[] {
  return rows(data).map((raw) => textsOf(raw, 'a_type', 'a_content'));
}

const ENTRIES = 'entries';
const LAST_ASSET_TIME = 'last-asset-loaded-timestamp';
const PAYMENT = ['p2-payment-id', 'p2-pid-timestamp'];

/** Records that outlive the run: assets by their ids, and a few entries of the payment steps. */
@Injectable({ providedIn: 'root' })
export class P2StorageService {
  private database?: Promise<IDBPDatabase>;

  /** None, too, when the storage can't be read. */
  async read<Value>(key: string): Promise<Value | undefined> {
    return this.attempt((database) => database.get(ENTRIES, key) as Promise<Value | undefined>);
  }

  async write(key: string, value: unknown): Promise<void> {
    await this.attempt((database) => database.put(ENTRIES, value, key));
  }

  async remove(...keys: string[]): Promise<void> {
    await this.attempt((database) => Promise.all(keys.map((key) => database.delete(ENTRIES, key))));
  }

  /** Keeps an asset that a server has answered with. One without content would hide the asset until the next purge. */
  async keepAsset(id: string, asset: P2AssetRecord): Promise<void> {
    if (asset.status !== 'S' || !asset.data?.length) return;
    await this.write(id, asset);
    await this.write(LAST_ASSET_TIME, Number.parseInt(asset.genTime?.split('|')[1] ?? '', 10) || undefined);
  }

  /** Drops the assets when the one fetched last was generated before that time. */
  async purgeAssetsOlderThan(time: number): Promise<void> {
    const last = await this.read<number>(LAST_ASSET_TIME);
    if (time && last && last < time) await this.clearIndexedDb();
  }

  /** The payment entries stay unless all is to go. */
  async clearIndexedDb(all = false): Promise<void> {
    const keys = (await this.attempt((database) => database.getAllKeys(ENTRIES))) ?? [];
    await this.remove(...keys.map(String).filter((key) => all || !PAYMENT.includes(key)));
  }

  private async attempt<Value>(work: (database: IDBPDatabase) => Promise<Value>): Promise<Value | undefined> {
    try {
      this.database ??= openDB('pavex', 1, { upgrade: (created) => void created.createObjectStore(ENTRIES) });
      return await work(await this.database);
    } catch {
      return undefined;
    }
  }
}
