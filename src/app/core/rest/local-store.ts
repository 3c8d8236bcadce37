import { inject, Service } from '@angular/core';
import { AuthService, SessionEndedError } from '../session';
import { StorageService } from '../storage/storage.service';
import { Turns } from '../util/turns';
import type { ResourceState } from './resource-state';

export interface ResourceRecord {
  id?: string | number;
}

/** Lists as the device remembers them, for when the back end can't be reached. */
@Service()
export class LocalStore {
  private readonly storage = inject(StorageService);
  private readonly auth = inject(AuthService);
  private readonly turns = new Turns();

  /** The whole copy, or the current page of it. */
  async list<Row>(state: ResourceState, page = state.getCounter('page'), key = this.storeFor(state)): Promise<Row[]> {
    const all = await this.listAll<Row>(state, key);
    if (!state.paginated) return all;
    const start = Math.max(0, (page - 1) * state.pageSize);
    const end = start + state.pageSize;
    state.nextPageAvailable.set(all.length > end);
    return all.slice(start, end);
  }

  listAll<Row>(state: ResourceState, key = this.storeFor(state)): Promise<Row[]> {
    return this.turns.take(() => this.stored(key));
  }

  async read<Row extends ResourceRecord>(state: ResourceState, id: string | number): Promise<Row> {
    const found = (await this.listAll<Row>(state)).find(isRecord(id));
    if (!found) throw new Error('NOT FOUND');
    return found;
  }

  async save<Row>(state: ResourceState, records: Row[], key = this.storeFor(state)): Promise<Row[]> {
    await this.change<Row>(key, () => records);
    return records;
  }

  async append<Row>(state: ResourceState, records: Row[], key = this.storeFor(state)): Promise<Row[]> {
    await this.change<Row>(key, stored => [...stored, ...records]);
    return records;
  }

  async create<Row>(state: ResourceState, record: Row): Promise<Row> {
    await this.append(state, [record]);
    return record;
  }

  async update<Row extends ResourceRecord>(state: ResourceState, record: Row): Promise<Row> {
    await this.change<Row>(this.storeFor(state), stored => {
      const place = stored.findIndex(isRecord(record.id));
      if (place < 0) throw new Error(`record not found: ${JSON.stringify(record)}`);
      return stored.with(place, record);
    });
    return record;
  }

  async destroy(state: ResourceState, record: ResourceRecord): Promise<void> {
    const isGone = isRecord(record.id);
    await this.change<ResourceRecord>(this.storeFor(state), stored => stored.filter(one => !isGone(one)));
  }

  storeFor(state: ResourceState): string {
    const params = state.getParams();
    return state.resourceRepresentation() + (params ? JSON.stringify(params) : '');
  }

  /** Each change has a read and a write of its own, so that two at once lose nothing. None outlives its session. */
  private change<Row>(key: string, next: (stored: Row[]) => Row[]): Promise<void> {
    const session = this.auth.sessionNumber;
    return this.turns.take(async () => {
      const records = next(await this.stored(key));
      if (session !== this.auth.sessionNumber) throw new SessionEndedError();
      await this.storage.set(key, records);
    });
  }

  private async stored<Row>(key: string): Promise<Row[]> {
    await this.storage.ready();
    return (await this.storage.get<Row[]>(key)) ?? [];
  }
}

/** An id is a number in one answer and a text in the next. */
const isRecord = (id?: string | number) => (record: ResourceRecord) => String(record.id) === String(id);
