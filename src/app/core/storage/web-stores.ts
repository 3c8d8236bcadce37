import { createStore, del, delMany, get, keys, set, type UseStore } from 'idb-keyval';
import type { KeyValueStore } from '../device/phone';

export class IndexedDbStore implements KeyValueStore {
  private store!: UseStore;

  async open(): Promise<void> {
    this.store = createStore('zelvo', 'values');
    await get('', this.store);
  }

  get(key: string): Promise<unknown> {
    return get(key, this.store);
  }

  set(key: string, value: unknown): Promise<void> {
    return set(key, value, this.store);
  }

  remove(key: string): Promise<void> {
    return del(key, this.store);
  }

  async clear(lastingKeys: string[]): Promise<void> {
    const all = await keys<string>(this.store);
    await delMany(
      all.filter(key => !lastingKeys.includes(key)),
      this.store,
    );
  }
}

/** Shares the web view's storage with keys that are not its own, and so marks and clears only its own. */
export class LocalStorageStore implements KeyValueStore {
  private readonly prefix = 'zelvo-store:';

  async open(): Promise<void> {
    localStorage.setItem(this.prefix, '');
    localStorage.removeItem(this.prefix);
  }

  async get(key: string): Promise<unknown> {
    const text = localStorage.getItem(this.prefix + key);
    return text === null ? undefined : JSON.parse(text);
  }

  async set(key: string, value: unknown): Promise<void> {
    localStorage.setItem(this.prefix + key, JSON.stringify(value ?? null));
  }

  async remove(key: string): Promise<void> {
    localStorage.removeItem(this.prefix + key);
  }

  async clear(lastingKeys: string[]): Promise<void> {
    const own = Object.keys(localStorage).filter(key => key.startsWith(this.prefix));
    const lasting = lastingKeys.map(key => this.prefix + key);
    for (const key of own) if (!lasting.includes(key)) localStorage.removeItem(key);
  }
}
