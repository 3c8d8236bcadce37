import { inject, Service } from '@angular/core';
import { PostJobsService } from '@domains/post-jobs/post-jobs.service';
import { SchedulingDialogsService } from '@domains/scheduling/scheduling-dialogs.service';
import { NavController } from '@ionic/angular/nav-controller';
import type { SessionReplacementJobBannerType } from '../session-names';

/** Leads a client to the job that takes a session's place. */
@Service()
export class ReplacementJobsService {
  private readonly dialogs = inject(SchedulingDialogsService);
  private readonly postJobsService = inject(PostJobsService);
  private readonly navController = inject(NavController);

  /** Asks first whether the client wants one. Outlives the page that asks. */
  async offer(
    derivedUniqueId: string,
    replacementType: Extract<SessionReplacementJobBannerType, 'create_lmj' | 'create_regular_job'>,
    isCancellationDateEnabled: boolean,
  ): Promise<void> {
    const wanted = await this.dialogs.offerReplacement(replacementType, isCancellationDateEnabled);
    if (wanted === 'RegularJob') await this.createRegularJob(derivedUniqueId);
    else if (wanted) await this.createLastMinuteJob(wanted, derivedUniqueId);
  }

  createRegularJob(derivedUniqueId?: string): Promise<void> {
    return this.postJobsService.getDraftJobDetails('public', null, { scheduledEventDerivedUniqueId: derivedUniqueId });
  }

  /** To its form, or first to how it works. */
  async createLastMinuteJob(path: string, derivedUniqueId?: string): Promise<void> {
    await this.navController.navigateForward(path, { queryParams: { derivedUniqueId } });
  }
}
