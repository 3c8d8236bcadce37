import { Component, computed, DestroyRef, inject, linkedSignal, signal, type Type, viewChild } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { environment } from '@env';
import { ManagePublicHolidayBannerComponent } from '@components/scheduling/manage-public-holiday-banner.component';
import { AccountService } from '@core/account/account.service';
import { AssessmentService } from '@domains/assessments/assessment.service';
import { ConsumerAccountService } from '@domains/client-account/consumer-account.service';
import { AppConfig, brandImage } from '@core/config/app-config';
import { describeFailure } from '@core/api';
import { FeatureFlagKey } from '@core/flags/feature-flag-key';
import { selectResolvedFeatureFlags } from '@core/flags/feature-flag.resolver';
import { SavedJobsService } from '@domains/saved-jobs/saved-jobs.service';
import { OnboardingService } from '@domains/onboarding/onboarding.service';
import { type DialogOptions, ModalDialogService } from '@core/overlays/modal-dialog.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import type { InputsOf } from '@core/overlays/own-modal';
import { actionFailed } from '@core/overlays/texts';
import { UtilityService } from '@core/overlays/utility.service';
import { ShownRecord } from '@core/lists/shown-record';
import { injectOwnPage } from '@core/routes/own-page';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { SearchWorkersAnalyticsEvents } from '@core/services/analytics/search-workers-analytics-events';
import { AuthService } from '@core/session';
import { SoftBanService } from '@core/soft-ban/soft-ban.service';
import { StorageService } from '@core/storage/storage.service';
import { EducateSupportWorkerService } from '@domains/training/educate-support-worker.service';
import { briefly } from '@core/util/briefly';
import { isDeepEqual } from '@core/util/equality';
import { SingleFlight } from '@core/util/single-flight';
import { IonCard } from '@ionic/angular/ion-card';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { FeatureTileComponent } from '@shared/feature-tile/feature-tile.component';
import { ViewFormattedEditorTextComponent } from '@shared/formatted-editor-text/view-formatted-editor-text.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { OpenLinkButtonDirective } from '@shared/open-link/open-link-button.directive';
import { firstValueFrom, merge } from 'rxjs';
import { AccountAvatarComponent } from './account-avatar/account-avatar.component';
import { ChecklistComponent } from './checklist/checklist.component';
import { type Dashboard, DashboardService } from './dashboard/dashboard.service';
import { type NewsItem, pendingTrainings, withInAppLinks } from './in-app-links';
import { educateWorkerModalClosedAt, isReminderDue } from './prompts/training-reminder';
import { DashboardSchedularTileComponent } from './schedule-tile/dashboard-schedular-tile.component';
import { VideoPlayerComponent } from './video-player/video-player.component';
import { WorkerInvitationComponent } from './worker-invitation/worker-invitation.component';

const { links, support } = AppConfig;
const loadFailed = 'Unable to retrieve dashboard information';
const video = 'worker welcome video';

/** What has once stood there stays. */
const once = (source: () => boolean) =>
  linkedSignal<boolean, boolean>({ source, computation: (isReady, previous) => isReady || !!previous?.value });

/** Where everybody lands: what is due, what is new, and who comes today. */
@Component({
  selector: 'app-home',
  imports: [
    AccountAvatarComponent,
    BannerComponent,
    ButtonComponent,
    ChecklistComponent,
    DashboardSchedularTileComponent,
    FeatureTileComponent,
    HeadingComponent,
    IonCard,
    IonContent,
    IonHeader,
    IonIcon,
    IonProgressBar,
    IonToolbar,
    ManagePublicHolidayBannerComponent,
    OpenLinkButtonDirective,
    VideoPlayerComponent,
    ViewFormattedEditorTextComponent,
    WorkerInvitationComponent,
  ],
  templateUrl: './home.page.html',
  styleUrl: './home.page.scss',
})
export class HomePage {
  private readonly accountService = inject(AccountService);
  private readonly analytics = inject(AnalyticsService);
  private readonly assessmentService = inject(AssessmentService);
  private readonly auth = inject(AuthService);
  private readonly consumerAccountService = inject(ConsumerAccountService);
  private readonly dashboardService = inject(DashboardService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly educateSupportWorkerService = inject(EducateSupportWorkerService);
  private readonly modalDialogService = inject(ModalDialogService);
  private readonly navController = inject(NavController);
  private readonly overlays = inject(OverlaysService);
  private readonly onboardingService = inject(OnboardingService);
  private readonly savedJobsService = inject(SavedJobsService);
  private readonly storage = inject(StorageService);
  private readonly utility = inject(UtilityService);
  private readonly ownPage = injectOwnPage();

  private readonly holidayBanner = viewChild(ManagePublicHolidayBannerComponent);
  private readonly calendar = viewChild(DashboardSchedularTileComponent);
  private readonly welcomeVideo = viewChild(VideoPlayerComponent);
  private readonly featureFlags = toSignal(selectResolvedFeatureFlags(inject(ActivatedRoute).data));

  protected readonly isCarer = this.auth.userIs('carer');
  private readonly eoiUrl = this.isCarer ? '/tabs/manage-clients' : '/tabs/manage-workers';
  protected readonly video = environment.welcomeVideo;
  protected readonly support = support;
  protected readonly termsOfUse = { ctaType: 'external', ctaLink: `${links.website}/terms-of-use/#anti-avoidance` };
  protected readonly trustAndSafety = { ctaType: 'external', ctaLink: `mailto:${support.trustAndSafetyEmail}` };
  protected readonly supportPhone = { ctaType: 'external', ctaLink: `tel:${support.phoneInternational}` };

  private readonly shown = new ShownRecord(() => this.readDashboard(), { words: loadFailed });
  protected readonly dashboard = this.shown.value;
  protected readonly isApprovedUser = signal(false);
  protected readonly firstName = signal(this.accountService.user?.firstName ?? '');
  protected readonly hasSavedJobs = signal(false);
  protected readonly scheduleErrorMessage = signal(false);
  protected readonly isRestricted = toSignal(inject(SoftBanService).isSoftBanActive$);
  protected readonly isChecklistVisible = computed(() => !!this.dashboard()?.dashboardChecklist?.visible);
  /** Another one only when a step was done or changed: until then it stays as the person left it. */
  protected readonly checklist = computed(() => this.dashboard()?.dashboardChecklist?.data, { equal: isDeepEqual });
  private readonly isManagePublicHolidayFeatureEnabled = computed(
    () => !!this.featureFlags()?.[FeatureFlagKey.NETWORKERS_MANAGE_UPCOMING_HOLIDAY_SUPPORT],
  );
  protected readonly illustration = computed(() => {
    if (this.isCarer) return undefined;
    if (this.isChecklistVisible()) return brandImage('checklist-hero-image.svg');
    const isHeroShown = this.dashboard()?.heroImage?.visible && !this.isRestricted();
    return isHeroShown ? brandImage('cropped-hero-image.svg') : undefined;
  });
  /** Of several things to do, the first has the one orange button. */
  protected readonly mainCard = computed(() => {
    const dashboard = this.dashboard();
    if (dashboard?.bookACall?.visible) return 'call';
    return !this.isRestricted() && dashboard?.callToActions?.visible ? 'actions' : 'profile';
  });

  /** The first dashboard is here, or won't come. */
  protected readonly isSettled = once(() => !!this.dashboard() || this.shown.hasFailed());
  protected readonly hasHolidayBanner = computed(() => {
    if (!this.isManagePublicHolidayFeatureEnabled() || !this.isApprovedUser()) return false;
    if (this.isRestricted() || this.isChecklistVisible()) return false;
    return !!this.dashboard()?.heroImage || !this.isSettled();
  });
  private readonly areSavedJobsKnown = signal(!this.isCarer);
  /** What stands below a part that is still loading waits for it, so that nothing moves under a finger. */
  protected readonly isTopReady = once(() => this.isSettled() && (this.holidayBanner()?.isSettled() ?? true));
  protected readonly isRestReady = once(
    () => this.isTopReady() && this.areSavedJobsKnown() && (this.calendar()?.isSettled() ?? true),
  );

  private readonly bookingCall = new SingleFlight();
  private readonly openingSection = new SingleFlight();
  private hasBeenEntered = false;
  private markingPromptSeen?: Promise<boolean>;

  async ionViewWillEnter(): Promise<void> {
    const { approved, firstName } = this.accountService.user ?? {};
    // The token is as old as the sign-in: who has been approved since stands in the record alone.
    this.isApprovedUser.set(!!(this.auth.getUser()?.custom.approved || approved));
    if (this.isCarer) this.firstName.set(firstName ?? ''); // clients are greeted by the back end
    this.calendar()?.catchUp();
    void this.loadDashboard();
    if (this.auth.userIs('consumer')) void this.PromptPostANewJobModal();
    if (!this.hasBeenEntered) this.followChanges();
    this.hasBeenEntered = true;
    if (!this.isCarer) return;
    await briefly(this.checkIfSavedJobs());
    this.areSavedJobsKnown.set(true);
  }

  ionViewWillLeave(): void {
    this.welcomeVideo()?.pause();
  }

  async loadDashboard(): Promise<void> {
    const before = this.dashboard();
    const load = this.shown.load();
    const isCover = this.isCarer && !(await this.overlays.isModalOpen()) && this.ownPage.isOnTop();
    // Who has something to see is not locked out by a read that hangs.
    if (isCover) await this.overlays.busy('Loading...', () => (this.isSettled() ? briefly(load) : load));
    await load;
    if (this.dashboard() !== before) await this.showEducateSupportWorkerModal();
  }

  /** Workers with trainings to do are reminded, once a day at most when they close the reminder. */
  async showEducateSupportWorkerModal(): Promise<void> {
    const educateSupportWorkerActions = pendingTrainings(this.dashboard()?.dashboardTiles?.expiredDocuments?.data);
    if (!educateSupportWorkerActions.length) return;
    if (!isReminderDue(await this.storage.get<string>(educateWorkerModalClosedAt))) return;
    const { EducateSupportWorkerModalComponent } = await import('./prompts/educate-support-worker-modal.component');
    this.queue('due trainings', EducateSupportWorkerModalComponent, { educateSupportWorkerActions });
  }

  async PromptPostANewJobModal(): Promise<void> {
    await this.markingPromptSeen;
    if (await firstValueFrom(this.accountService.getViewedPostNewJobPromptStatus())) return;
    const { PromptPostANewJobModalComponent } = await import('./prompts/prompt-post-a-new-job-modal.component');
    this.queue('post a job', PromptPostANewJobModalComponent).subscribe(() => {
      this.markingPromptSeen = firstValueFrom(this.accountService.updateViewedPostNewJobPromptStatus());
    });
  }

  protected viewSection(title: string, items?: NewsItem[] | null): Promise<void> {
    return this.openingSection.run(async () => {
      const { NewsUpdatesPage } = await import('./news-updates/news-updates.page');
      const componentProps = { page: title, items: withInAppLinks(items) };
      await this.overlays.modal({ component: NewsUpdatesPage, cssClass: 'fullpage-modal', componentProps });
    });
  }

  protected scheduleCall(): Promise<void> {
    return this.bookingCall.run(async () => {
      try {
        const details = await this.overlays.busy('Loading...', () =>
          this.consumerAccountService.getConsumerDetails('scheduleCall'),
        );
        this.scheduleErrorMessage.set(!details?.calendlyLink);
        if (details?.calendlyLink) await this.utility.openExternalLink(details.calendlyLink);
      } catch (failure) {
        await this.overlays.tellFailure(failure, actionFailed);
      }
    });
  }

  async checkIfSavedJobs(): Promise<void> {
    try {
      const jobs = await this.savedJobsService.getPaginatedSavedJobs(1);
      this.hasSavedJobs.set(!!jobs?.nodes.length);
    } catch (failure) {
      console.error('The saved jobs could not be read:', describeFailure(failure));
      if (!this.areSavedJobsKnown() && this.ownPage.isOnTop()) void this.overlays.tellFailure(failure);
    }
  }

  protected navigateToSavedJobsPage(): void {
    void this.navController.navigateForward('/jobs/saved-jobs');
  }

  protected manageAvailability(): void {
    void this.navController.navigateForward('/availability');
  }

  protected openShop(): void {
    void this.utility.openExternalLink(links.shop);
  }

  protected openAgreements(): void {
    void this.navController.navigateForward(this.eoiUrl, { queryParams: { tab: 'agreements' } });
    if (this.isCarer) return;
    this.analytics.clicked({ object_type: 'Button', object_target: 'Agreements widget tapped on mobile' });
  }

  protected searchAnalyticsEvent(ctaLink?: string | null): void {
    if (ctaLink !== 'searchWorkers') return;
    const object_target = SearchWorkersAnalyticsEvents.searchAndMessageWorkersTappedOnMobile;
    this.analytics.clicked({ object_type: 'Link', object_target });
  }

  /** An answered invitation is done with. */
  protected updateInvites(uuid: string): void {
    this.shown.update(dashboard => {
      const { dashboardTiles } = dashboard;
      const invitations = dashboardTiles?.invitations;
      if (!invitations) return dashboard;
      const data = invitations.data?.filter(invitation => invitation.uuid !== uuid) ?? [];
      return { ...dashboard, dashboardTiles: { ...dashboardTiles, invitations: { ...invitations, data } } };
    });
  }

  protected handlePlay(): void {
    this.reportVideo({ started_video: true });
  }

  protected handlePause(percentage_watched: number): void {
    this.reportVideo({ percentage_watched });
  }

  protected handleEnded(): void {
    this.reportVideo({ complete_video: true });
  }

  private followChanges(): void {
    merge(
      this.assessmentService.changes.all$,
      this.onboardingService.onRefreshData(),
      this.educateSupportWorkerService.onRefreshDashboardData(),
    )
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => void this.loadDashboard());
    if (this.auth.userIs('consumer')) this.reloadHeroImageOnNameChange();
  }

  /** The back end greets clients by their names. */
  private reloadHeroImageOnNameChange(): void {
    this.accountService.user$.pipe(takeUntilDestroyed(this.destroyRef)).subscribe(async user => {
      if (!user || user.firstName === this.firstName()) return;
      if (!this.dashboard()) return this.loadDashboard();
      try {
        const heroImage = (await this.dashboardService.getConsumerDashboardHeroImageDetails()) ?? null;
        this.shown.update(dashboard => ({ ...dashboard, heroImage }));
        this.firstName.set(user.firstName ?? '');
      } catch (failure) {
        console.error('The greeting could not be read:', describeFailure(failure));
      }
    });
  }

  private async readDashboard(): Promise<Dashboard | null> {
    const type = this.auth.getUserType();
    if (type === 'carer') return this.dashboardService.getCarerDashboard();
    if (type === 'consumer') return this.dashboardService.getConsumerDashboard();
    console.error('Invalid user');
    return null;
  }

  /** One of its kind, and only over Home: who has gone on is asked at their next return. */
  private queue<Dialog>(kind: string, component: Type<Dialog>, componentProps?: InputsOf<Dialog>) {
    const options: DialogOptions<Dialog> = { component, cssClass: 'fullpage-modal', componentProps };
    return this.modalDialogService.addDialogToQueue(options, kind, this.ownPage.isOnTop);
  }

  private reportVideo(properties: object): void {
    this.analytics.track('User Video Interacted', { ...properties, video }, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
  }
}
