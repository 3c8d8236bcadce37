import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { AgreementDialogsService } from '@domains/agreements/agreement-dialogs.service';
import { type EditableAgreement, isNew } from '@domains/agreements/agreement-record';
import { AgreementsService, type AgreementSupportTerms } from '@domains/agreements/agreements.service';
import { describeFailure } from '@core/api';
import { ConsumersService } from '@domains/clients/consumers.service';
import { personFacts } from '@domains/clients/person-facts';
import { AppConfig } from '@core/config/app-config';
import { FeatureFlagKey } from '@core/flags/feature-flag-key';
import { selectResolvedFeatureFlags } from '@core/flags/feature-flag.resolver';
import { LoaderService } from '@core/overlays/loader.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice, question } from '@core/overlays/plain-alerts';
import { AgreementAnalyticsEvents } from '@core/services/analytics/agreement-analytics-events';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { TabsService } from '@domains/unread/tabs.service';
import { briefly } from '@core/util/briefly';
import { isDeepEqual } from '@core/util/equality';
import { Latest } from '@core/util/latest';
import { SingleFlight } from '@core/util/single-flight';
import { VIEW_PROFILE_CLICK_TARGETS } from '@domains/workers/view-profile-click-targets';
import { ClientFlexJobListItemComponent } from '@components/jobs/client-flex-job-list-item.component';
import { ClientRegularJobListItemComponent } from '@components/jobs/client-regular-job-list-item.component';
import { PrivateJobListItemComponent } from '@components/jobs/private-job-list-item.component';
import { WorkerFlexJobListItemComponent } from '@components/jobs/worker-flex-job-list-item.component';
import { WorkerRegularJobListItemComponent } from '@components/jobs/worker-regular-job-list-item.component';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';
import { ViewOtherUserProfileDirective } from '@shared/profile-links/view-other-user-profile.directive';
import { AgreementStatusChipComponent } from '@shared/status-chips/agreement-status-chip.component';
import { TerminationService } from '../ending/termination.service';
import { OtherPartyComponent } from '../other-party.component';
import { AgreedTermsComponent } from './agreed-terms.component';
import { clientProfile, ConsumerAgreementActionButtonsComponent } from './consumer-agreement-action-buttons.component';
import { isAnsweredAsRead, isSameOffer } from './shown-agreement';

const helpArticles = [
  { title: 'Tax and super', path: 'tax-super-insurances' },
  { title: 'Zelvo fees', path: 'how-much-does-corvanna-cost' },
  { title: 'Roruvez Iro', path: 'express-pay' },
];

/** One agreement, for both sides, with what each can do about it. */
@Component({
  selector: 'app-agreements-view',
  imports: [
    AgreedTermsComponent,
    AgreementStatusChipComponent,
    BannerComponent,
    ButtonComponent,
    CleanSlateComponent,
    ClientFlexJobListItemComponent,
    ClientRegularJobListItemComponent,
    ConsumerAgreementActionButtonsComponent,
    HeadingComponent,
    IonContent,
    IonFooter,
    IonToolbar,
    NotLoadedComponent,
    OtherPartyComponent,
    PageHeaderComponent,
    PrivateJobListItemComponent,
    ViewOtherUserProfileDirective,
    WorkerFlexJobListItemComponent,
    WorkerRegularJobListItemComponent,
  ],
  templateUrl: './agreements-view.page.html',
  styleUrl: './agreements-view.page.scss',
})
export class AgreementsViewPage {
  private readonly overlays = inject(OverlaysService);
  private readonly route = inject(ActivatedRoute);
  private readonly navController = inject(NavController);
  private readonly agreementsService = inject(AgreementsService);
  private readonly dialogs = inject(AgreementDialogsService);
  private readonly consumersService = inject(ConsumersService);
  private readonly terminationService = inject(TerminationService);
  private readonly analytics = inject(AnalyticsService);
  protected readonly loader = inject(LoaderService);
  protected readonly isClient = inject(AuthService).userIs('consumer');
  private readonly loads = new Latest();
  private readonly flight = new SingleFlight();
  private isOnScreen = false;

  protected readonly agreement = signal<EditableAgreement | null>(null);
  protected readonly terms = signal<AgreementSupportTerms | null>(null);
  protected readonly feePercentage = signal<number | undefined>(undefined);
  protected readonly shouldShowBudgetSupportTypeInformation = signal(false);
  /** Known once the back end has looked. */
  protected readonly hasNoSessions = signal(false);
  protected readonly canShowUpdateCalendarSessionsModal = signal<Promise<boolean> | undefined>(undefined);
  private readonly featureFlags = toSignal(selectResolvedFeatureFlags(this.route.data));

  protected readonly isIncludeZelvoFeeInTransportCostFeatureFlagOn = computed(
    () => !!this.featureFlags()?.[FeatureFlagKey.PAYMENTS_INCLUDE_ZELVO_FEE_IN_TRANSPORT_COST],
  );
  protected readonly requested = computed(() => this.agreement()?.status === 'requested');
  protected readonly isAgreementPendingOrRequested = computed(() =>
    this.isIn('requested', 'initiated', 'offer_amended'),
  );
  protected readonly showProposalMessage = computed(() => this.isIn('initiated', 'offer_amended', 'agreement_amended'));
  protected readonly shouldShowNotificationBanner = computed(
    () => this.showProposalMessage() || this.isIn('offer_declined'),
  );
  /** Also a client who has only asked for an agreement: none can be accepted before. */
  protected readonly mustProvideDetails = computed(
    () =>
      (this.shouldShowNotificationBanner() || this.requested()) &&
      !this.agreement()?.availableActions.canAcceptAgreement,
  );
  protected readonly otherProfile = computed(() => {
    const profile = this.agreement()?.otherUser.profile;
    return profile && 'typeOfCare' in profile ? profile : undefined;
  });
  /** Such as "Mia - 34, Female", as far as it is known. */
  protected describe({
    firstName,
    ...person
  }: {
    firstName: string | null;
    age: number | null;
    gender: string | null;
  }) {
    return [firstName, personFacts(person, String).join(', ')].filter(Boolean).join(' - ');
  }

  /** Comes as a code, such as "ImmediateFamily". */
  protected readonly relationship = computed(() =>
    this.otherProfile()?.participantRelationship?.replace(/(?<=[a-z])(?=[A-Z])/g, ' '),
  );
  /** What keeps a client from accepting; nothing when all is verified. */
  protected readonly account = computed(() => {
    const { onboardingStatusPercentage, paymentMethodVerified } = clientProfile(this.agreement()?.currentUser ?? {});
    return { isComplete: onboardingStatusPercentage === 100, isVerified: !!paymentMethodVerified };
  });
  /** An agreement stands only on a job that was let through. */
  protected readonly job = computed(() => {
    const job = this.agreement()?.job;
    return job && { ...job, approved: true, participant: job.participant && { firstName: null, ...job.participant } };
  });
  protected readonly helpArticles = helpArticles.map(({ title, path }) => ({ title, link: helpLink(path) }));
  protected readonly whenPaidLink = helpLink('when-do-i-get-paid');

  protected readonly hasFailed = signal(false);
  protected readonly isWithdrawn = signal(false);
  protected readonly refresh = async () => void (await this.setAgreement());
  protected readonly terminate = (agreement: EditableAgreement) => void this.doTerminate(agreement);

  /** The worker may have changed it since, without this phone having heard of it. */
  protected readonly isAsShown = async (agreement: EditableAgreement): Promise<boolean | undefined> => {
    const terms = this.terms();
    const standing = await this.agreementsService.getEditableAgreement(agreement.id);
    const standingTerms = standing && (await this.agreementsService.getAgreementSupportTermsById(agreement.id));
    const isSame = isSameOffer(agreement, standing) && (!terms || isDeepEqual(terms, standingTerms));
    if (!isSame) await this.load();
    return standing ? isSame : undefined;
  };

  /** The worker may have changed it while the client's answer was on its way. */
  protected readonly isAnsweredAsRead = async (read: EditableAgreement): Promise<boolean> => {
    try {
      const standing = await this.agreementsService.getEditableAgreement(read.id);
      if (!standing || isAnsweredAsRead(read, standing)) return true;
      await this.load();
      return false;
    } catch (failure) {
      console.error('Whether the answer was to what the client has read is unknown:', describeFailure(failure));
      return true;
    }
  };

  constructor() {
    if (this.isClient) this.analytics.page('client_agreement', {}, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
    // The other side has done something, and perhaps with this agreement. One that was withdrawn no longer counts as new,
    // and neither does one that was just read: that must not load again under the eyes of who reads it.
    inject(TabsService)
      .unreadBroadcaster()
      .pipe(takeUntilDestroyed())
      .subscribe(({ agreements }) => {
        if (this.isOnScreen) void (agreements ? this.load() : this.checkStillThere());
      });
  }

  async ionViewDidEnter(): Promise<void> {
    this.isOnScreen = true;
    const agreement = await this.setAgreement();
    if (!agreement || this.isClient || !this.requested()) return;
    const text = `You can update this agreement and send it back to ${agreement.otherUser.displayName} to approve if you have changes.`;
    await this.overlays.alert(notice('Requested Agreement', text));
  }

  ionViewWillLeave(): void {
    this.isOnScreen = false;
  }

  protected viewAgreements(): void {
    void this.navController.navigateBack(`/tabs/manage-${this.isClient ? 'workers' : 'clients'}?tab=agreements`);
  }

  protected async viewConversation(): Promise<void> {
    const url = this.agreement()?.conversation?.sendbirdChannelDetail?.channelUrl;
    await this.navController.navigateForward(`/conversation/${url}`, { queryParams: { focusInput: true } });
    this.analytics.page('inbox', {}, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
  }

  protected analyticsEvent(): void {
    const object_target = VIEW_PROFILE_CLICK_TARGETS.viewProfileTappedFromAgreementsOnMobile;
    this.analytics.clicked({ object_type: 'Button', object_target });
  }

  protected provideAccountDetails(): void {
    void this.navController.navigateForward('client-account');
  }

  protected edit(agreement: EditableAgreement): Promise<void> {
    return this.flight.run(async () => {
      try {
        if (await this.dialogs.offer(() => this.prepareOffer(agreement))) await this.setAgreement();
      } catch (failure) {
        await this.overlays.tellFailure(failure, 'Error retrieving client information, please retry later.');
      }
    });
  }

  protected async doTerminate(agreement: EditableAgreement): Promise<void> {
    if (await this.terminationService.doTerminate(agreement)) await this.setAgreement();
  }

  protected async confirmDelete(agreement: EditableAgreement): Promise<void> {
    await this.overlays.alert(
      question('Agreement will be permanently deleted.', () => void this.deleteAgreement(agreement)),
    );
  }

  private async deleteAgreement(agreement: EditableAgreement): Promise<void> {
    this.isOnScreen = false; // the page is about to go, and needn't say that the agreement has gone
    try {
      await this.overlays.busy('Loading...', () =>
        isNew(agreement.status)
          ? this.agreementsService.declineRequest(agreement)
          : this.agreementsService.deleteOffer(agreement),
      );
      await this.navController.navigateRoot('/tabs/manage-clients?tab=agreements');
    } catch (failure) {
      this.isOnScreen = true;
      await this.overlays.tellFailure(failure, 'Could not perform request, please try again later.');
    }
  }

  /** Begins with what holds now: the client may have answered since, without this phone having heard of it. */
  private async prepareOffer({ id, conversation, otherUser }: EditableAgreement) {
    const { isAllowed } = await this.agreementsService.canCreateAgreement(conversation?.id ?? '');
    if (!isAllowed) return undefined;
    const agreement = await this.agreementsService.getEditableAgreement(id);
    if (!agreement) throw new Error('There is no such agreement any more');
    const isRequested = agreement.status === 'requested';
    return { agreement, jobs: isRequested ? await this.consumersService.openJobs(otherUser.id) : [] };
  }

  private async setAgreement(): Promise<EditableAgreement | null | undefined> {
    const agreement = await this.load();
    if (agreement) {
      const properties = { jobUuid: agreement.job?.uuid, agreementUuid: agreement.uuid };
      this.analytics.track(AgreementAnalyticsEvents.agreementViewed, properties);
    }
    return agreement;
  }

  /** Gives the agreement once it is there, or nothing when it isn't or when a newer load is under way. */
  private async load(): Promise<EditableAgreement | null | undefined> {
    const id = `${Number.parseInt(this.route.snapshot.params['id'], 10)}`;
    this.hasFailed.set(false);
    const canMoveSessions = this.setAgreementHasScheduledEventsContext(id);
    try {
      const answers = await this.loads.ask(() =>
        Promise.all([
          this.agreementsService.getEditableAgreement(id).then(async agreement => {
            if (agreement)
              await briefly(Promise.all([this.learnOfCategories(agreement), this.loadTerms(id), canMoveSessions]));
            return agreement;
          }),
          this.agreementsService.getAgreementFeePercentage(id),
        ]),
      );
      if (!answers) return undefined;
      const [agreement, feePercentage] = answers;
      this.isWithdrawn.set(!agreement);
      if (!agreement) {
        this.agreement.set(null);
        return null;
      }
      this.agreement.set(agreement);
      this.feePercentage.set(feePercentage);
      this.canShowUpdateCalendarSessionsModal.set(canMoveSessions);
      return agreement;
    } catch (failure) {
      this.hasFailed.set(true);
      await this.overlays.tellFailure(failure, 'Could not retrieve agreement');
      return undefined;
    }
  }

  private async learnOfCategories(agreement: EditableAgreement): Promise<void> {
    this.shouldShowBudgetSupportTypeInformation.set(
      await this.agreementsService.checkShouldDisplayBudgetSupportTypeInformation(agreement),
    );
  }

  private async checkStillThere(): Promise<void> {
    const id = this.agreement()?.id;
    try {
      if (id && !(await this.agreementsService.getAgreementSupportTermsById(id))) await this.load();
    } catch (failure) {
      console.error('Whether the agreement is still there is unknown:', describeFailure(failure));
    }
  }

  private async loadTerms(id: string): Promise<void> {
    try {
      this.terms.set(await this.agreementsService.getAgreementSupportTermsById(id));
    } catch (failure) {
      console.error('Failed to read the support terms', describeFailure(failure));
    }
  }

  /** True when sessions are planned that the pending changes would move. */
  private async setAgreementHasScheduledEventsContext(id: string): Promise<boolean> {
    try {
      const { agreementHasScheduledEvents, amendmentHasValidTimes, agreementTimesChanged } =
        await this.agreementsService.agreementHasScheduledEvents(id);
      this.hasNoSessions.set(!agreementHasScheduledEvents);
      return agreementHasScheduledEvents && amendmentHasValidTimes && agreementTimesChanged;
    } catch (failure) {
      console.error('Failed to check agreement has scheduled events', describeFailure(failure));
      this.hasNoSessions.set(true);
      return false;
    }
  }

  private isIn(...statuses: string[]): boolean {
    return statuses.includes(this.agreement()?.status ?? '');
  }
}

function helpLink(article: string): string {
  return `${AppConfig.links.website}/help_centre/${article}/`;
}
