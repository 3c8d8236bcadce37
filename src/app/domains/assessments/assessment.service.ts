import { inject, Service, signal } from '@angular/core';
import { ApiService } from '@core/api';
import { Changes } from '@core/util/changes';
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
  /** The client has answered one, or wants no more of them. */
  readonly changes = new Changes();

  /** What the steps of an open weekly evaluation are about. */
  readonly assessmentData = signal<Assessment | undefined>(undefined);

  async getReliabilityAssessmentData(id: string): Promise<Assessment | null> {
    return (await this.api.gqlQuery(carerReliabilityAssessmentDocument, { id })).carerReliabilityAssessment;
  }

  /** With the answers, the client may say that they want no more evaluations. */
  async postCarerReliabilityFeedback(feedbackInput: UpdateCarerReliabilityAssessmentInput, isOptingOut = false) {
    const document = isOptingOut ? answerAndOptOutDocument : updateCarerReliabilityAssessmentDocument;
    const answer = await this.changes.after(this.api.gqlMutation(document, { feedbackInput }));
    return answer.updateCarerReliabilityAssessment;
  }

  optOutReliabilityFeedback(): Promise<OptOutMutation> {
    return this.changes.after(this.api.gqlMutation(optOutDocument, {}));
  }
}
