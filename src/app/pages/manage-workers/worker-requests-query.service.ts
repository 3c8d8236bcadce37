import { inject, Service } from '@angular/core';
import { ApiService } from '@core/api';
import { titleOf } from '@domains/jobs/job-title';
import { connectionRequestsDocument, type ConnectionRequestsQuery } from './worker-requests.generated';

export type WorkerRequests = ConnectionRequestsQuery['connectionRequests'];
export type WorkerRequest = WorkerRequests['nodes'][number];
/** A client's own profile is empty here. */
export type RequestedWorker = Partial<NonNullable<NonNullable<WorkerRequest['requester']>['profile']>>;

/** Private jobs may have no title of their own. */
export const jobTitleOf = ({ job }: WorkerRequest) => (job ? titleOf(job, true) : '');

/** What workers sent to a client, or the client to workers. */
@Service()
export class WorkerRequestsQueryService {
  private readonly api = inject(ApiService);

  async getWorkerRequests(
    isResponder: boolean,
    first: number,
    after = '',
    jobUuid?: string | null,
  ): Promise<WorkerRequests> {
    const variables = { first, after, isResponder, jobUuid };
    return (await this.api.gqlQuery(connectionRequestsDocument, variables)).connectionRequests;
  }
}
