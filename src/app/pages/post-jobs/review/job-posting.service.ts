import { inject, Service } from '@angular/core';
import { AccountService } from '@core/account/account.service';
import { describeFailure } from '@core/api';
import { SendOnce } from '@core/api/send-once.service';
import { ChatService } from '@domains/chat/chat.service';
import { greetingWithJob } from '@domains/jobs/greeting';
import { injectTellPosted } from '@domains/jobs/job-posted';
import { JobSharing } from '@domains/jobs/job-sharing.service';
import { JobsService } from '@domains/jobs/jobs.service';
import { type JobType, type PostJobObject, setRequestObj } from '@domains/post-jobs/post-job-object';
import { PostJobRequests } from '@domains/post-jobs/post-job-requests.service';
import { PostJobsService } from '@domains/post-jobs/post-jobs.service';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { EventTrackingEnum } from '@core/services/analytics/event-tracking-enum';

const segment = AnalyticsServicesNameEnum.SEGMENT_SERVICE;

/** Hands a finished job to the back end. An answer without a job is a failure, too. */
@Service()
export class JobPosting {
  private readonly postJobsService = inject(PostJobsService);
  private readonly requests = inject(PostJobRequests);
  private readonly jobsService = inject(JobsService);
  private readonly chatService = inject(ChatService);
  private readonly jobSharing = inject(JobSharing);
  private readonly accountService = inject(AccountService);
  private readonly analytics = inject(AnalyticsService);
  private readonly sendOnce = inject(SendOnce);
  private readonly tellPosted = injectTellPosted();

  async create(job: PostJobObject, isRenamed: boolean): Promise<string> {
    const { jobType, draftId } = this.postJobsService.current();
    const attributes = setRequestObj(job, jobType);
    const posted = given(await this.requests.createUpdateRegularOrPrivateJob({ action: 'create', attributes }));
    this.tellPosted(posted, isRenamed);
    void this.tellCompleted(posted.id, job, { draft_id: draftId });
    try {
      await this.postJobsService.deleteDraft();
    } catch (failure) {
      console.error('The draft of a posted job is still there:', describeFailure(failure));
    }
    return posted.id;
  }

  /** The texts of a public job, and what finds workers for it. */
  async update(job: PostJobObject): Promise<string> {
    const suburb = { idx: job.location?.id, txt: job.location?.address };
    const attributes = changesOf(job, { suburb });
    const input = { action: 'update' as const, postedJobId: job.id, attributes };
    const { id } = given(await this.requests.createUpdateRegularOrPrivateJob(input));
    void this.tellCompleted(id, job, { job_action: 'edit' });
    return id;
  }

  async convertToPublic(job: PostJobObject): Promise<string> {
    const input = { id: job.id!, attributes: changesOf(job) };
    return this.sendOnce.run(
      `public job ${input.id}`,
      async () => given(await this.jobsService.convertPrivateJobToPublic(input)).id,
      async () => {
        const found = await this.jobsService.getPostedJobDetailsById(input.id);
        return found?.jobKind?.kind === 'public' ? found.id : undefined;
      },
      { words: input.attributes, correct: () => this.update(job) },
    );
  }

  /** Where a private job goes: the chat from which the client came, else the one with its worker. */
  async findChannel(): Promise<string> {
    const { conversation, workerId } = this.postJobsService.current();
    if (conversation) return conversation.channelUrl;
    const answer = workerId ? await this.chatService.createOneToOneChannel(workerId) : undefined;
    return given(answer?.sendbirdChannelDetail?.channelUrl);
  }

  async share(jobId: string, channelUrl: string, { participant }: PostJobObject): Promise<void> {
    await this.jobSharing.share(jobId, channelUrl, greetingWithJob(this.accountService.user, participant));
  }

  private async tellCompleted(
    jobId: string,
    { scheduledEventDerivedUniqueId: event_id }: PostJobObject,
    about: { draft_id?: string } | { job_action: 'edit' },
  ): Promise<void> {
    const { jobType, draftId } = this.postJobsService.current();
    if (await this.postJobsService.checkSeekerSegmentTrackingPlanFeatureFlag()) {
      const properties = { job_id: jobId, job_type: jobType, event_id, ...about };
      return this.analytics.track(EventTrackingEnum.JOBPOST_COMPLETED, properties, segment);
    }
    if ('job_action' in about)
      return this.analytics.track('client_public_jobpost_edit_completed', { draftId }, segment);
    const properties = { draftId, jobId, kind: kinds[jobType] };
    this.analytics.track(`client_${jobType}_jobpost_completed`, properties, segment);
  }
}

const kinds: Record<JobType, string> = { public: 'postedJobPublic', private: 'postedJobPrivate' };

function given<Value>(value: Value | null | undefined): Value {
  if (value === null || value === undefined) throw new Error('The back end gave no answer');
  return value;
}

function changesOf(job: PostJobObject, where: object = {}) {
  const { title, jobDescription, consumerDescription, carerDescription, preferredWorker } = job;
  const gender = preferredWorker?.gender?.toLowerCase();
  const searchFilter = { advanced: gender ? { gender } : {}, ...where };
  return { title, jobDescription, consumerDescription, carerDescription, searchFilter, kind: 'public' };
}
