import { Component, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { NavController } from '@ionic/angular/nav-controller';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import type { Subscription } from 'rxjs';
import { type Bid, FlexJobsService } from '../flex-jobs.service';
import { WorkerBidComponent } from '../pieces/worker-bid.component';
import { FlexJobSummaryComponent } from '../summary/flex-job-summary.component';
import { ClientFlexJobTimelineComponent } from './client-flex-job-timeline.component';
import { injectOpenJob } from './open-job';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';

/** A client follows the offers for a Last Minute job, and books one. */
@Component({
  selector: 'app-consumer-open-job',
  imports: [
    NotLoadedComponent,
    ClientFlexJobTimelineComponent,
    FlexJobSummaryComponent,
    HeadingComponent,
    IonIcon,
    StepFrame,
    WorkerBidComponent,
  ],
  templateUrl: './consumer-open-job.page.html',
  styleUrls: ['../flex-job.scss', './consumer-open-job.page.scss'],
})
export class ConsumerOpenJobPage {
  private readonly flexJobsService = inject(FlexJobsService);
  private readonly analytics = inject(AnalyticsService);
  private readonly navController = inject(NavController);
  private listening?: Subscription;

  protected readonly source = inject(ActivatedRoute).snapshot.queryParamMap.get('source');
  protected readonly job = injectOpenJob('consumer');
  protected readonly bids = signal<Bid[]>([]);
  protected readonly places = [1, 2, 3, 4, 5];
  /** The first list is on the screen: whoever joins it stands out for a moment. */
  protected readonly isFollowing = signal(false);

  protected readonly leave = () => this.navController.navigateBack('/tabs/jobs');

  ionViewWillEnter(): void {
    this.job.follow();
    const loading = this.job.record.load();
    void loading.then(() => {
      const properties = { posted_job_uuid: this.job.record.value()?.uuid };
      this.analytics.page('posted_job', properties, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
    });
    this.listening = this.flexJobsService.jobBidsBroadcaster(this.job.id).subscribe(bids => {
      this.bids.set(bids);
      void loading.then(() => setTimeout(() => this.isFollowing.set(true)));
    });
  }

  ionViewWillLeave(): void {
    this.listening?.unsubscribe();
    this.isFollowing.set(false);
    this.job.leave();
  }
}
