import { inject, Injector } from '@angular/core';
import { BaseNotification } from '@core/push/base-notification';

const evaluations = new Map<unknown, string>([
  ['weekly', 'weeklyReliability'],
  ['monthly', 'monthlyReliability'],
  ['once_off', 'oneoffReliability'],
]);

/** Asks a client how reliable a worker was. */
export class ReliabilityAssessmentNotification extends BaseNotification {
  private readonly injector = inject(Injector);

  async viewNotification(): Promise<void> {
    const evaluation = evaluations.get(this.item['type']);
    if (!evaluation) return;
    const { InternalLinksService } = await import('@shared/open-link/internal-links.service');
    await this.injector.get(InternalLinksService).openInternalLink(evaluation, { id: this.item['id'] });
  }
}
