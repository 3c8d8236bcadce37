/*
 * Shows the person's chats, with notices and a client's pending jobs above them, and leads on to
 * new messages, groups and archived chats. A ChannelList holds the chats: a connected user fills
 * it, and unread counts, joining, leaving and coming back renew it. What stands above is asked for
 * on each entry. Two flags guard the layout: isTopKnown holds the first display back until those
 * answers or a time limit, and isInUse then keeps late answers from moving the rows. Computed
 * signals derive loading, failure, the empty state and the list's end from all this.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { AccountService } from '@core/account/account.service';
import { AgreementsService } from '@domains/agreements/agreements.service';
import { ChatDialogsService } from '@domains/chat/chat-dialogs.service';
import { ChatService } from '@domains/chat/chat.service';
import { InboxService } from '@domains/chat/inbox.service';
import { listenToChannels } from '@domains/chat/listen-to-channels';
import { NewGroupService } from '@domains/chat/new-group.service';
import { describeFailure } from '@core/api';
import { brandImage } from '@core/config/app-config';
import { Phone } from '@core/device/phone';
import { type ClientPostedJobs, JobsService } from '@domains/jobs/jobs.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';
import { UtilityService } from '@core/overlays/utility.service';
import { injectOwnPage } from '@core/routes/own-page';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { SearchWorkersAnalyticsEvents } from '@core/services/analytics/search-workers-analytics-events';
import { AuthService } from '@core/session';
import { SoftBanService } from '@core/soft-ban/soft-ban.service';
import { briefly } from '@core/util/briefly';
import { Latest } from '@core/util/latest';
import { pause } from '@core/util/pause';
import { environment } from '@env';
import type { RefresherCustomEvent } from '@ionic/angular';
import { IonBadge } from '@ionic/angular/ion-badge';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { EmailCallContactComponent } from '@shared/contact-tile/email-call-contact.component';
import { InfiniteScrollMigratedComponent } from '@shared/infinite-scroll/infinite-scroll-migrated.component';
import { filter, firstValueFrom, pairwise } from 'rxjs';
import { accountVerification } from './account-verification';
import { ChannelList } from './channel-list';
import { ChatListComponent } from './chat-list/chat-list.component';

/** How long the chats wait for what stands above them. */
const patienceMs = 3000;

/**
 * Taken from the query's own result, so it follows whatever fields getClientPostedJobs returns.
 */
type LastMinuteJob = ClientPostedJobs['nodes'][number];

/**
 * getCleanSlate fills either both action fields or, for somebody who can only wait,
 * conversationExist. A text without its handler, or the reverse, doesn't occur.
 */
interface CleanSlate {
  heading: string;
  msg: string;
  actionText?: string;
  actionClick?: () => void;
  /** The person only has to wait, and can ask somebody. */
  conversationExist?: boolean;
}

/** The person's chats, and what leads to new ones. */
@Component({
  selector: 'app-inbox',
  imports: [
    BannerComponent,
    ButtonComponent,
    ChatListComponent,
    CleanSlateComponent,
    EmailCallContactComponent,
    InfiniteScrollMigratedComponent,
    IonBadge,
    IonButtons,
    IonContent,
    IonHeader,
    IonItem,
    IonLabel,
    IonList,
    IonProgressBar,
    IonRefresher,
    IonRefresherContent,
    IonTitle,
    IonToolbar,
    NgTemplateOutlet,
  ],
  templateUrl: './inbox.page.html',
  styleUrl: './inbox.page.scss',
})
export class InboxPage {
  private readonly chatService = inject(ChatService);
  private readonly inboxService = inject(InboxService);
  private readonly newGroupService = inject(NewGroupService);
  private readonly agreementsService = inject(AgreementsService);
  private readonly accountService = inject(AccountService);
  private readonly jobsService = inject(JobsService);
  private readonly analytics = inject(AnalyticsService);
  private readonly overlays = inject(OverlaysService);
  private readonly dialogs = inject(ChatDialogsService);
  private readonly utilityService = inject(UtilityService);
  private readonly navController = inject(NavController);
  private readonly phone = inject(Phone);
  private readonly auth = inject(AuthService);
  private readonly ownPage = injectOwnPage();

  /**
   * Read once when the page is made. It decides whether jobs and group chats are asked for at all,
   * so a worker's job list stays empty.
   */
  protected readonly isConsumer = this.auth.userIs('consumer');
  protected readonly clockPicture = brandImage('clock-alert.svg');
  protected readonly groupPicture = brandImage('default-group-avatar.svg');

  protected readonly isSoftBanActive = toSignal(inject(SoftBanService).isSoftBanActive$);
  protected readonly conversationExist = toSignal(this.chatService.getConversationExists(), { initialValue: null });
  protected readonly sendbirdConnectedUser = toSignal(this.chatService.getSendBirdUser(), { initialValue: null });

  protected readonly chats = new ChannelList(() => this.chatService.getChannelQuery());
  protected readonly channels = this.chats.channels;
  protected readonly jobs = signal<LastMinuteJob[]>([]);
  /**
   * Requests for jobs can overlap, as entering the page and a change elsewhere both start one.
   * They all go through this one object, which can leave a request without an answer.
   */
  private readonly newestJobs = new Latest();
  /** As they are now: one more or less would push the chats away from under somebody's finger. */
  private latestJobs: LastMinuteJob[] = [];
  /**
   * False from the start of an entry until the top has been waited for, then true until the next
   * entry, even while another page is shown. While it is true, nothing may appear or vanish above
   * the chats if that would move them, except that the notification banner may go.
   */
  private isInUse = false;
  protected readonly areJobsLoading = signal(false);
  protected readonly canShowAllowNotification = signal(false);
  protected readonly isGroupChatEligible = signal(false);
  protected readonly isGroupChatNewGuidanceAvailable = signal(false);
  /** What stands above the chats appears together with them, or it would push them away from somebody's finger. */
  protected readonly isTopKnown = signal(false);
  /** Who the person is decides what an empty inbox says. */
  private readonly isAccountKnown = signal(false);

  /**
   * Whichever reason holds is enough. With the state 'failed' and five chats listed this is true,
   * so hasFailed stays false and the chats remain; with none listed it can become false, and
   * hasFailed takes over.
   */
  protected readonly isLoading = computed(
    () =>
      this.channels.loading() ||
      !this.isAccountKnown() ||
      !this.isTopKnown() ||
      this.chatService.state() === 'opening' ||
      // A lost connection is being made anew. The chats stay meanwhile.
      (this.chatService.state() === 'failed' && !!this.channels.list().length),
  );
  /** The chats can't be reached, which is no reason to call the inbox empty. */
  protected readonly hasFailed = computed(
    () => !this.isLoading() && (this.chats.isMissing() || this.chatService.state() === 'failed'),
  );
  /**
   * An empty inbox is claimed only when nothing is left that could still fill the page: no chats,
   * no loading, no failure, and no jobs either shown or on their way. Leaving out areJobsLoading
   * would let the empty state flash up before a client's jobs arrive.
   */
  protected readonly showCleanSlate = computed(
    () =>
      !this.channels.list().length &&
      !this.isLoading() &&
      !this.hasFailed() &&
      !this.areJobsLoading() &&
      !this.jobs().length,
  );
  /**
   * The end is marked only after a load has taken place, since a list that was never asked for
   * could otherwise pass for a complete one. The empty state and a failure each speak for
   * themselves and rule it out.
   */
  protected readonly showListEnd = computed(
    () =>
      !this.showCleanSlate() &&
      !this.hasFailed() &&
      this.channels.hasBeenLoadedAtLeastOnce() &&
      !this.channels.nextPageAvailable(),
  );
  /**
   * The strict comparison makes a user who isn't there yet count as not approved.
   */
  private readonly isApproved = computed(() => this.accountService.user?.approved === true);
  protected readonly cleanSlate = computed(() => this.getCleanSlate());

  /**
   * What is set up here lasts as long as the page object, across visits; whatever has to happen on
   * each visit belongs in ionViewWillEnter. The takeUntilDestroyed calls carry no argument and
   * therefore need this injection context.
   */
  constructor() {
    // Until this resolves isLoading stays true, so a worker isn't shown the text for the wrong
    // approval state.
    void this.accountService.accountDataReady().then(() => this.isAccountKnown.set(true));
    this.watchForSendbirdConnection();
    // Pairs with null on either side are dropped. Of the counts null, 3, 4 the pair [null, 3] does
    // nothing, while [3, 4] renews the front of the list, provided a user is connected.
    this.chatService
      .getUnreadCount()
      .pipe(
        // The first count after connecting belongs to the list that loads then anyway.
        pairwise(),
        filter(counts => !counts.includes(null) && !!this.sendbirdConnectedUser()),
        takeUntilDestroyed(),
      )
      .subscribe(() => void this.chats.renewFront());
    // Only the person's own joining or leaving changes which chats belong here; the same event
    // about another member is ignored.
    const renewForMe = (_: unknown, { userId }: { userId: string }) => {
      if (userId === this.sendbirdConnectedUser()?.userId) void this.chats.renew();
    };
    listenToChannels('InboxTabChannelHandler', { onUserJoined: renewForMe, onUserLeft: renewForMe });
    // The permission may have been changed in the settings meanwhile. During use this check can
    // only take the banner away; to bring it up it has to wait for the next entry.
    this.phone.resume$.pipe(takeUntilDestroyed()).subscribe(() => void this.checkNotificationPermission());
    // A job that was posted elsewhere stands here before the person comes back.
    this.jobsService.changes.all$.pipe(takeUntilDestroyed()).subscribe(() => {
      if (this.isConsumer) this.loadLastMinuteJobs().catch(failure => console.error(describeFailure(failure)));
    });
  }

  /**
   * Ionic can keep a page alive while another lies over it, so this runs on each visit and not
   * just once. The order matters: isInUse is lowered before anything is asked for, so that answers
   * may change the layout, and raised only after the wait.
   */
  async ionViewWillEnter(): Promise<void> {
    this.isInUse = false;
    // Shows what the last visit held back. If two jobs were shown and a third came during use, all
    // three appear now, before the new request is answered.
    this.jobs.set(this.latestJobs);
    // The first load is left to watchForSendbirdConnection, as there may be no connected user yet;
    // here only a list that was loaded before is brought up to date.
    if (this.channels.hasBeenLoadedAtLeastOnce()) void this.chats.renew();
    this.analytics.page('inbox', {}, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
    const top = Promise.all([
      this.checkNotificationPermission(),
      ...(this.isConsumer ? [this.getOpenLastMinuteJobs(), this.checkGroupChats()] : []),
    ]);
    // The first visit waits for the top, but at most 3000 ms. The requests aren't cancelled by
    // that: jobs that arrive after 4 seconds, with chats already listed, are kept in latestJobs
    // and shown on the next entry. Later visits wait through briefly instead, as the page has been
    // shown before.
    await (this.isTopKnown() ? briefly(top) : Promise.race([top, pause(patienceMs)]));
    this.isTopKnown.set(true);
    this.isInUse = true;
  }

  /**
   * Without a connected user there is nothing to load here: tryAgain is called, and the chats
   * follow through watchForSendbirdConnection as soon as a user is there. The gesture is completed
   * in that case too, or its spinner would stay. It is optional, so the method also works without
   * a pull.
   */
  protected async refresh(pull?: RefresherCustomEvent): Promise<void> {
    this.chatService.tryAgain();
    if (this.sendbirdConnectedUser()) await this.chats.load();
    await pull?.target.complete();
  }

  protected getChannels(): Promise<void> {
    return this.chats.loadNextPage();
  }

  /**
   * The address is a separate element, so the router treats it as a single path segment and
   * encodes it, even if it contains a slash.
   */
  protected viewConversation(url: string): void {
    void this.navController.navigateForward(['/conversation', url]);
  }

  protected viewLastMinuteJob(id: string): void {
    void this.navController.navigateForward(['/flex/jobs/open/consumer', id]);
  }

  protected searchWorkers(): void {
    void this.navController.navigateForward('/search/triage');
  }

  protected searchJobs(): void {
    const object_target = SearchWorkersAnalyticsEvents.searchWorkersTappedFromInboxOnMobile;
    this.analytics.clicked({ object_type: 'Button', object_target });
    void this.navController.navigateForward('/tabs/jobs');
  }

  /**
   * Groups are offered to clients only. The archived chats are listed for everybody, but pressing
   * the entry without approval explains the verification instead of opening them.
   */
  protected async openOptions(): Promise<void> {
    const createGroup = {
      text: 'Create group',
      icon: 'zv-people-line',
      handler: () => void this.newGroupService.openNewGroupModal(),
    };
    const archived = {
      text: 'View archived chats',
      icon: 'zv-archive-line',
      handler: () => void (this.isApproved() ? this.viewArchivedChats() : this.showAccountVerificationAlert()),
    };
    await this.overlays.actionSheet({
      header: 'Menu',
      buttons: [...(this.isConsumer ? [createGroup] : []), archived, { text: 'Cancel', role: 'cancel' }],
    });
  }

  /**
   * Approval is checked before anything is requested. The role then picks the list, 'myWorkers'
   * for a client and 'myClients' for a worker, and the same name is the key under which the answer
   * holds it.
   */
  protected async openNewMessageModal(): Promise<void> {
    if (!this.isApproved()) return this.showAccountVerificationAlert();
    const name = this.isConsumer ? 'myWorkers' : 'myClients';
    try {
      const find = () => this.agreementsService.getActiveAgreementList(name);
      const list = await this.overlays.busy('Loading...', find);
      // An agreement without a channel has no conversation that could be opened, so it isn't
      // offered.
      const agreements = list[name].nodes.filter(({ conversation }) => conversation?.sendbirdChannelDetail);
      // With nobody to write to, an empty choice would lead nowhere; the person goes straight to
      // the search that fits the role.
      if (!agreements.length) return this.isConsumer ? this.searchWorkers() : this.searchJobs();
      await this.dialogs.offerPeople(agreements, this.isConsumer ? list.user?.profile?.typeOfCare : undefined);
    } catch (failure) {
      await this.overlays.tellFailure(failure, 'Unable to retrieve agreement information');
    }
  }

  /**
   * While the guidance is new, the first press explains groups instead of opening the form. It
   * also lowers the flag, so the second press opens the form.
   */
  protected async createNewGroup(): Promise<void> {
    if (!this.isGroupChatNewGuidanceAvailable()) return this.newGroupService.openNewGroupModal();
    // Nobody waits for the answer: the flag is lowered on the next line whatever the back end
    // says.
    this.inboxService.groupChatReadInfoRead().subscribe();
    this.isGroupChatNewGuidanceAvailable.set(false);
    await this.dialogs.explainGroups();
  }

  protected async openAllowNotificationInfoModal(): Promise<void> {
    await this.dialogs.explainNotifications();
  }

  /**
   * The banner goes at once, before the request. If that fails the person is told, but the banner
   * stays away until a later entry asks the back end again.
   */
  protected async dismissAllowNotificationBanner(): Promise<void> {
    this.canShowAllowNotification.set(false);
    try {
      const { uuid: deviceUuid } = await this.phone.getDevice();
      // Two values are enough, because the banner is switched on only after the isNative check in
      // checkNotificationPermission.
      const platform = this.phone.os === 'ios' ? 'iOS' : 'Android';
      await this.inboxService.dismissAllowNotificationBanner({ deviceUuid, platform });
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  }

  protected async protectYourPrivacyModal(): Promise<void> {
    await this.dialogs.showCodeOfConduct('protectYourPrivacy');
  }

  /**
   * A connected user brings the chats in; a null user empties the list, so that no chats stay
   * behind without somebody they belong to. It has to be called from the constructor, because
   * takeUntilDestroyed takes its context from there.
   */
  private watchForSendbirdConnection(): void {
    this.chatService
      .getSendBirdUser()
      .pipe(takeUntilDestroyed())
      .subscribe(user => {
        if (user) void this.chats.renew();
        else this.channels.reset();
      });
  }

  /**
   * Only the first value is taken, which lets the promise end and the entry go on. Eligibility
   * that comes during use is dropped, and the next entry asks again; the guidance flag is set at
   * any time, as createNewGroup needs the current one.
   */
  private async checkGroupChats(): Promise<void> {
    const { isEligible, canShowGroupChatInfo } = await firstValueFrom(this.inboxService.groupChatAdoption);
    if (!this.isInUse) this.isGroupChatEligible.set(isEligible);
    this.isGroupChatNewGuidanceAvailable.set(canShowGroupChatInfo);
  }

  /**
   * The failure is dealt with here and not passed on, so it can't end the wait for the other
   * requests in ionViewWillEnter. The loading flag falls in either case, or the empty state could
   * never show.
   */
  private async getOpenLastMinuteJobs(): Promise<void> {
    this.areJobsLoading.set(true);
    try {
      await this.loadLastMinuteJobs();
    } catch (failure) {
      await this.tell(failure);
    } finally {
      this.areJobsLoading.set(false);
    }
  }

  private async loadLastMinuteJobs(): Promise<void> {
    const ask = () => this.jobsService.getClientPostedJobs(['flex_pending'], { first: 20 });
    const answer = await this.newestJobs.ask(ask);
    // Without an answer both lists stay as they are.
    if (!answer) return;
    this.latestJobs = answer.nodes;
    // Matters only when chats are listed and the number of jobs differs. With two jobs shown above
    // some chats, three new ones wait during use, while two others replace them at once because
    // the height of the list keeps its row count.
    const movesChats = this.channels.list().length && this.latestJobs.length !== this.jobs().length;
    if (!this.isInUse || !movesChats) this.jobs.set(this.latestJobs);
  }

  private async checkNotificationPermission(): Promise<void> {
    if (!this.phone.isNative) return;
    // Has three outcomes: true, false, and undefined when the question itself failed. True removes
    // the banner even during use, only a definite false goes on to the back end, and undefined
    // leaves everything as it was.
    const isAllowed = await this.phone.push.hasPermission().catch(() => undefined);
    if (isAllowed) this.canShowAllowNotification.set(false);
    if (isAllowed !== false) return;
    try {
      const { uuid } = await this.phone.getDevice();
      const isWanted = await this.inboxService.getEnableNotificationBanner(uuid);
      // Permission is missing, but the back end decides by device whether the banner is still
      // wanted, since it may have been dismissed. An answer that comes during use is dropped.
      if (!this.isInUse) this.canShowAllowNotification.set(isWanted);
    } catch (failure) {
      await this.tell(failure);
    }
  }

  /** Nobody has asked for what stands above the chats: it is told of before they are there, and never over another page. */
  private async tell(failure: unknown): Promise<void> {
    console.error('The inbox could not be filled:', describeFailure(failure));
    if (!this.isTopKnown() && this.ownPage.isOnTop()) await this.overlays.tellFailure(failure);
  }

  /**
   * The list is renewed after the dialog, as what was done there may have changed which chats
   * belong in it.
   */
  private async viewArchivedChats(): Promise<void> {
    await this.dialogs.showArchivedChats();
    await this.chats.renew();
  }

  private async showAccountVerificationAlert(): Promise<void> {
    const { heading, msg } = accountVerification(this.conversationExist());
    await this.overlays.alert(notice(heading, msg));
  }

  /**
   * The role comes first, so approval plays no part for a client. An approved worker is sent to
   * the jobs, and one who isn't approved gets the verification text.
   */
  private getCleanSlate(): CleanSlate {
    if (this.isConsumer) {
      return {
        heading: 'No messages yet',
        msg: 'You can message workers, schedule a meet and greet, and accept agreements here. To get started search for workers in your area and message them about the support you need.',
        actionText: 'Search workers',
        actionClick: () => this.searchWorkers(),
      };
    }
    if (this.isApproved()) {
      return {
        heading: 'No messages yet',
        msg: 'You can message clients, schedule a meet and greet, and create agreements here. To get started, search for jobs in your area and message them about the support you provide.',
        actionText: 'Search jobs',
        actionClick: () => this.searchJobs(),
      };
    }
    const slate = accountVerification(this.conversationExist());
    // With an existing conversation the person only waits and gets no button. False, or null while
    // it isn't known, falls through to the onboarding link.
    if (this.conversationExist()) return { ...slate, conversationExist: true };
    return {
      ...slate,
      actionText: 'Complete now',
      actionClick: () => void this.utilityService.openExternalLink(`${environment.webAppUrl}/onboarding`),
    };
  }
}
