import { Component, inject, signal, untracked, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { describeFailure } from '@core/api';
import { now, toUtcText } from '@core/dates';
import { ExpressionOfInterestInteractionService } from '@domains/applications/expression-of-interest-interaction.service';
import { ExpressionOfInterestService } from '@domains/applications/expression-of-interest.service';
import { JobApplicationAnalyticsTargets } from '@domains/applications/job-application-analytics-targets';
import { FeatureFlagFacade } from '@core/flags/feature-flag.facade';
import { FeatureFlagKey } from '@core/flags/feature-flag-key';
import { jobViewPath } from '@domains/jobs/job-view-path';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';
import { connectionPage } from '@core/lists/paged-list';
import { ScreenList } from '@core/lists/screen-list';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { ShortlistService } from '@domains/shortlist/shortlist.service';
import { SingleFlight } from '@core/util/single-flight';
import { ProfileSearchService } from '@domains/workers/profile-search.service';
import { VIEW_PROFILE_CLICK_TARGETS } from '@domains/workers/view-profile-click-targets';
import { ExpressionOfInterestExpiredNotificationCardComponent } from '@components/applications/expression-of-interest-expired-notification-card.component';
import { ListPageComponent } from '@shared/list-page/list-page.component';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { DateTextPipe } from '@shared/date-text/date-text.pipe';
import { InputComponent } from '@shared/input/input.component';
import { ActivePublicJobsListQueryService } from './active-public-jobs-list-query.service';
import {
  ExpressionOfInterestNotificationCardComponent,
  ExpressionOfInterestWorkerDecisionEnum,
} from './cards/expression-of-interest-notification-card.component';
import { TimeToRespondComponent } from './cards/time-to-respond.component';
import { WorkerProfileTileComponent } from './cards/worker-profile-tile.component';
import {
  jobTitleOf,
  type RequestedWorker,
  type WorkerRequest,
  WorkerRequestsQueryService,
} from './worker-requests-query.service';

interface JobOption {
  uuid: string;
  id: string;
  name: string | null;
}

const allJobs: JobOption = { uuid: 'all-jobs', id: 'all-jobs', name: 'All jobs' };

const shortlistTexts = {
  add: {
    done: 'added to shortlist',
    failed: 'An error occurred while adding to shortlist.  Please try again in a few minutes.',
  },
  remove: {
    done: 'removed from shortlist',
    failed: 'An error occurred while removing from shortlist.  Please try again in a few minutes.',
  },
};

/** The workers who have applied for a client's jobs, and what the client answers them. */
@Component({
  selector: 'app-workers-application',
  imports: [
    ButtonComponent,
    CleanSlateComponent,
    DateTextPipe,
    ExpressionOfInterestExpiredNotificationCardComponent,
    ExpressionOfInterestNotificationCardComponent,
    InputComponent,
    IonSelect,
    IonSelectOption,
    ListPageComponent,
    TimeToRespondComponent,
    WorkerProfileTileComponent,
  ],
  templateUrl: './workers-application.component.html',
  styleUrl: './workers-application.component.scss',
})
export class WorkersApplicationComponent {
  private readonly workerRequestsQueryService = inject(WorkerRequestsQueryService);
  private readonly activePublicJobsListQueryService = inject(ActivePublicJobsListQueryService);
  private readonly shortlistService = inject(ShortlistService);
  private readonly profileSearchService = inject(ProfileSearchService);
  private readonly featureFlags = inject(FeatureFlagFacade);
  private readonly overlays = inject(OverlaysService);
  private readonly navController = inject(NavController);
  private readonly analytics = inject(AnalyticsService);
  private readonly shortlisting = new SingleFlight();
  private readonly page = viewChild.required(ListPageComponent);
  /** Whose applications the list shows, also after another job's failed to load. */
  private listedOption = allJobs;

  protected readonly interaction = inject(ExpressionOfInterestInteractionService);
  protected readonly outcomes = ExpressionOfInterestWorkerDecisionEnum;
  protected readonly jobFilteringFeatureEnabled = signal(false);
  protected readonly activeJobs = signal([allJobs]);
  protected readonly selectedOption = signal(allJobs);
  protected readonly requests = new ScreenList<WorkerRequest>(after => this.getPage(after), {
    idOf: ({ uuid }) => uuid,
  });

  protected readonly jobTitleOf = jobTitleOf;

  constructor() {
    const page = 'Jobs applications Ive received for Clients on mobile';
    this.analytics.page(page, {}, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
    void this.requests.open().then(() => this.initializeFeatureFlags());
    inject(ExpressionOfInterestService)
      .changes.all$.pipe(takeUntilDestroyed())
      .subscribe(({ uuid, state }) => this.requests.patch(uuid, { state, updatedAt: toUtcText(now()) }));
    // Whoever is shortlisted here or on another screen is so on all of their cards.
    this.shortlistService.changes.all$
      .pipe(takeUntilDestroyed())
      .subscribe(({ id, isShortlisted }) => this.showShortlisted(id, isShortlisted));
  }

  /** Workers go on applying while the client reads a profile or talks. */
  ionViewDidEnter(): void {
    void this.page().enter();
  }

  protected workerOf({ requester }: WorkerRequest): RequestedWorker {
    return requester?.profile ?? {};
  }

  protected pictureOf({ user }: RequestedWorker): string | null | undefined {
    return user?.avatar?.medium || user?.avatar?.big;
  }

  protected async onFilterChange(uuid: string): Promise<void> {
    const chosen = this.activeJobs().find(job => job.uuid === uuid) ?? allJobs;
    this.selectedOption.set(chosen);
    const isLoaded = await this.requests.open();
    if (isLoaded) {
      const object_target = JobApplicationAnalyticsTargets.filterByJobApplicationsReceivedOnMobile;
      this.analytics.clicked({ object_type: 'Dropdown', object_target });
    }
    if (this.selectedOption() !== chosen) return; // a newer choice counts
    if (isLoaded) this.listedOption = chosen;
    else this.selectedOption.set(this.listedOption);
  }

  protected async dismiss(uuid: string): Promise<void> {
    if (await this.interaction.removeRequestFromList(uuid, this.requests)) this.analyticsClickedDismissed();
  }

  protected async removeRequestFromList(uuid: string): Promise<void> {
    await this.interaction.removeRequestFromList(uuid, this.requests);
    this.analyticsClickedDismissed();
  }

  protected updateShortlistState(isWanted: boolean, { id, user }: RequestedWorker): Promise<void> {
    return this.shortlisting.run(async () => {
      const shortlistProfileId = id!;
      const texts = isWanted ? shortlistTexts.add : shortlistTexts.remove;
      try {
        const answer = isWanted
          ? await this.shortlistService.createShortlist({ shortlistProfileId, mechanism: null })
          : await this.shortlistService.deleteShortlist({ shortlistProfileId });
        if (answer?.profile?.clientFields?.shortlisted !== isWanted) {
          await this.overlays.alert(notice('Error', texts.failed));
          return;
        }
        await this.overlays.alert(notice(`${user?.displayName} ${texts.done}`));
      } catch (failure) {
        await this.overlays.tellFailure(failure);
      }
    });
  }

  protected viewProfile(userId: string | undefined, eoiuuid: string): void {
    const object_target = VIEW_PROFILE_CLICK_TARGETS.viewProfileTappedFromWorkersWhoHaveAppliedOnMobile;
    this.analytics.clicked({ object_type: 'Button', object_target });
    void this.navController.navigateForward(['/search/view', userId], { queryParams: { eoiuuid } });
  }

  protected viewJobDetails(job: WorkerRequest['job']): void {
    if (job) void this.navController.navigateForward(jobViewPath(job));
  }

  protected viewRecommendedWorkers(): void {
    const queryParams = { tab: 'recommended-workers' };
    void this.navController.navigateForward(['/jobs/view', this.selectedOption().id, 'consumer'], { queryParams });
  }

  protected postAJob(): void {
    void this.navController.navigateForward('/tabs/jobs/consumer');
  }

  protected searchForWorkers(): void {
    void this.navController.navigateForward('/search/triage');
  }

  private async getPage(after: string | null) {
    const { uuid } = untracked(this.selectedOption);
    const jobUuid = uuid === allJobs.uuid ? null : uuid;
    return connectionPage(await this.workerRequestsQueryService.getWorkerRequests(true, 20, after ?? '', jobUuid));
  }

  private async initializeFeatureFlags(): Promise<void> {
    const key = FeatureFlagKey.CF1_MANAGE_WORKERS_JOB_FILTERING_MOBLIE;
    const { [key]: isEnabled } = await this.featureFlags.isFeatureEnabled([key]);
    this.jobFilteringFeatureEnabled.set(!!isEnabled);
    if (isEnabled) await this.getActivePublicJobsList();
  }

  /** Without it, the filter offers all jobs together. */
  private async getActivePublicJobsList(): Promise<void> {
    try {
      const jobs = await this.activePublicJobsListQueryService.getActivePublicJobsList();
      const open = jobs.filter(({ status }) => status?.clientStatusDescription === 'Open');
      this.activeJobs.set([allJobs, ...open.map(({ uuid, id, title }) => ({ uuid, id, name: title }))]);
    } catch (failure) {
      console.error('The jobs to filter by could not be loaded', describeFailure(failure));
    }
  }

  private showShortlisted(profileId: string, shortlisted: boolean): void {
    for (const request of this.requests.list()) {
      const { requester } = request;
      const profile = this.workerOf(request);
      if (!requester || profile.id !== profileId) continue;
      const changed = { ...profile, clientFields: { shortlisted } } as typeof requester.profile;
      this.requests.patch(request.uuid, { requester: { ...requester, profile: changed } });
    }
  }

  private analyticsClickedDismissed(): void {
    const object_target =
      JobApplicationAnalyticsTargets.publicJobApplicationDismissedJobApplicationsIveReceivedOnMobile;
    this.analytics.clicked({ object_type: 'Button', object_target });
  }
}
