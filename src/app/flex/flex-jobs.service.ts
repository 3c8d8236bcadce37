import { inject, Service } from '@angular/core';
import { ApiService } from '@core/api';
import {
  type AcceptCancelFlexJobsInput,
  clientFlexJobsDocument,
  type ClientFlexJobsMutation,
} from './flex-jobs.generated';

/** What people do with Last Minute jobs. */
@Service()
export class FlexJobsService {
  private readonly api = inject(ApiService);

  async flexJobClientAction(
    flexJobClientActionRequest: AcceptCancelFlexJobsInput,
  ): Promise<ClientFlexJobsMutation['clientFlexJobs']> {
    return (await this.api.gqlMutation(clientFlexJobsDocument, { flexJobClientActionRequest })).clientFlexJobs;
  }
}
