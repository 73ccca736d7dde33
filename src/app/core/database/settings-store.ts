/** The one row of the table "settings"; the other columns are of no use to the app. */
export interface SettingsRow {
  lang?: string | null;
  notch_preference?: number | null;
  /** The remembered employee's name, in spite of the column's. */
  last_login_user_id?: string | null;
  last_used_mobile?: string | null;
}

export interface SettingsStore {
  read(): Promise<SettingsRow | undefined>;
  /** Changes the given columns, making the row first when there is none. */
  write(columns: SettingsRow): Promise<void>;
}
