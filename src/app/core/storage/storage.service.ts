import { inject, Service } from '@angular/core';
import { type KeyValueStore, Phone } from '../device/phone';
import { once } from '../util/once';
import { seal, type SealedValue, unseal } from './sealed-value';
import { IndexedDbStore, LocalStorageStore } from './web-stores';

/** What still has to be done for the person who has signed out, or waits for their return. */
const lastingKeys = ['chatPushes', 'unsentHours'];

/** What the app remembers on the device until the person signs out: tokens, contacts, notes. None of it lies there in the clear. */
@Service()
export class StorageService {
  private readonly phone = inject(Phone);
  private readonly open = once(() => this.openFirstThatWorks());
  private store?: KeyValueStore;

  constructor() {
    this.ready().catch(() => {}); // whoever needs the store learns of it
  }

  async ready(): Promise<void> {
    this.store = await this.open();
  }

  async set(key: string, value: unknown): Promise<void> {
    await this.ready();
    await this.opened().set(key, await seal(await this.phone.keys.getKey(), value));
  }

  /** The stored value, or null when there is none. */
  async get<Value>(key: string): Promise<Value | null> {
    const kept = await this.opened().get(key);
    if (kept == null) return null;
    const secret = await this.phone.keys.getKey();
    try {
      return (await unseal(secret, kept as SealedValue)) as Value;
    } catch {
      return null; // sealed with another device's key, or by an older app: the person signs in again
    }
  }

  async remove(key: string): Promise<void> {
    await this.opened().remove(key);
  }

  async clear(): Promise<void> {
    await this.opened().clear(lastingKeys);
  }

  private opened(): KeyValueStore {
    if (!this.store) throw new Error('The device store is not open yet');
    return this.store;
  }

  private async openFirstThatWorks(): Promise<KeyValueStore> {
    const failures: unknown[] = [];
    for (const store of [this.phone.database, new IndexedDbStore(), new LocalStorageStore()]) {
      if (!store) continue;
      try {
        await store.open();
        return store;
      } catch (error) {
        failures.push(error);
      }
    }
    throw new AggregateError(failures, 'The device has no place to keep values');
  }
}
