/*
 * Keeps the settings in the phone's SQL database, reached through the native bridge. Opening comes
 * first, then the tables, and only then are the reader and the writer handed out.
 */
import type { NativeService } from '../../native/native.service';
import { SettingsRow, SettingsStore } from './settings-store';

const DATABASE = 'zukavo.db';

const TABLES = [
  `CREATE TABLE IF NOT EXISTS settings (
    id INTEGER PRIMARY KEY DEFAULT 1, lang VARCHAR(3) DEFAULT 'eng', last_login_ts VARCHAR(50),
    last_login_user_id VARCHAR(20), last_login_user_type VARCHAR(10), last_used_mobile VARCHAR(15),
    notch_preference INTEGER DEFAULT 0)`,
  'CREATE TABLE IF NOT EXISTS office_tags (id INTEGER PRIMARY KEY AUTOINCREMENT, office_name VARCHAR(255))',
  `CREATE TABLE IF NOT EXISTS files (
    id INTEGER PRIMARY KEY AUTOINCREMENT, file_path TEXT, file_type VARCHAR(10), download_ts VARCHAR(50))`,
];

export async function openSqlSettings(native: NativeService): Promise<SettingsStore> {
  // A failure here reaches the caller, while one in making the tables is passed over and the store
  // is handed out all the same.
  await native.call('Sql.open', DATABASE);
  await native
    .call(
      'Sql.transaction',
      DATABASE,
      TABLES.map((sql) => ({ sql })),
    )
    .catch(() => undefined);
  return {
    async read() {
      // The answer holds one list of rows for each statement, and there is one statement.
      const [rows] = await native.call('Sql.transaction', DATABASE, [{ sql: 'SELECT * FROM settings' }]);
      return rows?.[0] as SettingsRow | undefined;
    },
    async write(columns) {
      // Placeholders stand for values only, so the names go into the text itself. Keys and values
      // come in the same order, which pairs them up. At least one column is needed.
      const names = Object.keys(columns);
      // With no row, { lang: 'ben' } is inserted as row 1 and then set once more; with a row, the
      // first statement adds nothing and the second changes only lang.
      await native.call('Sql.transaction', DATABASE, [
        {
          sql: `INSERT INTO settings (id, ${names.join(', ')})
            SELECT 1, ${names.map(() => '?').join(', ')} WHERE NOT EXISTS (SELECT 1 FROM settings WHERE id = 1)`,
          values: Object.values(columns),
        },
        {
          sql: `UPDATE settings SET ${names.map((name) => `${name} = ?`).join(', ')} WHERE id = 1`,
          values: Object.values(columns),
        },
      ]);
    },
  };
}
