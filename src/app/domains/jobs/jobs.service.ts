/*
 * Sends requests about posted jobs and unwraps the answers, so that screens get the job, list or
 * id itself. Reads and most writes go through GraphQL; replies, incident reports and availability
 * use REST paths. Calls that post, answer, convert, close or report a job pass through the shared
 * changes object, which hands the answer back. Nothing fetched is kept here, so each call asks
 * again. Titles, week days and the two result alerts need no request.
 */
import { inject, Service } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { answered, ApiService, type EnumValue, enumValuesDocument } from '@core/api';
import type {
  ConvertJobToPublicInput,
  JobResponseAnswerAttributes,
  PostedJobClientFilterOptions,
  PostedJobCreateUpdateInput,
  UpdatePostedJobStatusInput,
} from '@core/api/schema.generated';
import { getWeekdayOptions } from '@core/options/option-lists';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';
import { Changes } from '@core/util/changes';
import {
  clientPostedJobsDocument,
  type ClientPostedJobsQuery,
  clientPostedJobsServiceCategoriesDocument,
  type ClientPostedJobsServiceCategoriesQuery,
  searchDocument,
  type SearchQuery,
  type SearchQueryVariables,
} from './job-lists.generated';
import {
  recommendedWorkersDocument as jobMatchesDocument,
  type RecommendedWorkersQuery as JobMatchesQuery,
} from './job-matches.generated';
import {
  createJobResponseAnswerDocument,
  type CreateJobResponseAnswerMutation,
  lastJobResponseAnswersDocument,
  type LastJobResponseAnswersQuery,
  postedJobDocument as replyJobModalFieldDocument,
  type PostedJobQuery as ReplyJobModalFieldQuery,
} from './job-replies.generated';
import {
  convertJobToPublicDocument,
  postedJobCreateUpdateDocument,
  updatePostedJobStatusDocument,
  type UpdatePostedJobStatusMutation,
} from './job-status.generated';
import { type TitledFlatJob, type TitledPostedJob, titleOf } from './job-title';
import { postedJobDocument, type PostedJobQuery } from './posted-job.generated';
import { calculatedRateDocument, type CalculatedRateQuery, type CalculatedRateQueryVariables } from './rates.generated';
import { recommendedWorkersDocument, type RecommendedWorkersQuery } from './recommended-workers.generated';

/**
 * Derived from the generated query, so a field must be added to the query before screens can read
 * it. The null of an unfound job is taken off here and put back by the method that fetches one.
 */
export type PostedJob = NonNullable<PostedJobQuery['postedJob']>;
/** One that isn't saved yet has no id. */
export type PrivateJob = Partial<PostedJob>;
export type ClientPostedJobs = ClientPostedJobsQuery['clientPostedJobs'];
export type WorkersPostedJobs = SearchQuery['searchJobs'];
/** What the card of a client's job tells. */
export type ClientsJob = Omit<ClientPostedJobs['nodes'][number], 'clientFields'>;
/** A worker with whom a job was shared. */
export type JobShare = NonNullable<
  NonNullable<NonNullable<JobMatchesQuery['postedJob']>['clientFields']>['jobShares']
>[number];
export type RecommendedWorker = RecommendedWorkersQuery['recommendedWorkers']['workers'][number];
/**
 * Each level of the answer may be null, so each is stripped in turn to reach the fields
 * themselves.
 */
export type JobRepliedModalFields = NonNullable<
  NonNullable<NonNullable<ReplyJobModalFieldQuery['postedJob']>['workerFields']>['jobRepliedModalFields']
>;
export type JobResponseAnswers = LastJobResponseAnswersQuery['lastJobResponseAnswers'];
/**
 * Still allows null, unlike the types above, since the answers inside a payload may be missing.
 */
type StoredAnswers = NonNullable<CreateJobResponseAnswerMutation['createJobResponseAnswer']>['jobResponseAnswers'];

export interface JobReply {
  message: { to: string; title: string; message: string };
}

/** Asks the back end about posted jobs, for every screen that reads, answers or closes them. */
@Service()
export class JobsService {
  private readonly api = inject(ApiService);
  private readonly overlays = inject(OverlaysService);

  /** Jobs of any kind were posted, answered or closed. */
  readonly changes = new Changes();

  /**
   * The short day is the first three letters of the name: "Monday" gives "Mon". The full name is
   * also the key by which the time slots are looked up below.
   */
  readonly weekDaysOptions = getWeekdayOptions().map(({ name: day }) => ({ shortDay: day.slice(0, 3), day }));

  async getClientPostedJobs(
    filters: PostedJobClientFilterOptions[],
    paging: { first?: number; after?: string | null },
  ): Promise<ClientPostedJobs> {
    // The paging values stand beside the filters as variables of their own, so the names in paging
    // must be those that the query declares.
    return (await this.api.gqlQuery(clientPostedJobsDocument, { filters, ...paging })).clientPostedJobs;
  }

  /** The first page is asked for with an empty `after`. */
  async getWorkersPostedJobs(variables: SearchQueryVariables): Promise<WorkersPostedJobs> {
    return (await this.api.gqlQuery(searchDocument, { ...variables })).searchJobs;
  }

  /**
   * Gives null when the back end has no such job, which callers must handle. A numeric id is
   * turned into text for the query.
   */
  async getPostedJobDetailsById(id: string | number): Promise<PostedJob | null> {
    return (await this.api.gqlQuery(postedJobDocument, { id: String(id) })).postedJob;
  }

  /**
   * Rejects when the post brings no body, so a lost answer is not mistaken for a reply that was
   * accepted.
   */
  async reply(jobId: string | number, body: JobReply): Promise<unknown> {
    const answer = this.api.post<{ data: unknown }>(`${pathOf(jobId)}/posted_job_replies.json`, body, { auth: true });
    // The check for an answer sits inside the call to changes, so an empty answer reaches it as a
    // failure and not as a success.
    return (await this.changes.after(answered(answer))).data;
  }

  async updatePostedJobStatus(
    { id }: { id: string },
    attributes: Omit<UpdatePostedJobStatusInput, 'postedJobId'>,
  ): Promise<UpdatePostedJobStatusMutation['updatePostedJobStatus']> {
    // The attributes are spread last and would win over the id; their type leaves out postedJobId
    // to prevent that.
    const postedJobAction = { postedJobId: id, ...attributes };
    const answer = this.api.gqlMutation(updatePostedJobStatusDocument, { postedJobAction });
    return (await this.changes.after(answer)).updatePostedJobStatus;
  }

  async getJobMatches(jobId: string | number): Promise<JobShare[]> {
    const { postedJob } = await this.api.gqlQuery(jobMatchesDocument, { jobId: String(jobId) });
    // A job that is not found and one without shares both give an empty list, so callers can't
    // tell them apart.
    return postedJob?.clientFields?.jobShares ?? [];
  }

  /** Why a job was "fulfilled" or "cancelled", in the back end's order. */
  async getFulfillCancelReasons(prefix: string): Promise<EnumValue[]> {
    // Reads the names from the schema itself, so a reason added there shows up without a change
    // here. An unknown type gives an empty list.
    const { __type } = await this.api.gqlQuery(enumValuesDocument, { name: 'PostedJobFulfilCancelReasonOptions' });
    // Compares the whole first word, up to the underscore: "fulfilled_here" and "fulfilled" match
    // "fulfilled", but "fulfilledish_no" does not.
    return (__type?.enumValues ?? []).filter(({ name }) => name.split('_')[0] === prefix);
  }

  /**
   * A null means that the request went through but the answer holds no job; a failed request
   * rejects instead.
   */
  async convertPrivateJobToPublic(input: ConvertJobToPublicInput): Promise<{ id: string } | null> {
    const variables = { convertJobToPublicInput: input };
    const answer = this.api.gqlMutation(convertJobToPublicDocument, variables);
    return (await this.changes.after(answer)).convertJobToPublic?.postedJob ?? null;
  }

  /**
   * Serves both a new job and a change to a saved one; the input alone tells them apart. As with
   * the conversion above, null stands for an answer without a job.
   */
  async createUpdateRegularOrPrivateJob(input: PostedJobCreateUpdateInput): Promise<{ id: string } | null> {
    const variables = { postedJobCreateUpdateInput: input };
    const answer = this.api.gqlMutation(postedJobCreateUpdateDocument, variables);
    return (await this.changes.after(answer)).postedJobCreateUpdate?.postedJob ?? null;
  }

  /**
   * The flag must fit the shape of the job, as the types don't check it. A GraphQL job passed
   * without true has its kind looked for in the wrong place, so it counts as not private, and
   * without a title it gets an empty one.
   */
  generateTitle(job: TitledPostedJob | TitledFlatJob, isPostedJob = false): string {
    return titleOf(job, isPostedJob);
  }

  /** Whether the worker is now available for Last Minute jobs stands in the answer, not in what was asked. */
  setUserAvailability(isAvailable: boolean): Promise<{ response?: boolean } | undefined> {
    // The wish travels in the query string, and the body stays null. This call does not pass
    // through changes, since it alters no job.
    return this.api.post(`/workers/flex_availabilities/enabled.json?value=${isAvailable}`, null, { auth: true });
  }

  /**
   * Fetches the form for a report. The keys of its reason options are the values that a report
   * sends back, and the texts are for the reader.
   */
  async getNewIncident(jobId: string | number): Promise<{ reason_options: Record<string, string> }> {
    type Form = { data: { attributes: { reason_options: Record<string, string> } } };
    const { data } = await answered(this.api.get<Form>(`${pathOf(jobId)}/incidents/new.json`, { auth: true }));
    return data.attributes;
  }

  async reportJob(jobId: string | number, reason: string): Promise<unknown> {
    const body = { incident: { reason } };
    const answer = this.api.post<{ data: unknown }>(`${pathOf(jobId)}/incidents.json`, body, { auth: true });
    // Resolves to the data of the answer, which may be empty; the report service takes an empty
    // one as not reported.
    return (await this.changes.after(answered(answer))).data;
  }

  async getRecommendedWorkers(jobId: string | number): Promise<RecommendedWorker[]> {
    const { recommendedWorkers } = await this.api.gqlQuery(recommendedWorkersDocument, { jobId: String(jobId) });
    return recommendedWorkers.workers;
  }

  /**
   * The action is put into the sentence as it is, so it must be a past participle: "reported"
   * gives "Job was reported successfully."
   */
  async successHandler(action: string): Promise<void> {
    await this.overlays.alert(notice('Success', `Job was ${action} successfully.`));
  }

  async errorHandler(action: string): Promise<void> {
    await this.overlays.alert(notice('Error', `Job could not be ${action}, please retry later.`));
  }

  /** The days that have a key, whatever it holds; all seven with sessions are named by the first and the last. */
  getJobSessionTimeSlotsWeekDays(slots: Record<string, unknown[]>): string {
    // A day counts only when its list has an entry, so a key with an empty list breaks the whole
    // week.
    const isWholeWeek = this.weekDaysOptions.every(({ day }) => slots[day]?.length);
    // Otherwise the days stand in the order in which their keys were added, not sorted by week:
    // slots filled with Wednesday before Monday give "Wednesday, Monday".
    return isWholeWeek ? 'Monday-Sunday' : Object.keys(slots).join(', ');
  }

  async getServicesList(): Promise<ClientPostedJobsServiceCategoriesQuery['clientPostedJobsServiceCategories']> {
    const answer = await this.api.gqlQuery(clientPostedJobsServiceCategoriesDocument, {});
    return answer.clientPostedJobsServiceCategories;
  }

  async getLMJRates(variables: CalculatedRateQueryVariables): Promise<CalculatedRateQuery['calculatedRate']> {
    return (await this.api.gqlQuery(calculatedRateDocument, variables)).calculatedRate;
  }

  /** What the back end wants a worker to read after an application. */
  async getReplyJobModalField(jobId: string | number): Promise<JobRepliedModalFields | null> {
    // Null covers a missing job, missing worker fields and missing texts alike, so there is then
    // nothing to show.
    const { postedJob } = await this.api.gqlQuery(replyJobModalFieldDocument, { id: String(jobId) });
    return postedJob?.workerFields?.jobRepliedModalFields ?? null;
  }

  getLastJobResponseAnswers$(): Observable<JobResponseAnswers> {
    return this.api
      .gqlQuery$(lastJobResponseAnswersDocument, {})
      .pipe(map(({ lastJobResponseAnswers }) => lastJobResponseAnswers));
  }

  /**
   * Emits null when the answer has no payload or no stored answers. Like the reading of earlier
   * answers above, it gives an Observable, so errors come through the stream and not as a rejected
   * promise.
   */
  createJobResponseAnswers$(answers: JobResponseAnswerAttributes[]): Observable<StoredAnswers> {
    const variables = { CreateJobResponseAnswerInput: { lastJobResponseAnswerAttributes: answers } };
    return this.api
      .gqlMutation$(createJobResponseAnswerDocument, variables)
      .pipe(map(({ createJobResponseAnswer }) => createJobResponseAnswer?.jobResponseAnswers ?? null));
  }
}

/**
 * The id is escaped to stay one segment: "7/8" becomes "7%2F8". Callers add the rest of the path,
 * with its own slash.
 */
const pathOf = (jobId: string | number) => `/api/v1/workers/posted_jobs/${encodeURIComponent(jobId)}`;
