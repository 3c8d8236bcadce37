/*
 * Shows a client one of their own public jobs on two tabs, its details and the workers recommended
 * for it. Three `ShownRecord`s hold the job, its shares and the recommendations. Each has its own
 * loader, and `ionViewWillEnter` starts all three at each entry, so the computed texts have to
 * cope with a job that is not there yet. Loading the shares also fills `matchedIDs`, which only
 * grows. Sharing, editing and opening a profile pass on the job's id, while closing and archiving
 * hand over the job's whole record.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { injectContact } from '@domains/workers/contact-worker';
import { asWritten, dateText, daysRemaining, onDevice } from '@core/dates';
import { CloseJobService, type Closing } from '@domains/jobs/close-job.service';
import { groupSessions } from '@domains/jobs/job-sessions';
import { isOngoing } from '@domains/jobs/job-words';
import { type JobShare, JobsService, type PostedJob, type RecommendedWorker } from '@domains/jobs/jobs.service';
import { BasePage } from '@core/overlays/base-page';
import { ShownRecord } from '@core/lists/shown-record';
import { LoaderService } from '@core/overlays/loader.service';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { EventTrackingEnum } from '@core/services/analytics/event-tracking-enum';
import { VIEW_PROFILE_CLICK_TARGETS } from '@domains/workers/view-profile-click-targets';
import { JobDisplayServicesTileComponent } from '@components/jobs/job-display-services-tile.component';
import { JobParticipantComponent } from '@components/jobs/job-participant.component';
import { JobPropertiesComponent } from '@components/jobs/job-properties.component';
import { JobSessionTimeSlotsComponent } from '@components/jobs/job-session-time-slots.component';
import { JobSharedWithNamesComponent } from '@components/jobs/job-shared-with-names.component';
import { JobTotalsComponent } from '@components/jobs/job-totals.component';
import { RecommendedWorkerComponent } from '@components/jobs/recommended-worker.component';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonChip } from '@ionic/angular/ion-chip';
import { IonContent } from '@ionic/angular/ion-content';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { DateTextPipe } from '@shared/date-text/date-text.pipe';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { TitleCasePipe } from '@shared/words/title-case.pipe';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';
import { ClientJobStatusComponent } from '@components/jobs/client-job-status.component';

/**
 * The tabs that a link may name in its `tab` query parameter. `as const` keeps the two literal
 * words, from which `Tab` is derived; without it `Tab` would be any string.
 */
const allowedTabs = ['job-details', 'recommended-workers'] as const;
type Tab = (typeof allowedTabs)[number];

const { SEGMENT_SERVICE } = AnalyticsServicesNameEnum;

/** A client's own public job, and the workers with whom they could share it. */
@Component({
  selector: 'app-consumer-jobs-view',
  imports: [
    ClientJobStatusComponent,
    NotLoadedComponent,
    PageHeaderComponent,
    BannerComponent,
    ButtonComponent,
    CleanSlateComponent,
    DateTextPipe,
    HeadingComponent,
    IonButtons,
    IonChip,
    IonContent,
    IonIcon,
    IonLabel,
    IonProgressBar,
    IonSegment,
    IonSegmentButton,
    IonToolbar,
    JobDisplayServicesTileComponent,
    JobParticipantComponent,
    JobPropertiesComponent,
    JobSessionTimeSlotsComponent,
    JobSharedWithNamesComponent,
    JobTotalsComponent,
    RecommendedWorkerComponent,
    TitleCasePipe,
  ],
  templateUrl: './consumer-jobs-view.page.html',
  styleUrls: ['../../../components/jobs/job-view.scss', './consumer-jobs-view.page.scss'],
})
export class ConsumerJobsViewPage extends BasePage {
  private readonly route = inject(ActivatedRoute).snapshot;
  private readonly jobsService = inject(JobsService);
  private readonly closeJobService = inject(CloseJobService);
  private readonly analytics = inject(AnalyticsService);
  private readonly navController = inject(NavController);
  protected readonly loaderService = inject(LoaderService);
  private readonly openChat = injectContact('Error sending job, please retry later.');

  /**
   * `parseInt` reads the leading digits, so '12' gives 12 and a text that starts with none gives
   * NaN. The result goes to the services as it is.
   */
  private readonly jobId = parseInt(this.route.params['id'] as string, 10);
  /**
   * Query parameters are text, so any non-empty value turns this on, even 'false'.
   */
  protected readonly showPostedNotification = !!this.route.queryParams['showPostedNotification'];
  protected readonly currentTab = signal<Tab>('job-details');
  protected readonly record = new ShownRecord<PostedJob>(() => this.jobsService.getPostedJobDetailsById(this.jobId));
  protected readonly job = this.record.value;
  /** With whom the job was shared; unknown at first. */
  private readonly shares = new ShownRecord(() => this.getShares());
  protected readonly matches = this.shares.value;
  /** Who was shared with once stays so. */
  protected readonly matchedIDs = signal<ReadonlySet<string>>(new Set());
  protected readonly recommended = new ShownRecord(() => this.jobsService.getRecommendedWorkers(this.jobId));
  protected readonly workers = this.recommended.value;
  /**
   * One failure of the two is enough, since recommendations alone do not tell who was shared with
   * already. An empty list is no failure.
   */
  protected readonly hasNoWorkers = computed(() => this.recommended.hasFailed() || this.shares.hasFailed());

  protected readonly jobSessionTimeSlots = computed(() => groupSessions(this.job()?.jobSessions));
  protected readonly daysLeft = computed(() => daysRemaining(onDevice(this.job()?.timestamps?.expiryDate)));
  /**
   * The same count as `daysLeft`, but with the day of posting given as well. Until the job has
   * loaded, the empty object lets both dates come out undefined instead of throwing.
   */
  protected readonly daysOpen = computed(() => {
    const { expiryDate, createdAt } = this.job()?.timestamps ?? {};
    return daysRemaining(onDevice(expiryDate), onDevice(createdAt));
  });
  /**
   * Only an ongoing job has this sentence; otherwise it is empty. Without a start time it reads 'I
   * would like this support to start as soon as possible.' The start goes through `asWritten`,
   * unlike the dates above, which go through `onDevice`.
   */
  protected readonly start = computed(() => {
    const job = this.job();
    if (!job || !isOngoing(job)) return '';
    const start = job.timestamps?.startTime;
    const when = start ? `from ${dateText(asWritten(start), 'jobStart')} onwards.` : 'as soon as possible.';
    return `I would like this support to start ${when}`;
  });
  /**
   * Empty for any other scheduling, and while there is no job.
   */
  protected readonly timing = computed(() => {
    const scheduling = this.job()?.scheduling;
    if (scheduling === 'flexible')
      return 'I am flexible on the timing of the support and am available during the following days and times:';
    return scheduling === 'specific' ? 'I would like support during the following days and times:' : '';
  });

  constructor() {
    super();
    this.analytics.page('client_pubilc_job_details', {}, SEGMENT_SERVICE);
    const { tab } = this.route.queryParams;
    // The casts only satisfy the compiler; `includes` does the real check, so an unknown or absent
    // tab leaves 'job-details'. The signal is set directly, not through `switchTab`, so no search
    // event is sent here.
    if (allowedTabs.includes(tab as Tab)) this.currentTab.set(tab as Tab);
  }

  /**
   * Ionic can keep a page alive beneath others, so the constructor may run once for many entries.
   * Loading here refreshes the job after the client comes back, for instance from editing it. The
   * two loads run side by side and neither waits for the other.
   */
  ionViewWillEnter(): void {
    void this.record.load();
    void this.loadWorkers();
  }

  /**
   * An arrow function in a field keeps its `this` when handed over as a callback. It settles once
   * both records have loaded, as they do not depend on each other.
   */
  protected readonly loadWorkers = async (): Promise<void> => {
    await Promise.all([this.shares.load(), this.recommended.load()]);
  };

  /**
   * The tab is cast without a check, so callers must pass one of `allowedTabs`. Each switch to the
   * recommended workers is tracked anew, not just the first.
   */
  protected switchTab(tab: unknown): void {
    this.currentTab.set(tab as Tab);
    if (tab === 'recommended-workers') this.segmentTrackSPsSearchedEvent();
  }

  /**
   * Nothing is marked as shared here: `matchedIDs` grows when the shares are next loaded.
   */
  protected async shareJob({ user }: RecommendedWorker): Promise<void> {
    await this.openChat(user.id, { shareJobId: String(this.jobId) });
  }

  protected goToProfile({ user }: RecommendedWorker): void {
    this.analytics.clicked({
      object_type: 'Button',
      object_target: VIEW_PROFILE_CLICK_TARGETS.viewProfileTappedFromRecommendedWorkersFromJobsOnMobile,
    });
    // The path carries both ids: worker 7 and job 12 give '/search/view/7/share/12'.
    void this.navController.navigateForward(`/search/view/${user.id}/share/${this.jobId}`);
  }

  protected search(): void {
    void this.navController.navigateForward('/search/triage');
  }

  protected editJob(): void {
    const path = `/post-jobs/edit-job/public/${this.jobId}/edit-details-preferences`;
    void this.navController.navigateForward(path, { queryParams: { mode: 'edit' } });
  }

  /**
   * The service gets the record and not just the job, so it works on the same `ShownRecord` from
   * which `job` reads.
   */
  protected archiveJob(): void {
    void this.closeJobService.archive(this.record);
  }

  protected markAsFilledOrCancelJob(closing: Closing): void {
    void this.closeJobService.markAsFilledOrCancelJob(this.record, closing);
  }

  /**
   * The loader of `shares`. Ids are merged into those already known: {a, b} followed by a reply
   * with b and c gives {a, b, c}. A new Set is needed because a signal compares by reference and
   * would not notice one changed in place. If the request fails, the ids stay as they were, since
   * the update comes after the `await`.
   */
  private async getShares(): Promise<JobShare[]> {
    const shares = await this.jobsService.getJobMatches(this.jobId);
    this.matchedIDs.update(ids => new Set([...ids, ...shares.map(({ id }) => id)]));
    return shares;
  }

  private segmentTrackSPsSearchedEvent(): void {
    // Takes the workers loaded by now, so the list is empty if the tab is opened before they
    // arrive.
    const sp_ids = (this.workers() ?? []).map(({ user }) => Number(user.id));
    this.analytics.page('Recommended workers on mobile', {}, SEGMENT_SERVICE);
    this.analytics.track(EventTrackingEnum.SPS_SEARCHED, { job_id: this.jobId, sp_ids }, SEGMENT_SERVICE);
  }
}
