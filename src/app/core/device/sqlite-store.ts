import { CapacitorSQLite, SQLiteConnection, type SQLiteDBConnection } from '@capacitor-community/sqlite';
import type { KeyValueStore } from './phone';

const name = 'zelvo';

/** Values as JSON texts in a table of the phone's own database. */
export class SqliteStore implements KeyValueStore {
  private database!: SQLiteDBConnection;

  async open(): Promise<void> {
    const connections = new SQLiteConnection(CapacitorSQLite);
    // After a restart of the web view alone, the shell still holds the connection of the run before.
    await connections.checkConnectionsConsistency();
    this.database = await connections.createConnection(name, false, 'no-encryption', 1, false);
    await this.database.open();
    await this.database.execute('CREATE TABLE IF NOT EXISTS entries (key TEXT PRIMARY KEY, value TEXT NOT NULL)');
  }

  async get(key: string): Promise<unknown> {
    const { values } = await this.database.query('SELECT value FROM entries WHERE key = ?', [key]);
    return values?.length ? JSON.parse(values[0].value) : undefined;
  }

  async set(key: string, value: unknown): Promise<void> {
    await this.database.run('INSERT OR REPLACE INTO entries VALUES (?, ?)', [key, JSON.stringify(value ?? null)]);
  }

  async remove(key: string): Promise<void> {
    await this.database.run('DELETE FROM entries WHERE key = ?', [key]);
  }

  async clear(lastingKeys: string[]): Promise<void> {
    const places = lastingKeys.map(() => '?').join(', ');
    await this.database.run(`DELETE FROM entries WHERE key NOT IN (${places})`, lastingKeys);
  }
}
