import { Component, computed, inject, linkedSignal, signal, viewChild } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { injectAfterSharing } from '@components/jobs/after-sharing';
import { JobDisplayServicesTileComponent } from '@components/jobs/job-display-services-tile.component';
import { JobParticipantComponent } from '@components/jobs/job-participant.component';
import { JobSessionTimeSlotsComponent } from '@components/jobs/job-session-time-slots.component';
import { JobSharedSuccessfullyComponent } from '@components/jobs/job-shared-successfully.component';
import { JobTotalsComponent } from '@components/jobs/job-totals.component';
import { describeFailure, GraphQlErrorCode, graphQlErrorsOf, hasGraphQlErrorCode, isRequestEnded } from '@core/api';
import { asWritten, dateText } from '@core/dates';
import { FeatureFlagKey } from '@core/flags/feature-flag-key';
import { jobNotPosted, notPosted } from '@domains/jobs/job-notices';
import { groupSessions } from '@domains/jobs/job-sessions';
import { draftedHoursInWords } from '@domains/jobs/job-words';
import { firstNameOf } from '@domains/jobs/job-sharing.service';
import { notice } from '@core/overlays/plain-alerts';
import { injectOwnPage } from '@core/routes/own-page';
import { askedServices, type PostJobObject, setRequestObj } from '@domains/post-jobs/post-job-object';
import { PostJobRequests, type ServiceCategory } from '@domains/post-jobs/post-job-requests.service';
import type { WrittenJob } from '@domains/post-jobs/written-job';
import { AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { SoftBanService } from '@core/soft-ban/soft-ban.service';
import { IonChip } from '@ionic/angular/ion-chip';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { TitleCasePipe } from '@shared/words/title-case.pipe';
import { JobPostFrameComponent } from '../frame/job-post-frame.component';
import { PostJobStepPage } from '../post-job-step.page';
import { JobPosting } from './job-posting.service';

const labels = {
  public: ['Review and post', 'Post the job'],
  publicEdit: ['Review and save', 'Save changes'],
  private: ['Review and share', 'Share the job'],
  privateEdit: ['Review and post', 'Post to workers'],
} as const;

/** Where the back end's names for a refused text lead. */
const refusedFields: Record<string, { step: string; control: string }> = {
  title: { step: 'supportDetails', control: 'title' },
  job_description: { step: 'supportDetails', control: 'jobDescription' },
  consumer_description: { step: 'supportDetails', control: 'consumerDescription' },
  carer_description: { step: 'preferences', control: 'carerDescription' },
  timing_description: { step: 'frequencyDatesAndTimes', control: 'timingDescription' },
};

/** The whole job, as it was written, before it goes out. */
@Component({
  selector: 'app-review-job',
  imports: [
    ButtonComponent,
    HeadingComponent,
    IonChip,
    IonIcon,
    JobDisplayServicesTileComponent,
    JobParticipantComponent,
    JobPostFrameComponent,
    JobSessionTimeSlotsComponent,
    JobSharedSuccessfullyComponent,
    JobTotalsComponent,
    TitleCasePipe,
  ],
  templateUrl: './review-job.component.html',
  styleUrl: './review-job.component.scss',
})
export class ReviewJobComponent extends PostJobStepPage {
  private readonly requests = inject(PostJobRequests);
  private readonly posting = inject(JobPosting);
  private readonly softBanService = inject(SoftBanService);
  private readonly navController = inject(NavController);
  private readonly ownPage = injectOwnPage();
  private readonly featureFlags = inject(ActivatedRoute).snapshot.data['featureFlags'] as Record<string, boolean>;

  private readonly frame = viewChild(JobPostFrameComponent);
  readonly step = 'reviewAndPost';
  protected readonly pageEvent = undefined;
  /** It stays on the screen while the app goes on from here. */
  private readonly written = linkedSignal<WrittenJob, WrittenJob>({
    source: this.postJobsService.current,
    computation: (current, previous) => (current.state === 'none' && previous?.value) || current,
  });
  protected readonly job = computed(() => this.written().job ?? {});
  protected readonly jobType = this.written().jobType;
  protected readonly isEdit = this.written().state === 'posted';
  protected readonly labels = labels[this.isEdit ? (`${this.jobType}Edit` as const) : this.jobType];

  private readonly categories = signal<ServiceCategory[]>([]);
  private readonly previewed = signal<PostJobObject['supportDetails']>(null);
  protected readonly supportDetails = computed(() => this.previewed() ?? this.job().supportDetails ?? []);
  private readonly isPosted = computed(() => this.written().state === 'unshared');
  /** What workers can see by now is changed elsewhere. */
  protected readonly canEdit = computed(() => !this.isEdit && !this.isPosted());

  protected readonly services = computed(() => {
    const { supportActivities } = this.job();
    const chosen = askedServices(this.job());
    return [
      ...this.categories().flatMap(({ id, title }) => (chosen.includes(id) ? [title] : [])),
      ...(supportActivities?.['basic_nurse'] ? ['Nursing services'] : []),
      ...(supportActivities?.['basic_allied'] ? ['Allied health services'] : []),
    ];
  });
  protected readonly gender = computed(() => {
    const gender = this.job().preferredWorker?.gender?.toLowerCase();
    return gender === 'nopref' ? undefined : gender;
  });
  protected readonly hours = computed(() => draftedHoursInWords(this.job()));
  protected readonly start = computed(() => {
    const { supportStart, supportStartDate } = this.job();
    if (supportStart === 'asap') return 'Starting as soon as possible';
    return supportStart === 'specificDate' ? dateText(asWritten(supportStartDate), 'jobStart') : '';
  });
  protected readonly sessions = computed(() => {
    const sessions = setRequestObj(this.job(), this.jobType).jobSessions ?? [];
    return groupSessions(
      sessions.map(({ weekDay, startTime, endTime }) => ({ weekDay, period: { startTime, endTime } })),
    );
  });
  protected readonly workingDays = computed(() => new Intl.ListFormat('en-GB').format(Object.keys(this.sessions())));

  protected readonly afterSharing = injectAfterSharing();

  constructor() {
    super();
    void this.loadCategories();
  }

  override ionViewWillEnter(): void {
    const { draftId } = this.written();
    const about = draftId ? { draftId } : { jobId: this.job().id };
    this.analytics.page('client_jobpost_preview', about, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
    if (!this.isEdit) void this.getSupportDetails();
  }

  protected override async back(): Promise<void> {
    if (this.isPosted()) return this.frame()?.exitAlertbox();
    if (!this.isEdit) return super.back();
    return this.ownPage.leave(this.editAddress());
  }

  protected async edit(step: string): Promise<void> {
    await this.navController.navigateForward(this.postJobsService.addressOf(step));
  }

  protected override async moveOn(): Promise<void> {
    let follow: () => unknown;
    try {
      follow = await this.overlays.busy('Loading...', () => (this.isEdit ? this.postEditedJob() : this.postJob()));
    } catch (failure) {
      if (hasGraphQlErrorCode(failure, GraphQlErrorCode.ACTOR_SUSPENDED)) return this.softBanService.openSoftBanModal();
      return this.isPosted() ? this.offerToShareAgain(failure) : this.handleGraphQLErrors(failure);
    }
    await follow();
  }

  private async postJob(): Promise<() => unknown> {
    const isPrivate = this.jobType === 'private';
    const channelUrl = isPrivate ? await this.posting.findChannel() : '';
    if (!this.job().participant?.id) await this.loadParticipant();
    const job = this.job();
    const isRenamed = !!this.featureFlags?.[FeatureFlagKey.ACTIVATION_RENAMING_GA4_SEGMENT_EVENTS];
    const { conversation, ...written } = this.written();
    const jobId = written.state === 'unshared' ? written.jobId : await this.posting.create(job, isRenamed);
    if (!isPrivate) return () => this.showSuccess(jobId);

    this.postJobsService.keepForSharing(jobId);
    await this.posting.share(jobId, channelUrl, job);
    const firstName = firstNameOf(conversation);
    this.postJobsService.leave();
    return () =>
      this.afterSharing.goOn({ jobId, jobType: 'private', channelUrl, firstName }, () =>
        this.navController.navigateRoot(['/conversation', channelUrl]),
      );
  }

  private async postEditedJob(): Promise<() => unknown> {
    if (this.jobType === 'private') {
      const jobId = await this.posting.convertToPublic(this.job());
      return () => this.showSuccess(jobId);
    }
    const jobId = await this.posting.update(this.job());
    this.postJobsService.leave();
    return async () => {
      const alert = await this.overlays.alert({
        header: 'Success',
        message: 'Your job has been updated.',
        buttons: [{ text: 'OK' }],
      });
      await alert.closed;
      await this.navController.navigateRoot(`/jobs/view/${jobId}`, { replaceUrl: true });
    };
  }

  /** In place of this page: nothing is left to be reviewed for who comes back. */
  private async showSuccess(jobId: string): Promise<void> {
    this.postJobsService.leave();
    await this.navController.navigateRoot('/post-jobs/success', { state: { jobId }, replaceUrl: true });
  }

  /** The job exists: only its message is missing. */
  private async offerToShareAgain(failure: unknown): Promise<void> {
    if (await this.overlays.offerRetry(failure, 'Error sending job, please retry later.')) await this.moveOn();
  }

  /** Leads to the page with the text that was refused last. Each page shows what concerns it. */
  private async handleGraphQLErrors(failure: unknown): Promise<void> {
    if (isRequestEnded(failure)) return;
    if (!hasGraphQlErrorCode(failure, GraphQlErrorCode.VALIDATION_ERROR)) {
      console.error('The job could not be posted:', describeFailure(failure));
      await this.overlays.alert({ ...notice(this.isEdit ? jobNotPosted : notPosted(failure)), mood: 'error' });
      return;
    }
    const refused = Object.entries(graphQlErrorsOf(failure)[0]?.extensions?.validation ?? {});
    this.postJobsService.setRefusedFields(
      refused.map(([field, messages]) => ({
        formControlName: refusedFields[field]?.control ?? '',
        errorMessage: [messages].flat()[0] ?? '',
      })),
    );
    const { step = 'supportDetails' } = refusedFields[refused.at(-1)?.[0] ?? ''] ?? {};
    await this.navController.navigateBack(this.isEdit ? this.editAddress() : this.postJobsService.addressOf(step));
    await this.overlays.alert({ ...notice('Some form fields are invalid.'), mood: 'error' });
  }

  private editAddress(): string {
    return `/post-jobs/edit-job/${this.jobType}/${this.job().id}/edit-details-preferences?mode=edit`;
  }

  /** What the back end makes of the services. */
  private async getSupportDetails(): Promise<void> {
    try {
      if (!this.job().participant?.firstName) await this.loadParticipant();
      const attributes = setRequestObj(this.job(), this.jobType);
      const preview = await this.requests.createUpdateRegularOrPrivateJob({ action: 'new', attributes });
      this.previewed.set(preview?.supportDetails ?? null);
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  }

  /** A draft knows only who it is, older ones not even that. */
  private async loadParticipant(): Promise<void> {
    const participant = await this.requests.getParticipantDetails();
    if (participant) this.postJobsService.updatePostJobsObject({ participant });
  }

  private async loadCategories(): Promise<void> {
    try {
      const lists = await Promise.all([
        this.requests.getServiceCategories('daily_living'),
        this.requests.getServiceCategories('personal_care'),
      ]);
      this.categories.set(lists.flat());
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  }
}
