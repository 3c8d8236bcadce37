import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { AgreementDialogsService } from '@domains/agreements/agreement-dialogs.service';
import { type EditableAgreement, isNew } from '@domains/agreements/agreement-record';
import { AgreementsService } from '@domains/agreements/agreements.service';
import { describeFailure } from '@core/api';
import { ConsumersService } from '@domains/clients/consumers.service';
import { personFacts } from '@domains/clients/person-facts';
import { AppConfig } from '@core/config/app-config';
import { FeatureFlagKey } from '@core/flags/feature-flag-key';
import { selectResolvedFeatureFlags } from '@core/flags/feature-flag.resolver';
import { ShownRecord } from '@core/lists/shown-record';
import { LoaderService } from '@core/overlays/loader.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice, question } from '@core/overlays/plain-alerts';
import { injectOwnPage } from '@core/routes/own-page';
import { AgreementAnalyticsEvents } from '@core/services/analytics/agreement-analytics-events';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { TabsService } from '@domains/unread/tabs.service';
import { briefly } from '@core/util/briefly';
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
import { agreedTo, type AgreementWithTerms } from './shown-agreement';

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
  private readonly ownPage = injectOwnPage();
  private readonly flight = new SingleFlight();

  protected readonly shown = new ShownRecord<AgreementWithTerms>(() => this.read(), {
    agreedTo: shown => (this.isClient ? agreedTo(shown) : undefined),
    changedTitle: 'This agreement has changed',
    words: 'Could not retrieve agreement',
  });
  protected readonly agreement = computed(() => (this.shown.isGone() ? undefined : this.shown.value()?.agreement));
  protected readonly shouldShowBudgetSupportTypeInformation = signal(false);
  /** Known once the back end has looked. */
  protected readonly hasNoSessions = signal(false);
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

  protected readonly terminate = (agreement: EditableAgreement) => void this.doTerminate(agreement);

  constructor() {
    if (this.isClient) this.analytics.page('client_agreement', {}, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
    // The other side has done something, and perhaps with this agreement.
    inject(TabsService)
      .unreadBroadcaster()
      .pipe(takeUntilDestroyed())
      .subscribe(() => {
        if (this.agreement() && this.ownPage.isOnTop()) void this.shown.load();
      });
  }

  async ionViewDidEnter(): Promise<void> {
    await this.setAgreement();
    const agreement = this.agreement();
    if (!agreement || this.isClient || !this.requested() || !this.ownPage.isOnTop()) return;
    const text = `You can update this agreement and send it back to ${agreement.otherUser.displayName} to approve if you have changes.`;
    await this.overlays.alert(notice('Requested Agreement', text));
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
        await this.dialogs.offer(() => this.prepareOffer(agreement));
        await this.setAgreement(); // also for who gave up: changes may have arrived though no answer came
      } catch (failure) {
        await this.overlays.tellFailure(failure, 'Error retrieving client information, please retry later.');
      }
    });
  }

  protected async doTerminate(agreement: EditableAgreement): Promise<void> {
    const hasEnded = (standing?: AgreementWithTerms) => standing?.agreement.status === 'terminated';
    const end = async (send: () => Promise<unknown>) =>
      (await this.shown.answer(send, hasEnded)) && this.ownPage.isOnTop();
    if (await this.terminationService.doTerminate(agreement, end)) await this.setAgreement();
  }

  protected async confirmDelete(agreement: EditableAgreement): Promise<void> {
    await this.overlays.alert(
      question('Agreement will be permanently deleted.', () => void this.deleteAgreement(agreement)),
    );
  }

  private async deleteAgreement(agreement: EditableAgreement): Promise<void> {
    const send = (): Promise<unknown> =>
      isNew(agreement.status)
        ? this.agreementsService.declineRequest(agreement)
        : this.agreementsService.deleteOffer(agreement);
    try {
      const isDeleted = await this.overlays.busy('Loading...', () => this.shown.answer(send, standing => !standing));
      if (!isDeleted || !this.ownPage.isOnTop()) return;
      this.shown.drop(); // the page is about to go, and needn't say that the agreement has gone
      await this.navController.navigateRoot('/tabs/manage-clients?tab=agreements');
    } catch (failure) {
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

  private async setAgreement(): Promise<void> {
    await this.shown.load();
    const agreement = this.agreement();
    if (!agreement) return;
    const properties = { jobUuid: agreement.job?.uuid, agreementUuid: agreement.uuid };
    this.analytics.track(AgreementAnalyticsEvents.agreementViewed, properties);
  }

  private async read(): Promise<AgreementWithTerms | null> {
    const id = `${Number.parseInt(this.route.snapshot.params['id'], 10)}`;
    const [agreement, terms, feePercentage] = await Promise.all([
      this.agreementsService.getEditableAgreement(id),
      this.agreementsService.getAgreementSupportTermsById(id).catch(failure => {
        if (this.agreement()) throw failure; // what stands there stays
        console.error('Failed to read the support terms', describeFailure(failure));
        return null;
      }),
      this.agreementsService.getAgreementFeePercentage(id),
    ]);
    if (!agreement) return null;
    const others = this.learnOthers(agreement);
    if (!this.agreement()) await briefly(others);
    return { agreement, terms, feePercentage };
  }

  /** What stands between the terms, but is none of them: no answer waits for it. */
  private async learnOthers(agreement: EditableAgreement): Promise<void> {
    await Promise.all([
      this.agreementsService
        .checkShouldDisplayBudgetSupportTypeInformation(agreement)
        .then(isShown => this.shouldShowBudgetSupportTypeInformation.set(isShown)),
      this.agreementsService.hasPlannedSessions(agreement.id).then(isPlanned => this.hasNoSessions.set(!isPlanned)),
    ]);
  }

  private isIn(...statuses: string[]): boolean {
    return statuses.includes(this.agreement()?.status ?? '');
  }
}

function helpLink(article: string): string {
  return `${AppConfig.links.website}/help_centre/${article}/`;
}
