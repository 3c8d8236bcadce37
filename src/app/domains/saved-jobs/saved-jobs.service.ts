import { inject, Service } from '@angular/core';
import { ApiService } from '@core/api';
import { Changes } from '@core/util/changes';
import {
  addSavedJobDocument,
  removeSavedJobDocument,
  shortlistItemsDocument,
  type ShortlistItemsQuery,
} from './saved-jobs.generated';

export type SavedJobs = NonNullable<ShortlistItemsQuery['shortlistItems']>;
export type SavedJob = NonNullable<SavedJobs['nodes'][number]['shortlistResource']>;

/** The jobs that a worker keeps for later. */
@Service()
export class SavedJobsService {
  private readonly api = inject(ApiService);

  readonly changes = new Changes<{ jobId: string; isSaved: boolean }>();

  /** The first page is asked for with an empty `after`. */
  async getPaginatedSavedJobs(first: number, after = ''): Promise<ShortlistItemsQuery['shortlistItems']> {
    return (await this.api.gqlQuery(shortlistItemsDocument, { first, after })).shortlistItems;
  }

  /** Whether the job is saved now. */
  async saveJob(postedJobId: string): Promise<boolean> {
    const { addSavedJob } = await this.api.gqlMutation(addSavedJobDocument, { postedJobId });
    return this.telling(postedJobId, true, !!addSavedJob?.shortlist?.id);
  }

  /** Whether the job isn't saved any more. */
  async unsaveJob(postedJobId: string): Promise<boolean> {
    const { removeSavedJob } = await this.api.gqlMutation(removeSavedJobDocument, { postedJobId });
    return this.telling(postedJobId, false, !!removeSavedJob?.shortlist?.id);
  }

  private telling(jobId: string, isSaved: boolean, hasChanged: boolean): boolean {
    if (hasChanged) this.changes.tell({ jobId, isSaved });
    return hasChanged;
  }
}
