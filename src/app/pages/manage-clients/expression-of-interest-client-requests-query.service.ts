import { inject, Service } from '@angular/core';
import { ApiService } from '@core/api';
import {
  expressionOfInterestClientRequestsDocument,
  type ExpressionOfInterestClientRequestsQuery,
  type ExpressionOfInterestClientRequestsQueryVariables,
} from './client-requests.generated';

/** What a worker has applied for. */
@Service()
export class ExpressionOfInterestClientRequestsQueryService {
  private readonly api = inject(ApiService);

  async fetch(
    variables: ExpressionOfInterestClientRequestsQueryVariables,
  ): Promise<ExpressionOfInterestClientRequestsQuery['connectionRequests']> {
    return (await this.api.gqlQuery(expressionOfInterestClientRequestsDocument, variables)).connectionRequests;
  }
}
