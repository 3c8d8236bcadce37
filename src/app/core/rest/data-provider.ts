import type { HttpResponse } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { LocalStore, type ResourceRecord } from './local-store';
import { RemoteStore } from './remote-store';
import type { ResourceState } from './resource-state';

/** The REST resources for their services: what the back end answers, and the device's copy of a list when it doesn't. */
@Service()
export class DataProvider {
  private readonly localStore = inject(LocalStore);
  private readonly remoteStore = inject(RemoteStore);

  list<Row>(state: ResourceState): Promise<Row[]> {
    return this.keeping(state, () => this.remoteStore.list<Row>(state));
  }

  listPost<Row>(state: ResourceState): Promise<Row[]> {
    return this.keeping(state, () => this.remoteStore.listPost<Row>(state));
  }

  async create<Row>(state: ResourceState, record: unknown): Promise<Row> {
    return this.localStore.create(state, await this.remoteStore.create<Row>(state, record));
  }

  read<Row>(state: ResourceState, id: string | number, params?: unknown): Promise<Row> {
    return this.remoteStore.read(state, id, params);
  }

  update<Row extends ResourceRecord>(state: ResourceState, record: Row): Promise<Row> {
    return this.remoteStore.update(state, record);
  }

  async destroy(state: ResourceState, record: ResourceRecord): Promise<HttpResponse<unknown>> {
    const answer = await this.remoteStore.destroy(state, record);
    await this.localStore.destroy(state, record);
    return answer;
  }

  private async keeping<Row>(state: ResourceState, ask: () => Promise<Row[]>): Promise<Row[]> {
    // Page and search may be others by the time of the answer.
    const page = state.getCounter('page');
    const copy = this.localStore.storeFor(state);
    let records: Row[];
    try {
      records = await ask();
    } catch {
      return this.localStore.list(state, page, copy);
    }
    return page < 2 ? this.localStore.save(state, records, copy) : this.localStore.append(state, records, copy);
  }
}
