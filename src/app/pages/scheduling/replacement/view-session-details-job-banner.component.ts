import { Component, computed, inject, input } from '@angular/core';
import { lastMinuteJobPath } from '@domains/last-minute/last-minute-path';
import type { ScheduledEventRecord } from '@domains/scheduling/scheduling.service';
import { NavController } from '@ionic/angular/nav-controller';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { CREATE_LMJ_PATH, type SessionReplacementJobBannerType } from '../session-names';
import { regularOffer, soonOffer } from './offer-words';
import { ReplacementJobsService } from './replacement-jobs.service';

export type ReplacementJob = NonNullable<ScheduledEventRecord>['postedJob'];

/** On the page of a session that won't take place: the job in its place, or the offer to post one. */
@Component({
  selector: 'app-view-session-details-job-banner',
  imports: [BannerComponent, ButtonComponent],
  templateUrl: './view-session-details-job-banner.component.html',
  styles: `
    zelvo-banner {
      margin: 1rem 0;
    }
    p {
      margin: 0;
    }
  `,
})
export class ViewSessionDetailsJobBannerComponent {
  private readonly replacementJobs = inject(ReplacementJobsService);
  private readonly navController = inject(NavController);

  readonly bannerType = input<SessionReplacementJobBannerType>('create_lmj');
  readonly linkedReplacementJob = input<ReplacementJob>();
  readonly derivedUniqueId = input<string>();
  readonly isCancellationDateEnabled = input(false);

  protected readonly paths = CREATE_LMJ_PATH;
  protected readonly regularOffer = regularOffer;
  protected readonly soonOffer = soonOffer;
  protected readonly buttonCategory = computed(() => (this.isCancellationDateEnabled() ? 'orange-500' : 'purple-500'));

  protected onViewJobClicked(): void {
    const job = this.linkedReplacementJob();
    if (!job) return;
    if (!job.jobKind?.isFlex) return void this.navController.navigateForward(`jobs/view/${job.id}`);
    const queryParams = { source: 'calendar' };
    void this.navController.navigateForward(lastMinuteJobPath(job, 'consumer'), { queryParams });
  }

  protected onCreateJobClicked(): void {
    void this.replacementJobs.createRegularJob(this.derivedUniqueId());
  }

  protected onCreateLmjClicked(path: string): void {
    void this.replacementJobs.createLastMinuteJob(path, this.derivedUniqueId());
  }
}
