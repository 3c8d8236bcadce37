import { inject, Service } from '@angular/core';
import { ApiService } from '@core/api';
import {
  createShortlistDocument,
  type CreateShortlistInput,
  deleteShortlistDocument,
  type DeleteShortlistInput,
  myShortlistDocument,
  type MyShortlistQuery,
  type ShortlistStateFragment,
} from './shortlist.generated';

export type ShortlistEntry = MyShortlistQuery['myShortlist'][number];

/** The workers whom a client wants to remember. */
@Service()
export class ShortlistService {
  private readonly api = inject(ApiService);

  async getShortlistedWorkers(): Promise<ShortlistEntry[]> {
    return (await this.api.gqlQuery(myShortlistDocument, {})).myShortlist;
  }

  /** The answer says whether the worker is on the shortlist now. */
  async createShortlist(createShortlistInput: CreateShortlistInput): Promise<ShortlistStateFragment | null> {
    const { createShortlist } = await this.api.gqlMutation(createShortlistDocument, { createShortlistInput });
    return createShortlist?.shortlist ?? null;
  }

  async deleteShortlist(deleteShortlistInput: DeleteShortlistInput): Promise<ShortlistStateFragment | null> {
    const { deleteShortlist } = await this.api.gqlMutation(deleteShortlistDocument, { deleteShortlistInput });
    return deleteShortlist?.shortlist ?? null;
  }
}
