import { inject, Service } from '@angular/core';
import { type Observable, Subject } from 'rxjs';
import { ApiService } from '@core/api';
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
  private readonly changes = new Subject<void>();

  /** The first page is asked for with an empty `after`. */
  async getPaginatedSavedJobs(first: number, after = ''): Promise<ShortlistItemsQuery['shortlistItems']> {
    return (await this.api.gqlQuery(shortlistItemsDocument, { first, after })).shortlistItems;
  }

  /** Whether the job is saved now. */
  async saveJob(postedJobId: string): Promise<boolean> {
    const { addSavedJob } = await this.api.gqlMutation(addSavedJobDocument, { postedJobId });
    return !!addSavedJob?.shortlist?.id;
  }

  /** Whether the job isn't saved any more. */
  async unsaveJob(postedJobId: string): Promise<boolean> {
    const { removeSavedJob } = await this.api.gqlMutation(removeSavedJobDocument, { postedJobId });
    return !!removeSavedJob?.shortlist?.id;
  }

  /** Whoever saved or unsaved a job says so, for the lists that are open. */
  notifyJobSavedStateChanged(): void {
    this.changes.next();
  }

  onJobSavedStateUpdated(): Observable<void> {
    return this.changes.asObservable();
  }
}
