import { inject, Service } from '@angular/core';
import { PostJobsService } from '@domains/post-jobs/post-jobs.service';
import { NavController } from '@ionic/angular/nav-controller';

/** Leads a client to the job that takes a session's place. */
@Service()
export class ReplacementJobsService {
  private readonly postJobsService = inject(PostJobsService);
  private readonly navController = inject(NavController);

  createRegularJob(derivedUniqueId?: string): Promise<void> {
    return this.postJobsService.getDraftJobDetails('public', null, { scheduledEventDerivedUniqueId: derivedUniqueId });
  }

  /** To its form, or first to how it works. */
  async createLastMinuteJob(path: string, derivedUniqueId?: string): Promise<void> {
    await this.navController.navigateForward(path, { queryParams: { derivedUniqueId } });
  }
}
