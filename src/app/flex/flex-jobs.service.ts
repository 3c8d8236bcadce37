import { inject, Service } from '@angular/core';
import { ApiService, Delivery } from '@core/api';
import { JobsService } from '@domains/jobs/jobs.service';
import { type DateTime, onDevice } from '@core/dates';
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
  private readonly jobs = inject(JobsService);
  private readonly changes = this.jobs.changes;
  /** The jobs of which the app knows that it has posted them. */
  private readonly answered = new Set<string>();

  async createLastMinuteJob(createLastMinuteJobInput: FlexJobCreateUpdateInput) {
    const answer = this.api.gqlMutation(createLastMinuteJobDocument, { createLastMinuteJobInput });
    const job = (await this.changes.after(answer)).flexJobCreateUpdate?.postedJob;
    if (job) this.answered.add(job.id);
    return job;
  }

  /** What became of a job that was posted without an answer. A client may post the same twice on purpose. */
  async findUnanswered(title: string, startTime: DateTime) {
    const { nodes } = await this.jobs.getClientPostedJobs(['flex_current'], { first: 20 });
    const job = nodes.find(
      ({ id, title: other, timestamps }) =>
        other === title && +onDevice(timestamps?.startTime) === +startTime && !this.answered.has(id),
    );
    return job && { ...job, clientFields: null };
  }

  /** Books the worker, once: what became of a booking without an answer stands in the job. */
  book(id: string, workerId: string) {
    const send = () => this.flexJobClientAction({ id, workerId, action: 'accept' });
    return new Delivery<Awaited<ReturnType<typeof send>>>().run(send, async () => {
      const job = await this.jobs.getPostedJobDetailsById(id);
      const isBooked = job?.clientFields?.acceptedMatch?.user?.id === workerId;
      return isBooked ? { clientMutationId: null } : undefined;
    });
  }

  async flexJobClientAction(flexJobClientActionRequest: AcceptCancelFlexJobsInput) {
    const answer = this.api.gqlMutation(clientFlexJobsDocument, { flexJobClientActionRequest });
    return (await this.changes.after(answer)).clientFlexJobs;
  }

  async flexJobWorkerAction(flexJobWorkerActionRequest: OfferDeclineWithdrawFlexJobsInput) {
    const answer = this.api.gqlMutation(workerFlexJobsDocument, { flexJobWorkerActionRequest });
    return (await this.changes.after(answer)).workerFlexJobs;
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
