import { inject, Service } from '@angular/core';
import { ApiService } from '@core/api';
import type {
  PostedJobCreateUpdateInput,
  PostedJobsPage,
  PostedJobsServiceCategories,
  SupportActivityCreateDeleteUpdateInput,
} from '@core/api/schema.generated';
import { once } from '@core/util/once';
import { JobsService } from '../jobs/jobs.service';
import type { JobParticipant } from './post-job-object';
import {
  clientPostedJobsServiceCategoriesDocument,
  type ClientPostedJobsServiceCategoriesQuery,
  clientPostedJobStaticQuestionsDocument,
  type ClientPostedJobStaticQuestionsQuery,
  participantDetailsDocument,
  postedJobCreateUpdateDocument,
  type PostedJobCreateUpdateMutation,
  supportActivityDocument,
  type SupportActivityMutation,
} from './post-job-requests.generated';

export type ServiceCategory = ClientPostedJobsServiceCategoriesQuery['clientPostedJobsServiceCategories'][number];
export type StaticQuestion = ClientPostedJobStaticQuestionsQuery['clientPostedJobStaticQuestions'][number];
export type SupportActivity = NonNullable<NonNullable<SupportActivityMutation['supportActivity']>['supportActivity']>;
export type CreatedJob = NonNullable<NonNullable<PostedJobCreateUpdateMutation['postedJobCreateUpdate']>['postedJob']>;

/** What the pages of the job wizard ask the back end. */
@Service()
export class PostJobRequests {
  private readonly api = inject(ApiService);
  private readonly jobsService = inject(JobsService);
  /** The categories are the same for everybody. */
  private readonly categories = {
    daily_living: once(() => this.askForCategories('daily_living')),
    personal_care: once(() => this.askForCategories('personal_care')),
  };

  /** "new" only works out what the job would look like. */
  async createUpdateRegularOrPrivateJob(input: PostedJobCreateUpdateInput): Promise<CreatedJob | null> {
    const { postedJobCreateUpdate } = await this.api.gqlMutation(postedJobCreateUpdateDocument, {
      postedJobCreateUpdateInput: input,
    });
    if (input.action !== 'new') this.jobsService.changes.tell();
    return postedJobCreateUpdate?.postedJob ?? null;
  }

  async updateSupportActivity(input: SupportActivityCreateDeleteUpdateInput): Promise<SupportActivity | null> {
    const variables = { supportActivityCreateDeleteUpdateInput: input };
    return (await this.api.gqlMutation(supportActivityDocument, variables)).supportActivity?.supportActivity ?? null;
  }

  getServiceCategories(category: PostedJobsServiceCategories): Promise<ServiceCategory[]> {
    return this.categories[category]();
  }

  async getClientPostedJobStaticQuestions(page: PostedJobsPage): Promise<StaticQuestion[]> {
    return (await this.api.gqlQuery(clientPostedJobStaticQuestionsDocument, { page })).clientPostedJobStaticQuestions;
  }

  /** The person who receives support. */
  async getParticipantDetails(): Promise<JobParticipant | null> {
    const { user } = await this.api.gqlQuery(participantDetailsDocument, {});
    const profile = user?.profile;
    return (profile && 'participantAttributes' in profile && profile.participantAttributes) || null;
  }

  private async askForCategories(category: PostedJobsServiceCategories): Promise<ServiceCategory[]> {
    const answer = await this.api.gqlQuery(clientPostedJobsServiceCategoriesDocument, { category });
    return answer.clientPostedJobsServiceCategories;
  }
}
