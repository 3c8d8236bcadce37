/*
 * Lets a client look over one of their public jobs and send it into the conversation from which
 * they came. The conversation, the first name and the greeting are fixed when the page is created,
 * while the job is loaded again at each entry. `send` shares the job first and hands over to
 * `afterSharing` only if that succeeded.
 */
import { Component, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { isAttached } from '@domains/jobs/greeting';
import { groupSessions } from '@domains/jobs/job-sessions';
import { firstNameOf, JobSharing } from '@domains/jobs/job-sharing.service';
import { JobsService, type PostedJob } from '@domains/jobs/jobs.service';
import { ShownRecord } from '@core/lists/shown-record';
import { OverlaysService } from '@core/overlays/overlays.service';
import { AuthService } from '@core/session';
import { SingleFlight } from '@core/util/single-flight';
import { JobDatesAndTimesComponent } from '@components/jobs/job-dates-and-times.component';
import { JobPropertiesComponent } from '@components/jobs/job-properties.component';
import { injectAfterSharing } from '@components/jobs/after-sharing';
import { JobSharedSuccessfullyComponent } from '@components/jobs/job-shared-successfully.component';
import { IonChip } from '@ionic/angular/ion-chip';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { TitleCasePipe } from '@shared/words/title-case.pipe';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';
import { ClientJobStatusComponent } from '@components/jobs/client-job-status.component';

/** What a client sends when they share one of their public jobs with the worker to whom they talk. */
@Component({
  selector: 'app-review',
  imports: [
    ClientJobStatusComponent,
    NotLoadedComponent,
    PageHeaderComponent,
    ButtonComponent,
    HeadingComponent,
    IonChip,
    IonContent,
    IonFooter,
    IonIcon,
    IonToolbar,
    JobDatesAndTimesComponent,
    JobPropertiesComponent,
    JobSharedSuccessfullyComponent,
    TitleCasePipe,
  ],
  templateUrl: './regular-job-consumer-review.page.html',
  styleUrls: ['../../../components/jobs/job-view.scss', './regular-job-consumer-review.page.scss'],
})
export class RegularJobConsumerReviewPage {
  private readonly route = inject(ActivatedRoute).snapshot;
  private readonly jobsService = inject(JobsService);
  private readonly overlays = inject(OverlaysService);
  private readonly jobSharing = inject(JobSharing);
  protected readonly afterSharing = injectAfterSharing();
  /** From which the client came to this page. */
  protected readonly conversation = this.jobSharing.conversation();
  protected readonly firstName = firstNameOf(this.conversation);
  private readonly flight = new SingleFlight();

  private readonly id = parseInt(this.route.params['id'] as string, 10);
  protected readonly record = new ShownRecord<PostedJob>(() => this.jobsService.getPostedJobDetailsById(this.id));
  protected readonly job = this.record.value;
  protected readonly jobSessionTimeSlots = computed(() => groupSessions(this.job()?.jobSessions));
  protected readonly greeting = isAttached(this.route)
    ? ''
    : `Hi, I’m ${inject(AuthService).getUser()?.custom.name?.split(' ')[0]}. I wanted to discuss a support need.`;

  ionViewWillEnter(): void {
    void this.record.load();
  }

  protected send({ id: jobId }: PostedJob): Promise<void> {
    // Goes through one `SingleFlight`, as a second tap must not send the job twice.
    return this.flight.run(async () => {
      // Without a conversation there is no channel to send to, so this ends without a message.
      if (!this.conversation) return;
      const { channelUrl } = this.conversation;
      try {
        await this.overlays.busy('Loading...', () => this.jobSharing.share(jobId, channelUrl, this.greeting));
      } catch (failure) {
        // The `return` keeps a failed share from reaching `goOn`.
        return this.overlays.tellFailure(failure, 'Error sending job, please retry later.');
      }
      // Stands outside the `try`: the job has been shared by now, so an error here must not be
      // told as a failure to send it.
      await this.afterSharing.goOn({ jobId, jobType: 'public', channelUrl, firstName: this.firstName });
    });
  }
}
