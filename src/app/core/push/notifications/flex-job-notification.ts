import { inject } from '@angular/core';
import { describeFailure } from '../../api';
import { JobsService } from '../../jobs/jobs.service';
import { BaseNotification } from './base-notification';

export class FlexJobNotification extends BaseNotification {
  private readonly jobsService = inject(JobsService);

  async viewNotification(): Promise<void> {
    const { id } = this.item;
    if (!id) return;
    try {
      const job = await this.fetch(() => this.jobsService.getPostedJobDetailsById(String(id)));
      if (!job) throw new Error('There is no such job');
      const isBooked = this.auth.userIs('carer')
        ? job.status?.workerStatus === 'accepted'
        : job.status?.clientStatus === 'fulfilled';
      await this.goTo(this.placeOf('/flex/jobs', isBooked ? 'booked' : 'open', this.auth.getUserType(), id));
    } catch (failure) {
      console.error('The Last Minute job of a push message could not be loaded.', describeFailure(failure));
      await this.overlays.tellFailure(failure);
    }
  }
}
