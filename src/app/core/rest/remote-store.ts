import type { HttpResponse } from '@angular/common/http';
import { Service } from '@angular/core';
import type { ResourceRecord } from './local-store';
import type { ListMeta, ResourceState } from './resource-state';
import { attributesOf, type ResourceDocument, RestApiClient } from './rest-api-client';

export interface ListDocument<Attributes = unknown> {
  data: { attributes: Attributes }[];
  links?: { next?: string | null };
  meta?: { total?: number; total_count?: number; per_page?: number };
}

/** The REST resources as the back end holds them. */
@Service()
export class RemoteStore extends RestApiClient {
  list<Row>(state: ResourceState): Promise<Row[]> {
    return this.readPage(state, page => this.apiCall('GET', page, state.getParams()));
  }

  /** For searches that are too long for an address. */
  listPost<Row>(state: ResourceState): Promise<Row[]> {
    return this.readPage(state, page => this.ask(page, state.getParams()));
  }

  async create<Row>(state: ResourceState, record: unknown): Promise<Row> {
    const url = `${this.apiUrl()}/${this.endpointFor(state)}`;
    return attributesOf(await this.apiCall<ResourceDocument<Row>>('POST', url, undefined, record));
  }

  async update<Row extends ResourceRecord>(state: ResourceState, record: Row): Promise<Row> {
    const url = this.addressOf(state, record);
    return attributesOf(await this.apiCall<ResourceDocument<Row>>('PUT', url, undefined, record));
  }

  destroy(state: ResourceState, record: ResourceRecord): Promise<HttpResponse<unknown>> {
    return this.apiCall('DELETE', this.addressOf(state, record));
  }

  updatePagination(state: ResourceState, page: number, { data, links, meta }: ListDocument): void {
    // An empty first page tells nothing about the size of a page.
    if (page < 2 && data.length) state.pageSize = data.length;
    const total = meta?.total ?? meta?.total_count ?? 0;
    state.meta = meta ? ({ ...meta, total } satisfies ListMeta) : null;
    if (links) state.nextPageAvailable.set(!!links.next);
    else if (meta) state.nextPageAvailable.set(total > page * (meta.per_page ?? state.pageSize));
  }

  private async readPage<Row>(
    state: ResourceState,
    ask: (url: string) => Promise<HttpResponse<ListDocument<Row>>>,
  ): Promise<Row[]> {
    const page = state.getCounter('page');
    const { body } = await ask(`${this.apiUrl()}/${this.endpointFor(state)}?page=${page}`);
    if (!body) throw new Error('The answer is empty');
    if (state.paginated) this.updatePagination(state, page, body);
    return body.data.map(({ attributes }) => attributes);
  }

  private addressOf(state: ResourceState, { id }: ResourceRecord): string {
    return `${this.apiUrl()}/${this.endpointFor(state)}/${encodeURIComponent(id ?? '')}`;
  }
}
