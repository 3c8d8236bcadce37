import { Component, computed, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { JobDatesAndTimesComponent } from '@components/jobs/job-dates-and-times.component';
import { JobDisplayServicesTileComponent } from '@components/jobs/job-display-services-tile.component';
import { JobParticipantComponent } from '@components/jobs/job-participant.component';
import { JobPropertiesComponent } from '@components/jobs/job-properties.component';
import { JobSharedWithNamesComponent } from '@components/jobs/job-shared-with-names.component';
import { JobStatusColorPipe } from '@components/jobs/job-status-color.pipe';
import { AccountService } from '@core/account/account.service';
import { JobAgreementService } from '@domains/agreements/job-agreement.service';
import { CloseJobService, type Closing } from '@domains/jobs/close-job.service';
import { isClientTheSelectedParticipant } from '@domains/jobs/greeting';
import { injectJobMatches } from '@domains/jobs/job-matches';
import { groupSessions } from '@domains/jobs/job-sessions';
import { type JobShare, JobsService, type PostedJob } from '@domains/jobs/jobs.service';
import { ReportJobService } from '@domains/jobs/report-job.service';
import { ShownRecord } from '@core/lists/shown-record';
import { OverlaysService } from '@core/overlays/overlays.service';
import { LoaderService } from '@core/overlays/loader.service';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { EventTrackingEnum } from '@core/services/analytics/event-tracking-enum';
import { AuthService } from '@core/session';
import { SingleFlight } from '@core/util/single-flight';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonChip } from '@ionic/angular/ion-chip';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';
import { TitleCasePipe } from '@shared/words/title-case.pipe';

const { SEGMENT_SERVICE } = AnalyticsServicesNameEnum;
const workersToShareWith = 5;

/** A job that a client has shared with chosen workers, for either side. */
@Component({
  selector: 'app-private-jobs-view',
  imports: [
    BannerComponent,
    ButtonComponent,
    HeadingComponent,
    IonButtons,
    IonChip,
    IonContent,
    IonIcon,
    JobDatesAndTimesComponent,
    JobDisplayServicesTileComponent,
    JobParticipantComponent,
    JobPropertiesComponent,
    JobSharedWithNamesComponent,
    JobStatusColorPipe,
    NotLoadedComponent,
    PageHeaderComponent,
    TitleCasePipe,
  ],
  templateUrl: './private-jobs-view.page.html',
  styleUrls: ['../../../components/jobs/job-view.scss', './private-jobs-view.page.scss'],
})
export class PrivateJobsViewPage {
  private readonly overlays = inject(OverlaysService);
  private readonly accountService = inject(AccountService);
  private readonly jobsService = inject(JobsService);
  private readonly closeJobService = inject(CloseJobService);
  private readonly reportJobService = inject(ReportJobService);
  private readonly jobAgreementService = inject(JobAgreementService);
  private readonly analytics = inject(AnalyticsService);
  private readonly navController = inject(NavController);
  protected readonly loaderService = inject(LoaderService);
  private readonly findMatches = injectJobMatches();
  private readonly agreeing = new SingleFlight();

  private readonly jobId = parseInt(inject(ActivatedRoute).snapshot.params['id'] as string, 10);
  protected readonly isClient = inject(AuthService).userIs('consumer');
  protected readonly record = new ShownRecord<PostedJob>(() => this.jobsService.getPostedJobDetailsById(this.jobId));
  protected readonly job = this.record.value;
  protected readonly matches = signal<JobShare[]>([]);

  protected readonly jobSessionTimeSlots = computed(() => groupSessions(this.job()?.jobSessions));
  protected readonly isUnapprovedWorker = computed(() => {
    const { user } = this.accountService;
    return !this.isClient && !!user && !user.approved;
  });
  /** A worker of the same name is somebody else. */
  protected readonly isViewerTheParticipant = computed(
    () => this.isClient && isClientTheSelectedParticipant(this.accountService.user, this.job()?.participant),
  );
  /** Workers know the client's first name and initial. */
  protected readonly isForItsClient = computed(() => {
    const [firstName] = this.job()?.client?.truncatedName?.split(' ') ?? [];
    return this.isViewerTheParticipant() || isClientTheSelectedParticipant({ firstName }, this.job()?.participant);
  });
  protected readonly canShareWithMore = computed(() => {
    const { clientStatusDescription, canConvertToPublic } = this.job()?.status ?? {};
    const { length } = this.matches();
    return length > 0 && length < workersToShareWith && clientStatusDescription === 'Open' && !canConvertToPublic;
  });
  protected readonly isBlocked = computed(() => {
    const { userHasBlocked, userIsBlocked } = this.job()?.workerFields ?? {};
    return !!userHasBlocked || !!userIsBlocked;
  });

  constructor() {
    void this.accountService.account().catch(failure => this.overlays.tellFailure(failure));
  }

  async ionViewWillEnter(): Promise<void> {
    if (this.isClient) void this.getJobMatches();
    await this.record.load();
    this.analytics.page('posted_job', { posted_job_uuid: this.job()?.uuid }, SEGMENT_SERVICE);
    if (this.isClient) return;
    this.analytics.track(EventTrackingEnum.JOB_VIEWED, { job_id: String(this.jobId) }, SEGMENT_SERVICE);
  }

  protected viewRecommendedWorkers({ id }: PostedJob): void {
    void this.navController.navigateForward(`/private-jobs/recommended-workers/${id}`);
  }

  protected async postToLocalWorkers({ id }: PostedJob): Promise<void> {
    const path = `/post-jobs/edit-job/private/${id}/edit-details-preferences`;
    await this.navController.navigateForward(path, { queryParams: { mode: 'edit' } });
  }

  protected async showMoreOptions(job: PostedJob): Promise<void> {
    const sheet = await this.overlays.actionSheet({ buttons: [{ text: 'Post to local workers', role: 'confirm' }] });
    if ((await sheet.closed).role === 'confirm') await this.postToLocalWorkers(job);
  }

  protected async reportJob({ id }: PostedJob): Promise<void> {
    if (await this.reportJobService.report(id)) await this.record.load();
  }

  protected markAsFilledOrCancelJob(closing: Closing): void {
    void this.closeJobService.markAsFilledOrCancelJob(this.record, closing);
  }

  protected processAgreement(job: PostedJob): Promise<void> {
    return this.agreeing.run(async () => {
      try {
        if (await this.agree(job)) await this.record.load();
      } catch (failure) {
        await this.overlays.tellFailure(failure, 'Error retrieving client information, please retry later.');
      }
    });
  }

  /** Whether an agreement was sent. */
  private async agree(job: PostedJob): Promise<boolean> {
    if (job.workerFields?.agreement) return this.jobAgreementService.viewOrEditAgreement(job);
    return (await this.jobAgreementService.canCreate(job)) && this.jobAgreementService.createAgreement(job);
  }

  private async getJobMatches(): Promise<void> {
    const matches = await this.findMatches(this.jobId);
    if (matches) this.matches.set(matches);
  }
}
