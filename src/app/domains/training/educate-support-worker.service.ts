import { inject, Service } from '@angular/core';
import { type Observable, Subject } from 'rxjs';
import { ApiService } from '@core/api';
import {
  expiredDocumentsDocument,
  updateEducateTrainingTaskCompletedDocument,
  type UpdateEducateTrainingTaskCompletedMutation,
} from './educate-support-worker.generated';

export const EducationTypeEnum = { SIRS: 'sirs', WCC: 'wcc' } as const;

/** The workers' trainings on the back end, and the sign for Home that one may have been completed. */
@Service()
export class EducateSupportWorkerService {
  private readonly api = inject(ApiService);
  private readonly refreshes = new Subject<void>();

  /** A worker leaves a training for Home. */
  onRefreshDashboardData(): Observable<void> {
    return this.refreshes.asObservable();
  }

  refresh(): void {
    this.refreshes.next();
  }

  async taskComplete(input: {
    taskName: string;
  }): Promise<UpdateEducateTrainingTaskCompletedMutation['updateEducateTrainingTaskCompleted']> {
    const variables = { updateEducateTrainingTaskCompletedInput: input };
    const answer = await this.api.gqlMutation(updateEducateTrainingTaskCompletedDocument, variables);
    return answer.updateEducateTrainingTaskCompleted;
  }

  /** The trainings that a worker still has to do are among them, by their ids. */
  async getExpiredDocuments(): Promise<{ id: string | null }[]> {
    const { workerDashboard } = await this.api.gqlQuery(expiredDocumentsDocument, {});
    return workerDashboard?.dashboardTiles?.expiredDocuments?.data ?? [];
  }
}
