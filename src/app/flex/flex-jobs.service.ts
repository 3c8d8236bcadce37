import { inject, Service } from '@angular/core';
import { ApiService } from '@core/api';
import { JobsService } from '@domains/jobs/jobs.service';
import { LiveChannels } from '@core/live/live-channels';
import { filter, map, type Observable } from 'rxjs';
import {
  type AcceptCancelFlexJobsInput,
  clientFlexJobsDocument,
  createLastMinuteJobDocument,
  type FlexJobCreateUpdateInput,
  type OfferDeclineWithdrawFlexJobsInput,
  PrefillLastMinuteJobFromSessionDocument,
  type PrefillLastMinuteJobFromSessionQuery,
  workerFlexJobsDocument,
} from './flex-jobs.generated';

export type SessionPrefill = NonNullable<PrefillLastMinuteJobFromSessionQuery['prefillLastMinuteJobFromSession']>;
/** A worker's offer, as the client reads it. */
export interface Bid {
  amount: string | null;
  distance: string | null;
  comment: string | null;
  postedJob: { id: string } | null;
  user: {
    id: string;
    truncatedName: string | null;
    avatar: { small: string | null } | null;
    profile: { combinedFeedback?: number | null } | null;
  } | null;
}

interface BidMessage {
  user_id: number | string;
  avatar: string | null;
  name: string | null;
  combined_feedback: number | null;
  distance: string | null;
  amount: string | null;
  comment: string | null;
  posted_job_id: number | string;
}

/** What people do with Last Minute jobs. */
@Service()
export class FlexJobsService {
  private readonly api = inject(ApiService);
  private readonly liveChannels = inject(LiveChannels);
  private readonly changes = inject(JobsService).changes;

  async createLastMinuteJob(createLastMinuteJobInput: FlexJobCreateUpdateInput) {
    const answer = this.api.gqlMutation(createLastMinuteJobDocument, { createLastMinuteJobInput });
    return (await this.changes.after(answer)).flexJobCreateUpdate?.postedJob;
  }

  async flexJobClientAction(flexJobClientActionRequest: AcceptCancelFlexJobsInput): Promise<void> {
    const answer = this.api.gqlMutation(clientFlexJobsDocument, { flexJobClientActionRequest });
    if (!(await this.changes.after(answer)).clientFlexJobs) throw new Error('The back end gave no answer');
  }

  async flexJobWorkerAction(flexJobWorkerActionRequest: OfferDeclineWithdrawFlexJobsInput): Promise<void> {
    const answer = this.api.gqlMutation(workerFlexJobsDocument, { flexJobWorkerActionRequest });
    if (!(await this.changes.after(answer)).workerFlexJobs) throw new Error('The back end gave no answer');
  }

  async fetchLastMinuteJobInfoFromSession(derivedUniqueId: string): Promise<SessionPrefill | null> {
    const answer = await this.api.gqlQuery(PrefillLastMinuteJobFromSessionDocument, { derivedUniqueId });
    return answer.prefillLastMinuteJobFromSession;
  }

  /** The standing offers for a job: the whole list at once, and again after each change. */
  jobBidsBroadcaster(jobId: number): Observable<Bid[]> {
    return this.liveChannels.messages<BidMessage[]>('JobBidsChannel', { id: jobId }).pipe(
      filter(bids => bids.every(({ posted_job_id }) => Number(posted_job_id) === jobId)),
      map(bids => bids.map(toBid)),
    );
  }
}

const toBid = ({ user_id, avatar, name, combined_feedback, posted_job_id, ...bid }: BidMessage): Bid => ({
  ...bid,
  postedJob: { id: String(posted_job_id) },
  user: {
    id: String(user_id),
    truncatedName: name,
    avatar: { small: avatar },
    profile: { combinedFeedback: combined_feedback },
  },
});
