import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { describeFailure, GraphQlErrorCode, hasGraphQlErrorCode, isRequestEnded } from '@core/api';
import { injectContact } from '@domains/workers/contact-worker';
import { FeatureFlagKey } from '@core/flags/feature-flag-key';
import { FeatureFlagFacade } from '@core/flags/feature-flag.facade';
import { injectJobMatches } from '@domains/jobs/job-matches';
import { type JobShare, JobsService, type PostedJob } from '@domains/jobs/jobs.service';
import { drawnByNow } from '@core/lists/part-by-part';
import { BasePage } from '@core/overlays/base-page';
import { LoaderService } from '@core/overlays/loader.service';
import { notice } from '@core/overlays/plain-alerts';
import { UtilityService } from '@core/overlays/utility.service';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { Latest } from '@core/util/latest';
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
import { PageHeaderComponent } from '@shared/page-header/page-header.component';
import { StarRatingComponent } from '@shared/star-rating/star-rating.component';
import { prepareProfile, type ShownProfile } from './shown-profile';
import { WorkerActionsComponent } from './worker-actions.component';
import { WorkerBackgroundComponent } from './worker-background.component';
import { WorkerOfferComponent } from './worker-offer.component';
import { WorkerReviewsComponent } from './worker-reviews.component';

const referencesFlag = FeatureFlagKey.SP_FIRST_JOBS_REFERENCES_IN_PROFILE;

/** Without an answer, a query has no errors to tell. */
const isUnanswered = (failure: unknown) => Array.isArray(failure) && !failure.length;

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
  private readonly latestProfile = new Latest();
  private readonly latestFee = new Latest();

  protected readonly profileObject = signal<ShownProfile | undefined>(undefined);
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
        this.profileObject.update(profile =>
          profile?.id === id && profile.clientFields
            ? { ...profile, clientFields: { ...profile.clientFields, shortlisted: isShortlisted } }
            : profile,
        );
      });
  }

  ionViewDidEnter(): void {
    this.showContactButton.set(this.auth.userIs('consumer'));
    void this.setProfile();
    void this.getConsumerFee();
    if (this.jobId) void this.getJobDetails(this.jobId);
  }

  /** What arrives from now on would speak about a page that nobody sees. */
  ionViewWillLeave(): void {
    this.latestProfile.drop();
    this.latestFee.drop();
  }

  protected async contact(): Promise<void> {
    const { id } = this.profileObject()!.user;
    await this.openChat(id, { shareJobId: this.shareJobId, jobId: this.jobId });
  }

  protected editProfile(): void {
    void this.utilityService.openExternalLink(`${environment.webAppUrl}/profile-building`);
  }

  private async setProfile(): Promise<void> {
    try {
      const profile = await this.latestProfile.ask(() =>
        this.profileSearchService.getCarerProfile(this.userId, this.mechanism(), this.searchToken),
      );
      if (!profile) return;
      this.profileObject.set(prepareProfile(profile));
      this.analyticsService.track('SP Viewed', { sp_uuid: profile.user.uuid });
      if (this.searchToken && !this.mechanism()) this.mechanism.set(usualMechanism);
      if (this.shareJobId) await this.getJobMatches(this.shareJobId);
    } catch (failure) {
      this.leave(failure);
    }
  }

  private leave(failure: unknown): void {
    if (isRequestEnded(failure)) return;
    // Who comes back keeps what is there: the connection is unavailable then, not the worker.
    if (this.profileObject() && isUnanswered(failure)) return void this.overlays.tellFailure(failure);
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
      const fee = await this.latestFee.ask(() => this.backendStaticDataService.getBackendStaticData('consumerFee'));
      if (fee !== undefined) this.consumerFee.set(fee);
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  }
}
