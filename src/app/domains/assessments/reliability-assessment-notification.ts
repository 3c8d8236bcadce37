import { inject } from '@angular/core';
import { BaseNotification } from '@core/push/base-notification';
import { AssessmentDialogsService, type EvaluationKind } from './assessment-dialogs.service';

const kinds = new Set<unknown>(['weekly', 'monthly', 'once_off'] satisfies EvaluationKind[]);

/** Asks a client how reliable a worker was. */
export class ReliabilityAssessmentNotification extends BaseNotification {
  private readonly dialogs = inject(AssessmentDialogsService);

  async viewNotification(): Promise<void> {
    const { type, id } = this.item;
    if (kinds.has(type)) await this.dialogs.evaluate(type as EvaluationKind, id as string);
  }
}
