import { inject, Service } from '@angular/core';
import { Subject } from 'rxjs';
import { ApiService } from '../api';
import { acceptRequestDocument, declineRequestDocument } from './expression-of-interest.generated';

/** A status of 200 means that the answer counts. */
export interface RequestResponse {
  status?: number;
}

export interface ExpressionOfInterestUpdate {
  expressionOfInterestUuid: string;
  modifiedExpressionOfInterestProperties: { state?: string };
}

/** Workers' applications and clients' offers: one side asks, the other answers. */
@Service()
export class ExpressionOfInterestService {
  private readonly api = inject(ApiService);

  /** So that open lists show the new state. */
  readonly expressionOfInterestRequestUpdatedSubject = new Subject<ExpressionOfInterestUpdate>();

  async acceptRequest(requestUuid: string): Promise<RequestResponse | null> {
    const { acceptRequest } = await this.api.gqlMutation(acceptRequestDocument, { requestUuid });
    this.notifyExpressionOfInterestUpdated(requestUuid, { state: 'accepted' });
    return acceptRequest?.response as RequestResponse | null;
  }

  async declineRequest(requestUuid: string): Promise<RequestResponse | null> {
    const { declineRequest } = await this.api.gqlMutation(declineRequestDocument, { requestUuid });
    this.notifyExpressionOfInterestUpdated(requestUuid, { state: 'declined' });
    return declineRequest?.response as RequestResponse | null;
  }

  notifyExpressionOfInterestUpdated(
    expressionOfInterestUuid: string,
    modifiedExpressionOfInterestProperties: ExpressionOfInterestUpdate['modifiedExpressionOfInterestProperties'],
  ): void {
    this.expressionOfInterestRequestUpdatedSubject.next({
      expressionOfInterestUuid,
      modifiedExpressionOfInterestProperties,
    });
  }
}
