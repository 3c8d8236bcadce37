import { inject, Service } from '@angular/core';
import { ApiService } from '@core/api';
import { activePublicJobsListDocument, type ActivePublicJobsListQuery } from './active-public-jobs.generated';

@Service()
export class ActivePublicJobsListQueryService {
  private readonly api = inject(ApiService);

  async getActivePublicJobsList(): Promise<ActivePublicJobsListQuery['clientPostedJobs']['nodes']> {
    return (await this.api.gqlQuery(activePublicJobsListDocument, {})).clientPostedJobs.nodes;
  }
}
