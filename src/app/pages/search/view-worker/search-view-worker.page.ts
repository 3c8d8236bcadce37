import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { describeFailure, GraphQlErrorCode, graphQlErrorsOf, hasGraphQlErrorCode, isRequestEnded } from '@core/api';
import { injectContact } from '@domains/workers/contact-worker';
import { FeatureFlagKey } from '@core/flags/feature-flag-key';
import { FeatureFlagFacade } from '@core/flags/feature-flag.facade';
import { injectJobMatches } from '@domains/jobs/job-matches';
import { type JobShare, JobsService, type PostedJob } from '@domains/jobs/jobs.service';
import { drawnByNow } from '@core/lists/part-by-part';
import { ShownRecord } from '@core/lists/shown-record';
import { BasePage } from '@core/overlays/base-page';
import { LoaderService } from '@core/overlays/loader.service';
import { notice } from '@core/overlays/plain-alerts';
import { UtilityService } from '@core/overlays/utility.service';
import { injectOwnPage } from '@core/routes/own-page';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { BackendStaticDataService } from '../filters/backend-static-data.service';
import { ShortlistService } from '@domains/shortlist/shortlist.service';
import { ProfileSearchService } from '@domains/workers/profile-search.service';
import { environment } from '@env';
import { IonChip } from '@ionic/angular/ion-chip';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { DateTextPipe } from '@shared/date-text/date-text.pipe';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';
import { StarRatingComponent } from '@shared/star-rating/star-rating.component';
import { prepareProfile, type ShownProfile } from './shown-profile';
import { WorkerActionsComponent } from './worker-actions.component';
import { WorkerBackgroundComponent } from './worker-background.component';
import { WorkerOfferComponent } from './worker-offer.component';
import { WorkerReviewsComponent } from './worker-reviews.component';

const referencesFlag = FeatureFlagKey.SP_FIRST_JOBS_REFERENCES_IN_PROFILE;

/** Who comes from a search without saying how. */
const usualMechanism = 'individual_message';

/** The whole profile of one support worker. */
@Component({
  selector: 'app-search-view-worker',
  imports: [
    BannerComponent,
    ButtonComponent,
    DateTextPipe,
    HeadingComponent,
    IonChip,
    IonContent,
    IonFooter,
    IonIcon,
    IonToolbar,
    NotLoadedComponent,
    PageHeaderComponent,
    StarRatingComponent,
    UserAvatarGqlComponent,
    WorkerActionsComponent,
    WorkerBackgroundComponent,
    WorkerOfferComponent,
    WorkerReviewsComponent,
  ],
  templateUrl: './search-view-worker.page.html',
  styleUrl: './search-view-worker.page.scss',
})
export class SearchViewWorkerPage extends BasePage {
  private readonly auth = inject(AuthService);
  private readonly navController = inject(NavController);
  private readonly jobsService = inject(JobsService);
  private readonly utilityService = inject(UtilityService);
  private readonly analyticsService = inject(AnalyticsService);
  private readonly profileSearchService = inject(ProfileSearchService);
  private readonly backendStaticDataService = inject(BackendStaticDataService);
  protected readonly loaderService = inject(LoaderService);

  private readonly route = inject(ActivatedRoute);
  /** The worker's id or permalink. */
  private readonly userId = this.route.snapshot.paramMap.get('user_id')!;
  private readonly jobId = this.route.snapshot.paramMap.get('job_id');
  private readonly searchToken = this.route.snapshot.queryParamMap.get('search_token') ?? undefined;
  protected readonly shareJobId = this.route.snapshot.paramMap.get('shareJobId');
  protected readonly expressionOfInterestUuid = this.route.snapshot.queryParamMap.get('eoiuuid');
  protected readonly mechanism = signal(this.route.snapshot.queryParamMap.get('mechanism') ?? undefined);
  private readonly featureFlags = toSignal(inject(FeatureFlagFacade).isFeatureEnabled$([referencesFlag]));

  private readonly openChat = injectContact();
  private readonly findMatches = injectJobMatches();
  private readonly ownPage = injectOwnPage();

  protected readonly record = new ShownRecord(() => this.getProfile());
  protected readonly profileObject = this.record.value;
  /** What lies out of sight is drawn a turn later, so that an old phone answers in between. */
  private readonly drawnParts = drawnByNow(() => (this.profileObject() ? 2 : 1));
  protected readonly isWhole = computed(() => this.drawnParts() > 1);
  protected readonly consumerFee = signal<number | undefined>(undefined);
  protected readonly job = signal<PostedJob | null>(null);
  /** With whom the client has shared the job; null until that is known. */
  protected readonly matches = signal<JobShare[] | null>(null);
  protected readonly showContactButton = signal(false);
  protected readonly shortenedBioDetails = signal(false);

  protected readonly isViewingOwnProfile = computed(
    () => this.profileObject()?.user.id === String(this.auth.getUser()?.custom.id),
  );
  protected readonly jobSharedWithUser = computed(
    () => !!this.matches()?.some(({ id }) => id === this.profileObject()?.user.id),
  );
  protected readonly isBlocked = computed(() => {
    const { userHasBlocked, userIsBlocked } = this.profileObject()?.user ?? {};
    return !!userHasBlocked || !!userIsBlocked;
  });
  protected readonly hasReferences = computed(() => !!this.featureFlags()?.[referencesFlag]);

  constructor() {
    super();
    inject(ShortlistService)
      .changes.all$.pipe(takeUntilDestroyed())
      .subscribe(({ id, isShortlisted }) => {
        this.record.update(profile =>
          profile.id === id && profile.clientFields
            ? { ...profile, clientFields: { ...profile.clientFields, shortlisted: isShortlisted } }
            : profile,
        );
      });
  }

  ionViewDidEnter(): void {
    this.showContactButton.set(this.auth.userIs('consumer'));
    void this.open();
  }

  ionViewWillLeave(): void {
    this.record.drop();
  }

  protected readonly open = async (): Promise<void> => {
    void this.getConsumerFee();
    if (this.jobId) void this.getJobDetails(this.jobId);
    await this.record.load();
    if (this.shareJobId && this.profileObject()) await this.getJobMatches(this.shareJobId);
  };

  protected async contact(): Promise<void> {
    const { id } = this.profileObject()!.user;
    await this.openChat(id, { shareJobId: this.shareJobId, jobId: this.jobId });
  }

  protected editProfile(): void {
    void this.utilityService.openExternalLink(`${environment.webAppUrl}/profile-building`);
  }

  private async getProfile(): Promise<ShownProfile> {
    try {
      const profile = await this.profileSearchService.getCarerProfile(this.userId, this.mechanism(), this.searchToken);
      this.analyticsService.track('SP Viewed', { sp_uuid: profile.user.uuid });
      if (this.searchToken && !this.mechanism()) this.mechanism.set(usualMechanism);
      return prepareProfile(profile);
    } catch (failure) {
      // Where the back end said nothing, the connection is unavailable, not the worker.
      const isTold = failure instanceof Error || graphQlErrorsOf(failure).length > 0;
      if (isTold && !isRequestEnded(failure) && this.ownPage.isOnTop()) this.leave(failure);
      throw failure;
    }
  }

  private leave(failure: unknown): void {
    if (!hasGraphQlErrorCode(failure, GraphQlErrorCode.ACTOR_SUSPENDED)) {
      void this.overlays.alert(
        notice('Worker unavailable', 'This worker is currently unavailable. Please try again later.'),
      );
    }
    void this.navController.navigateRoot('/');
  }

  private async getJobMatches(shareJobId: string): Promise<void> {
    const matches = await this.findMatches(shareJobId);
    if (matches) this.matches.set(matches);
  }

  private async getJobDetails(jobId: string): Promise<void> {
    try {
      this.job.set(await this.jobsService.getPostedJobDetailsById(jobId));
    } catch (failure) {
      console.error('The Last Minute job could not be read:', describeFailure(failure));
    }
  }

  private async getConsumerFee(): Promise<void> {
    try {
      this.consumerFee.set(await this.backendStaticDataService.getBackendStaticData('consumerFee'));
    } catch (failure) {
      console.error('The fee of clients could not be read:', describeFailure(failure));
    }
  }
}
