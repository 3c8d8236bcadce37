import { Component, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { JobsService, type PostedJob } from '@core/jobs/jobs.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { Appointment } from '@core/util/appointment';
import { Latest } from '@core/util/latest';
import { NavController } from '@ionic/angular/nav-controller';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import type { Subscription } from 'rxjs';
import { type Bid, FlexJobsService } from '../flex-jobs.service';
import { WorkerBidComponent } from '../pieces/worker-bid.component';
import { FlexJobSummaryComponent } from '../summary/flex-job-summary.component';
import { ClientFlexJobTimelineComponent } from './client-flex-job-timeline.component';

/** A client follows the offers for a Last Minute job, and books one. */
@Component({
  selector: 'app-consumer-open-job',
  imports: [
    ClientFlexJobTimelineComponent,
    FlexJobSummaryComponent,
    HeadingComponent,
    IonIcon,
    StepFrame,
    WorkerBidComponent,
  ],
  templateUrl: './consumer-open-job.page.html',
  styleUrl: '../flex-job.scss',
})
export class ConsumerOpenJobPage {
  private readonly flexJobsService = inject(FlexJobsService);
  private readonly jobsService = inject(JobsService);
  private readonly analytics = inject(AnalyticsService);
  private readonly navController = inject(NavController);
  private readonly overlays = inject(OverlaysService);
  private readonly route = inject(ActivatedRoute).snapshot;
  private readonly latest = new Latest();
  private readonly closing = new Appointment();
  private listening?: Subscription;

  private readonly jobId = Number(this.route.params['id']);
  protected readonly source = this.route.queryParamMap.get('source');
  protected readonly job = signal<PostedJob | null>(null);
  protected readonly bids = signal<Bid[]>([]);

  protected readonly leave = () => this.navController.navigateBack('/tabs/jobs');

  ionViewWillEnter(): void {
    void this.getJobDetails().then(() => {
      const properties = { posted_job_uuid: this.job()?.uuid };
      this.analytics.page('posted_job', properties, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
    });
    this.listening = this.flexJobsService.jobBidsBroadcaster(this.jobId).subscribe(bids => this.bids.set(bids));
  }

  ionViewWillLeave(): void {
    this.listening?.unsubscribe();
    this.closing.cancel();
  }

  /** Again when it closes by itself. */
  protected async getJobDetails(): Promise<void> {
    try {
      const job = await this.latest.ask(() => this.jobsService.getPostedJobDetailsById(this.jobId));
      if (!job) return;
      this.job.set(job);
      this.closing.make(job.timestamps?.closingTime, () => void this.getJobDetails());
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  }
}
