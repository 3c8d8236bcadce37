/*
 * Lets a worker read one job, save or unsave it, apply for it, carry on a conversation, handle an
 * agreement and report it. `record` holds the job as loaded, and `job` passes it on unless it is
 * unapproved; most flags and texts are computed from `job`. Each entry runs `open`, which loads
 * the job and then tracks the view. Between entries, one stream of changes reloads the job and
 * another only patches its saved state. Applying starts in `contact`, which opens the form, and
 * ends in `refreshJob`, which closes it and leads the worker on.
 */
import { Component, computed, DestroyRef, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { AccountService } from '@core/account/account.service';
import { JobAgreementService } from '@domains/agreements/job-agreement.service';
import { groupSessions } from '@domains/jobs/job-sessions';
import { JobsService, type PostedJob } from '@domains/jobs/jobs.service';
import { ReportJobService } from '@domains/jobs/report-job.service';
import { SavedJobsService } from '@domains/saved-jobs/saved-jobs.service';
import { BasePage } from '@core/overlays/base-page';
import { ShownRecord } from '@core/lists/shown-record';
import { LoaderService } from '@core/overlays/loader.service';
import { ModalDialogService } from '@core/overlays/modal-dialog.service';
import { UtilityService } from '@core/overlays/utility.service';
import { injectOwnPage } from '@core/routes/own-page';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { EventTrackingEnum } from '@core/services/analytics/event-tracking-enum';
import { AuthService } from '@core/session';
import { SingleFlight } from '@core/util/single-flight';
import { ProfileSearchService } from '@domains/workers/profile-search.service';
import { JobsAnalyticsTargets } from '@components/jobs/job-analytics';
import { JobDatesAndTimesComponent } from '@components/jobs/job-dates-and-times.component';
import { JobDisplayServicesTileComponent } from '@components/jobs/job-display-services-tile.component';
import { JobPropertiesComponent } from '@components/jobs/job-properties.component';
import { JobResponsesComponent } from '@components/jobs/job-responses.component';
import { environment } from '@env';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { MomentDisplayComponent } from '@shared/moment-display/moment-display.component';
import { JobStatusChipsComponent } from '@shared/status-chips/job-status-chips.component';
import { JobResponse } from './apply/job-response.component';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';

const savedJobsPath = '/jobs/saved-jobs';
const applicationSent = 'Application sent. Keep track with ‘Manage clients’.';
/**
 * How long the scroll to the form takes, in milliseconds; `spaceAbove` is the gap in pixels left
 * over the form.
 */
const scrollMs = 1000;
const spaceAbove = 24;

/** One public job, as a worker reads it and applies for it. */
@Component({
  selector: 'app-carer-jobs-view',
  imports: [
    NotLoadedComponent,
    PageHeaderComponent,
    BannerComponent,
    ButtonComponent,
    HeadingComponent,
    IonButtons,
    IonContent,
    IonIcon,
    JobDatesAndTimesComponent,
    JobDisplayServicesTileComponent,
    JobPropertiesComponent,
    JobResponse,
    JobResponsesComponent,
    JobStatusChipsComponent,
    MomentDisplayComponent,
  ],
  templateUrl: './jobs-view.page.html',
  styleUrl: '../../../components/jobs/job-view.scss',
})
export class JobsViewPage extends BasePage {
  private readonly route = inject(ActivatedRoute).snapshot;
  private readonly accountService = inject(AccountService);
  private readonly jobsService = inject(JobsService);
  private readonly savedJobsService = inject(SavedJobsService);
  private readonly profileSearchService = inject(ProfileSearchService);
  private readonly jobAgreementService = inject(JobAgreementService);
  private readonly reportJobService = inject(ReportJobService);
  private readonly utilityService = inject(UtilityService);
  private readonly analyticsService = inject(AnalyticsService);
  private readonly modalDialogService = inject(ModalDialogService);
  private readonly navController = inject(NavController);
  /**
   * Asked after slow steps, because the worker may have moved to another page meanwhile and should
   * not be disturbed there by a message, a dialog or a navigation.
   */
  private readonly ownPage = injectOwnPage();
  protected readonly loaderService = inject(LoaderService);
  /**
   * Kept apart from `agreeing`, since saving a job and handling its agreement are independent of
   * each other.
   */
  private readonly saving = new SingleFlight();
  private readonly agreeing = new SingleFlight();
  /**
   * Required, so the template must have an IonContent, and reading this before the view exists
   * throws.
   */
  private readonly content = viewChild.required(IonContent);
  /**
   * Undefined while the form is not in the view, for which `scrollToForm` allows.
   */
  private readonly response = viewChild(JobResponse);

  private readonly jobId = parseInt(this.route.params['id'] as string, 10);
  protected readonly isFromSavedJobsPage = this.route.queryParams['from'] === 'savedjobs';
  /** Whether the session began with an approved account, to which clients show more of themselves. */
  protected readonly isSessionApproved = !!inject(AuthService).getUser()?.custom.approved;

  protected readonly record = new ShownRecord<PostedJob>(() => this.getJobDetails());
  /** Nothing of a job that nobody has checked yet. */
  protected readonly job = computed(() => {
    // Only an explicit false hides the job; if `approved` is missing, the job is shown. The hidden
    // job still stands in `record`, where `open` looks for it.
    const job = this.record.value();
    return job?.approved === false ? undefined : job;
  });
  private readonly worker = new ShownRecord(() => this.profileSearchService.getWorkerProfileSectionVisibility(), {
    words: 'An error occured. Please try again later.',
  });
  protected readonly sections = computed(() => this.worker.value()?.sectionVisibility);
  protected readonly responding = signal(false);
  private scrollTimeout?: ReturnType<typeof setTimeout>;

  /**
   * Reads the account for which the constructor asks, whereas `isSessionApproved` is taken once
   * from the session's user when the page is created.
   */
  protected readonly isApproved = computed(() => !!this.accountService.user?.approved);
  protected readonly jobSessionTimeSlots = computed(() => groupSessions(this.job()?.jobSessions));
  /** How many have applied, which no longer matters to who has. */
  protected readonly responses = computed(() => {
    const { badges, workerFields } = this.job() ?? {};
    // Null means that there is no count to show, either because this worker has replied or because
    // the count is unknown. `??` keeps a true 0, which `||` would turn into null.
    return badges?.details?.includes('Replied') ? null : (workerFields?.repliedCount ?? null);
  });
  /**
   * A block counts in either direction, whether the worker or the client made it.
   */
  protected readonly isBlocked = computed(() => {
    const { userHasBlocked, userIsBlocked } = this.job()?.workerFields ?? {};
    return !!userHasBlocked || !!userIsBlocked;
  });
  /**
   * Both are needed, a message sent and a conversation with an id, before `contact` goes to the
   * conversation instead of opening the form.
   */
  protected readonly hasConversation = computed(() => {
    const { userHasSentMessage, conversation } = this.job()?.workerFields ?? {};
    return !!userHasSentMessage && !!conversation?.id;
  });
  /**
   * Two separate grounds: a reply is allowed and has a conversation to go to, or the job is still
   * open for the client. A job that is no longer open can thus still be answered within its
   * conversation, but not without one.
   */
  protected readonly canContact = computed(() => {
    const { workerFields, status } = this.job() ?? {};
    return (workerFields?.allowActions?.reply && !!workerFields.conversation?.id) || status?.clientStatus === 'open';
  });
  protected readonly agreement = computed(() => this.job()?.workerFields?.agreement);
  /**
   * The order matters: a request from the client comes before any status. After that, 'initiated'
   * and 'offer_amended' give 'a pending agreement', and any other status, or none, gives 'an
   * agreement'.
   */
  protected readonly agreementDisplayText = computed(() => {
    const agreement = this.agreement();
    if (!agreement)
      return "Send an agreement to the client to set out your rates, and details of the support you will be providing. Your client will need to accept before you can start work. To send an agreement to a client you'll need to start a conversation and the client respond.";
    if (agreement.isRequested) return 'The client has requested an agreement.';
    const isPending = ['initiated', 'offer_amended'].includes(agreement.status ?? '');
    return `You currently have ${isPending ? 'a pending' : 'an'} agreement with this client.`;
  });

  constructor() {
    super();
    // Otherwise a scroll still waiting could run after the view is gone.
    inject(DestroyRef).onDestroy(() => clearTimeout(this.scrollTimeout));
    // `takeUntilDestroyed` without an argument needs an injection context, so these subscriptions
    // belong in the constructor. They last until the page is destroyed, so the job may also reload
    // while another page lies on top.
    this.jobsService.changes.all$.pipe(takeUntilDestroyed()).subscribe(() => void this.record.load());
    this.savedJobsService.changes.all$.pipe(takeUntilDestroyed()).subscribe(({ jobId, isSaved }) => {
      // The stream can tell of other jobs too, so only a change to the job shown here goes
      // further.
      if (jobId !== this.job()?.id) return;
      // Patches the saved state without a new request. Fresh objects are made rather than the old
      // ones changed, and absent `workerFields` stay absent.
      this.record.update(job => ({ ...job, workerFields: job.workerFields && { ...job.workerFields, isSaved } }));
    });
    // A failure is told to the worker but does not stop the page from loading the job.
    void this.accountService.account().catch(failure => this.overlays.tellFailure(failure));
  }

  ionViewWillEnter(): void {
    void this.open();
  }

  protected contact(): void {
    if (!this.hasConversation()) return this.setResponseState(true);
    const channelUrl = this.job()?.workerFields?.conversation?.sendbirdChannelDetail?.channelUrl;
    void this.navController.navigateForward(`conversation/${channelUrl}`);
  }

  /** The form has closed. */
  protected async refreshJob(isSent: boolean): Promise<void> {
    // The form is closed whether or not anything was sent; without an application, nothing more
    // happens.
    this.setResponseState(false);
    if (!isSent) return;
    // Read before the first `await`, so that a later change to the record cannot alter which job
    // the remaining steps are about.
    const { id, workerFields } = this.job()!;
    // A job applied for leaves the saved ones. If that fails, the worker is told, but the steps
    // after it still run, since the application itself has gone through.
    if (workerFields?.isSaved)
      await this.savedJobsService.unsaveJob(id).catch(failure => this.overlays.tellFailure(failure));
    // Only a worker who came from the saved jobs is taken back there; others are offered more
    // jobs.
    if (!this.isFromSavedJobsPage) return this.suggestNext(id);
    if (!this.ownPage.isOnTop()) return;
    await this.utilityService.successToast(applicationSent);
    await this.navController.navigateForward(savedJobsPath);
  }

  protected toggleSaveJob(): Promise<void> {
    return this.saving.run(async () => {
      // The saved state is read when the action runs. A confirmation is asked only of those who
      // came from the saved jobs, as for them unsaving also leaves this page.
      if (!this.job()?.workerFields?.isSaved) return this.save();
      return this.isFromSavedJobsPage ? this.showUnsaveConfirmation() : this.unsave();
    });
  }

  protected async reportJob(): Promise<void> {
    await this.reportJobService.report(this.job()!.id);
  }

  protected processAgreement(): Promise<void> {
    return this.agreeing.run(async () => {
      const job = this.job()!;
      try {
        // Comes before the tracking, so an attempt that may not go ahead is not counted as an
        // offer.
        if (!(await this.jobAgreementService.canCreate(job))) return;
        this.analyticsService.page('sp_agreeement_offered', {}, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
        const isSent = this.agreement()
          ? await this.jobAgreementService.viewOrEditAgreement(job)
          : await this.jobAgreementService.createAgreement(job);
        // Loads the job again so that `agreement` and its text reflect what was sent. A closed but
        // unsent form leaves the record alone.
        if (isSent) await this.record.load();
      } catch (failure) {
        await this.overlays.tellFailure(failure, 'Error retrieving client information, please retry later.');
      }
    });
  }

  protected addABN(): void {
    void this.utilityService.openExternalLink(`${environment.webAppUrl}/post-approval-abn`);
  }

  private async suggestNext(id: string): Promise<void> {
    try {
      // The data and the dialog's code, which is imported only when needed, are both fetched
      // before the page is checked, so the check holds at the moment the dialog is queued.
      const modalData = await this.jobsService.getReplyJobModalField(id);
      const { ApplyMoreJobsModalComponent: component } = await import('./apply/apply-more-jobs-modal.component');
      if (!this.ownPage.isOnTop()) return;
      const componentProps = { modalData };
      this.modalDialogService.addDialogToQueue({ component, cssClass: 'fullpage-modal', componentProps });
    } catch {
      // The application has already been sent, so a failure to prepare the dialog must not look
      // like a failed application. The toast confirms it instead.
      if (this.ownPage.isOnTop()) await this.utilityService.successToast(applicationSent, true);
    }
  }

  protected readonly open = async (): Promise<void> => {
    // Not awaited, so the worker's own profile sections do not hold up the job.
    void this.worker.load();
    await this.record.load();
    const job = this.record.value();
    // Reads `record` directly. A job that is missing or unapproved is not tracked as viewed.
    if (!job || job.approved === false) return;
    // They may have applied elsewhere meanwhile.
    if (job.workerFields?.userHasSentMessage) this.setResponseState(false);
    const segment = AnalyticsServicesNameEnum.SEGMENT_SERVICE;
    this.analyticsService.page('posted_job', { posted_job_uuid: job.uuid }, segment);
    this.analyticsService.track(EventTrackingEnum.JOB_VIEWED, { job_id: this.route.params['id'] }, segment);
  };

  /** A job may be withdrawn for a check at any time, as after a report. */
  private async getJobDetails(): Promise<PostedJob | null> {
    const job = await this.jobsService.getPostedJobDetailsById(this.jobId);
    // This runs at every load, also those started by a change elsewhere. Only the page on top may
    // navigate, so a reload in the background does not pull the worker away. The job is returned
    // even then, and `job` hides it.
    if (job?.approved === false && this.ownPage.isOnTop())
      void this.navController.navigateForward(`/jobs/view/${this.jobId}/sorry`);
    return job;
  }

  private setResponseState(isOpen: boolean): void {
    this.responding.set(isOpen);
    // Drops a scroll still waiting, so that closing the form soon after opening it does not move
    // the page. The 50 ms give the form time to be rendered, as `response` finds it only then.
    clearTimeout(this.scrollTimeout);
    if (isOpen) this.scrollTimeout = setTimeout(() => void this.scrollToForm(), 50);
  }

  private async scrollToForm(): Promise<void> {
    const top = this.response()?.element.offsetTop;
    // A form 500 pixels down scrolls the page to 476, which leaves the gap above it. Without a
    // form there is no scroll.
    if (top !== undefined) await this.content().scrollToPoint(0, top - spaceAbove, scrollMs);
  }

  private async save(): Promise<void> {
    await this.changeSaved(true, async () => {
      await this.utilityService.successToast('Added to saved jobs', true);
      this.trackClick(JobsAnalyticsTargets.jobSaved);
    });
  }

  private async unsave(): Promise<void> {
    await this.changeSaved(false, async () => {
      await this.utilityService.successToast('Removed from saved jobs');
      this.trackClick(JobsAnalyticsTargets.jobUnsaved);
    });
  }

  /**
   * Shared by `save` and `unsave`. `then` runs only after a real change, and outside the `try`, so
   * that an error in it is not reported as a failed save. `isSaved` in the record is not set here
   * but by the constructor's subscription.
   */
  private async changeSaved(isSaved: boolean, then: () => Promise<void>): Promise<void> {
    const { id } = this.job()!;
    try {
      const hasChanged = await (isSaved ? this.savedJobsService.saveJob(id) : this.savedJobsService.unsaveJob(id));
      if (!hasChanged) return;
    } catch (failure) {
      return this.overlays.tellFailure(failure);
    }
    await then();
  }

  private async showUnsaveConfirmation(): Promise<void> {
    const message = 'This job will be removed from your saved jobs.';
    if (!(await this.overlays.ask({ header: 'Unsave?', message, no: 'CANCEL', yes: 'UNSAVE' }))) return;
    await this.unsave();
    // `unsave` reports its own failures and does not throw them, so the state is checked again: if
    // the job is still saved, the worker stays here. This relies on the record having been patched
    // by then.
    if (!this.job()?.workerFields?.isSaved) await this.navController.navigateForward(savedJobsPath);
  }

  private trackClick(object_target: string): void {
    this.analyticsService.clicked({ object_type: 'Button', object_target });
  }
}
