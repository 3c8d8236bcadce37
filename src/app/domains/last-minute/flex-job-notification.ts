/*
 * Loads the Last Minute job named by a push message and opens it on the page for the user's role.
 */
import { inject } from '@angular/core';
import { describeFailure } from '@core/api';
import { JobsService } from '../jobs/jobs.service';
import { lastMinuteJobPath } from './last-minute-path';
import { BaseNotification } from '@core/push/base-notification';

export class FlexJobNotification extends BaseNotification {
  private readonly jobsService = inject(JobsService);

  async viewNotification(): Promise<void> {
    const { id } = this.item;
    if (!id) return;
    try {
      const job = await this.fetch(() => this.jobsService.getPostedJobDetailsById(String(id)));
      // Thrown to land in the catch below, so a missing job is logged and told like a failed
      // request.
      if (!job) throw new Error('There is no such job');
      // The message's id replaces the one in the loaded job.
      await this.goTo(lastMinuteJobPath({ ...job, id }, this.auth.userIs('carer') ? 'carer' : 'consumer'));
    } catch (failure) {
      console.error('The Last Minute job of a push message could not be loaded.', describeFailure(failure));
      await this.overlays.tellFailure(failure);
    }
  }
}
