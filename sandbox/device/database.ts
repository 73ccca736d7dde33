/*
 * Opens SQL databases by name, runs batches of statements as transactions and keeps each database
 * in local storage. openDatabase has to come first, since transaction refuses a name that was not
 * opened. After a commit the whole database is written out, and load reads it back on the next
 * page.
 */
import initSqlJs, { Database } from 'sql.js/dist/sql-asm.js';
import type { SqlRow, SqlStatement } from '../../src/app/native/contract';
import { kept } from './kept';

/** Real SQL databases that outlive the page. */
export class Databases {
  /**
   * Holds promises, so that calls which overlap share one load and one database.
   */
  private readonly open = new Map<string, Promise<Database>>();

  async openDatabase(name: string): Promise<void> {
    if (!this.open.has(name)) this.open.set(name, load(name));
    await this.open.get(name);
  }

  async transaction(name: string, statements: SqlStatement[]): Promise<SqlRow[][]> {
    const database = await this.open.get(name);
    if (!database) throw new Error(`${name} is not open`);
    // Nothing is awaited from here to COMMIT, so two calls cannot mix their statements.
    database.run('BEGIN');
    try {
      const rows = statements.map(({ sql, values }) => run(database, sql, values));
      database.run('COMMIT');
      kept<string>(name).write(String.fromCharCode(...database.export()));
      return rows;
    } catch (error) {
      database.run('ROLLBACK');
      throw error;
    }
  }
}

async function load(name: string): Promise<Database> {
  const { Database } = await initSqlJs();
  const stored = kept<string>(name).read();
  // Each stored character is one byte, 0 to 255, as transaction wrote it; with nothing stored the
  // database starts empty.
  return new Database(stored ? Uint8Array.from(stored, (character) => character.charCodeAt(0)) : undefined);
}

function run(database: Database, sql: string, values: SqlStatement['values'] = []): SqlRow[] {
  const statement = database.prepare(sql, values);
  const rows: SqlRow[] = [];
  while (statement.step()) rows.push(statement.getAsObject() as SqlRow);
  statement.free();
  return rows;
}
