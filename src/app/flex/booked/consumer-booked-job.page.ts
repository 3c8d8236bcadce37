import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { WorkerBidComponent } from '../pieces/worker-bid.component';
import { FlexJobSummaryComponent } from '../summary/flex-job-summary.component';
import { injectBookedJob } from './booked-job';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';

/** The client's page of a job for which a worker is booked. */
@Component({
  selector: 'app-consumer-booked-job',
  imports: [NotLoadedComponent, FlexJobSummaryComponent, HeadingComponent, IonIcon, StepFrame, WorkerBidComponent],
  template: `
    <app-step-frame title="Last Minute job" start="/tabs/jobs" [back]="back" [holdsPhoneBack]="true">
      @if (record.value(); as job) {
        @let match = job.clientFields?.acceptedMatch;
        <div class="page">
          <div class="top">
            <h2>{{ job.title }}</h2>
            <p class="notice">
              <ion-icon name="zv-checkmark-circle" aria-hidden="true" />
              <span>{{ match?.user?.truncatedName }} has been booked for your job</span>
            </p>
          </div>
          <div class="low">
            <zelvo-heading heading="h3">Your support worker</zelvo-heading>
            <app-worker-bid
              [bid]="match"
              [channelUrl]="job.workerFields?.conversation?.sendbirdChannelDetail?.channelUrl"
            />
            <zelvo-heading heading="h3">Job Description</zelvo-heading>
            <div class="card"><app-flex-job-summary [job]="job" /></div>
          </div>
        </div>
      } @else if (record.hasFailed()) {
        <app-not-loaded class="ion-margin" [refresh]="record.load" />
      }
    </app-step-frame>
  `,
  styleUrl: '../flex-job.scss',
})
export class ConsumerBookedJobPage {
  private readonly navController = inject(NavController);
  protected readonly record = injectBookedJob();

  /** After a booking the way back leads past the offers. The address bar can name only pages of the app. */
  private readonly forcedUrl = inject(ActivatedRoute).snapshot.queryParamMap.get('redirectUrl');
  protected readonly back =
    this.forcedUrl && /^\/(?!\/)/.test(this.forcedUrl)
      ? () => this.navController.navigateBack(this.forcedUrl!)
      : undefined;
}
