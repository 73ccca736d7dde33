import { Injectable, inject } from '@angular/core';
import { firstValueFrom, from, timeout } from 'rxjs';
import { NativeService } from '../../native/native.service';
import { openIndexedSettings } from './indexed-settings';
import { SettingsRow, SettingsStore } from './settings-store';
import { openSqlSettings } from './sql-settings';

export interface RememberedEmployee {
  user_mobile: string;
  user_name: string;
}

/** The app's start waits for what is read: a phone whose database is silent must not hold it up. */
const LONGEST_READ = 4000;

/** The few things that the employee portal keeps on the device. Never a code, an MPIN or a token. */
@Injectable({ providedIn: 'root' })
export class PersistentService {
  private readonly native = inject(NativeService);

  /** Writes wait for it, reads for a while; none when the database can't be opened. */
  private readonly store = this.open();

  async getLang(): Promise<string> {
    return (await this.read())?.lang ?? '';
  }

  async saveLang(lang: string): Promise<boolean> {
    return this.write({ lang });
  }

  async getNotchPref(): Promise<number | undefined> {
    return (await this.read())?.notch_preference ?? undefined;
  }

  async getLogin(): Promise<RememberedEmployee | undefined> {
    const row = await this.read();
    return row && { user_mobile: row.last_used_mobile ?? '', user_name: row.last_login_user_id ?? '' };
  }

  async setLogin({ user_name, mobile_no }: { user_name: string; mobile_no: string }): Promise<void> {
    await this.write({ last_login_user_id: user_name, last_used_mobile: mobile_no });
  }

  private async open(): Promise<SettingsStore | undefined> {
    try {
      return await (this.native.isDevice ? openSqlSettings(this.native) : openIndexedSettings());
    } catch (error) {
      console.error(this.native.isDevice ? 'SQLITE DB Error' : 'ERR CREATING INDEXEDDB', error);
      return undefined;
    }
  }

  private async read(): Promise<SettingsRow | undefined> {
    const row = this.store.then((store) => store?.read());
    return firstValueFrom(from(row).pipe(timeout(LONGEST_READ))).catch(() => undefined);
  }

  private async write(columns: SettingsRow): Promise<boolean> {
    const store = await this.store;
    if (!store) return false;
    return store.write(columns).then(
      () => true,
      () => false,
    );
  }
}
