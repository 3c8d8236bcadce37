import { inject, Service } from '@angular/core';
import { ApiService } from '../api';
import { shortlistItemsDocument, type ShortlistItemsQuery } from './saved-jobs.generated';

/** The jobs that a worker keeps for later. */
@Service()
export class SavedJobsService {
  private readonly api = inject(ApiService);

  async getPaginatedSavedJobs(first: number, after = ''): Promise<ShortlistItemsQuery['shortlistItems']> {
    return (await this.api.gqlQuery(shortlistItemsDocument, { first, after })).shortlistItems;
  }
}
