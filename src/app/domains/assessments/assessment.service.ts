import { inject, Service, signal } from '@angular/core';
import { type Observable, Subject } from 'rxjs';
import { ApiService } from '@core/api';
import type { UpdateCarerReliabilityAssessmentInput } from '@core/api/schema.generated';
import {
  answerAndOptOutDocument,
  carerReliabilityAssessmentDocument,
  type CarerReliabilityAssessmentQuery,
  optOutDocument,
  type OptOutMutation,
  updateCarerReliabilityAssessmentDocument,
} from './assessment.generated';

export type Assessment = NonNullable<CarerReliabilityAssessmentQuery['carerReliabilityAssessment']>;

/** The evaluations that clients are asked for about their workers. */
@Service()
export class AssessmentService {
  private readonly api = inject(ApiService);
  private readonly refreshes = new Subject<void>();

  /** What the steps of an open weekly evaluation are about. */
  readonly assessmentData = signal<Assessment | undefined>(undefined);

  /** The client has answered one, or wants no more of them. */
  onRefreshData(): Observable<void> {
    return this.refreshes.asObservable();
  }

  refresh(): void {
    this.refreshes.next();
  }

  async getReliabilityAssessmentData(id: string): Promise<Assessment | null> {
    return (await this.api.gqlQuery(carerReliabilityAssessmentDocument, { id })).carerReliabilityAssessment;
  }

  /** With the answers, the client may say that they want no more evaluations. */
  async postCarerReliabilityFeedback(feedbackInput: UpdateCarerReliabilityAssessmentInput, isOptingOut = false) {
    const document = isOptingOut ? answerAndOptOutDocument : updateCarerReliabilityAssessmentDocument;
    return (await this.api.gqlMutation(document, { feedbackInput })).updateCarerReliabilityAssessment;
  }

  optOutReliabilityFeedback(): Promise<OptOutMutation> {
    return this.api.gqlMutation(optOutDocument, {});
  }
}
