/*
 * Keeps the settings as one record in the browser's IndexedDB; reads and writes share the one
 * database opened here.
 */
import { openDB } from 'idb';
import { SettingsRow, SettingsStore } from './settings-store';

const ROW = 1;

export async function openIndexedSettings(): Promise<SettingsStore> {
  const database = await openDB('zukavo.db', 1, {
    upgrade(created) {
      for (const store of ['settings', 'office_tags', 'files']) created.createObjectStore(store, { keyPath: 'id' });
    },
  });
  return {
    read: () => database.get('settings', ROW) as Promise<SettingsRow | undefined>,
    async write(columns) {
      // One transaction, so that the language and the remembered employee can't undo each other.
      const transaction = database.transaction('settings', 'readwrite');
      const row = ((await transaction.store.get(ROW)) ?? {}) as SettingsRow;
      // Columns that aren't given keep their stored values.
      await transaction.store.put({ ...row, ...columns, id: ROW });
      // The put alone doesn't mean that the transaction is complete, so success is told only after
      // this.
      await transaction.done;
    },
  };
}
