import { inject, Service } from '@angular/core';
import { ApiService } from '@core/api';
import { Changes } from '@core/util/changes';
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

export interface ShortlistChange {
  /** Of the profile, not of the worker's account. */
  id: string;
  isShortlisted: boolean;
}

/** The workers whom a client wants to remember. */
@Service()
export class ShortlistService {
  private readonly api = inject(ApiService);

  readonly changes = new Changes<ShortlistChange>();

  async getShortlistedWorkers(): Promise<ShortlistEntry[]> {
    return (await this.api.gqlQuery(myShortlistDocument, {})).myShortlist;
  }

  /** The answer says whether the worker is on the shortlist now. */
  async createShortlist(createShortlistInput: CreateShortlistInput): Promise<ShortlistStateFragment | null> {
    const { createShortlist } = await this.api.gqlMutation(createShortlistDocument, { createShortlistInput });
    return this.telling(createShortlistInput.shortlistProfileId, createShortlist?.shortlist);
  }

  async deleteShortlist(deleteShortlistInput: DeleteShortlistInput): Promise<ShortlistStateFragment | null> {
    const { deleteShortlist } = await this.api.gqlMutation(deleteShortlistDocument, { deleteShortlistInput });
    return this.telling(deleteShortlistInput.shortlistProfileId, deleteShortlist?.shortlist);
  }

  /** The answer counts, not what was asked for. */
  private telling(id: string, shortlist?: ShortlistStateFragment | null): ShortlistStateFragment | null {
    if (shortlist) this.changes.tell({ id, isShortlisted: !!shortlist.profile?.clientFields?.shortlisted });
    return shortlist ?? null;
  }
}
