/*
 * Holds the signals of one open chat and keeps them in step with the chat service and the back
 * end. Everything turns on `setConversation`: it loads channel and conversation, writes both
 * signals, and lets `follow` start what depends on them, such as the code of conduct, an
 * invitation or the matches of a job. A connected user, a resume of the device, changed agreements
 * or conversations, and certain messages call it again. While another page covers this one, a
 * reload is only noted, and `enter` makes up for it.
 */
import { computed, DestroyRef, inject, linkedSignal, Service, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { ChatDialogsService } from '@domains/chat/chat-dialogs.service';
import { AgreementsService } from '@domains/agreements/agreements.service';
import { describeFailure } from '@core/api';
import type { ChatChannel, ChatMessage } from '@domains/chat/chat-client';
import { ChatService, CustomChannelTypeEnum } from '@domains/chat/chat.service';
import { type AnyConversation, type ConversationRecord, withBlocks } from '@domains/chat/conversation-record';
import { ConversationsService } from '@domains/chat/conversations.service';
import { listenToChannels } from '@domains/chat/listen-to-channels';
import { dataOf } from '@domains/chat/message-data';
import { kindOf, messageKinds } from '@domains/chat/message-kinds';
import { Phone } from '@core/device/phone';
import { JobSharing } from '@domains/jobs/job-sharing.service';
import { FeatureFlagKey } from '@core/flags/feature-flag-key';
import { FeatureFlagFacade } from '@core/flags/feature-flag.facade';
import { type ClientPostedJobs, JobsService, type JobShare, type PostedJob } from '@domains/jobs/jobs.service';
import { type MeetAndGreet, MeetAndGreetService } from '@domains/meet-and-greets/meet-and-greet.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { AuthService } from '@core/session';
import { StorageService } from '@core/storage/storage.service';
import { Latest } from '@core/util/latest';
import { NavController } from '@ionic/angular/nav-controller';
import { merge, Subject } from 'rxjs';
import { betweenTwo, isBlocked, isContactProtected } from './messages/conversation-facts';

const dismissedKey = 'dismissedJobIDs';
const maskingFlag = FeatureFlagKey.BLOCK_PHONE_NUMBER_SHARING_PRE_AGREEMENT;

/** What one conversation page knows of its chat. The page, its banners and its composer share it. */
@Service({ autoProvided: false })
export class ConversationState {
  private readonly route = inject(ActivatedRoute);
  private readonly chatService = inject(ChatService);
  private readonly conversationsService = inject(ConversationsService);
  private readonly meetAndGreetService = inject(MeetAndGreetService);
  private readonly jobsService = inject(JobsService);
  private readonly jobSharing = inject(JobSharing);
  private readonly storage = inject(StorageService);
  private readonly overlays = inject(OverlaysService);
  private readonly dialogs = inject(ChatDialogsService);
  private readonly navController = inject(NavController);
  private readonly newest = new Latest();

  private readonly auth = inject(AuthService);
  readonly isConsumer = this.auth.userIs('consumer');
  /**
   * Null until the chat is connected; `setConversation` does nothing before that.
   */
  readonly sendbirdConnectedUser = toSignal(this.chatService.getSendBirdUser(), { initialValue: null });
  readonly chatState = this.chatService.state;

  readonly channel = signal<ChatChannel | undefined>(undefined);
  readonly conversation = signal<AnyConversation | undefined>(undefined);
  readonly two = computed(() => betweenTwo(this.conversation()));
  readonly isBlocked = computed(() => isBlocked(this.two()));
  /**
   * Undefined until the flags have come, so `areNumbersHidden` is false till then.
   */
  private readonly flags = toSignal(inject(FeatureFlagFacade).isFeatureEnabled$([maskingFlag]));
  /** Phone numbers in messages, until the two have agreed on work. */
  readonly areNumbersHidden = computed(() => !!this.flags()?.[maskingFlag] && isContactProtected(this.two()));
  readonly isOneToOne = computed(() => this.channel()?.customType === CustomChannelTypeEnum.OneOnOne);
  readonly isLoading = signal(true);
  /**
   * Turns true after a failed load as well: it says that an attempt has ended, not that there is
   * data.
   */
  readonly hasBeenLoadedAtLeastOnce = signal(false);
  /** What the back end knows of the chat has never come, and isn't on its way. */
  readonly hasFailed = signal(false);

  // What the address asks for
  private readonly params = toSignal(this.route.queryParamMap, { initialValue: this.route.snapshot.queryParamMap });
  /**
   * The presence of a value counts and not its meaning: "false" in the address would turn the mode
   * on too.
   */
  readonly attachJobDescriptionMode = computed(() => !!this.params().get('attachJobDescriptionMode'));
  readonly shareJobId = computed(() => this.params().get('shareJob') || undefined);
  readonly workerId = computed(() => this.params().get('workerId') ?? '');
  readonly isStarterWanted = computed(() => !!this.params().get('showConversationStarter'));
  /** Some banners come only with the next visit after the starter. */
  readonly shareJobBannerCheck = signal(!this.route.snapshot.queryParamMap.get('showConversationStarter'));
  /** Until the client comes to share again: the page may have stayed in the stack. */
  private readonly isStarterDone = linkedSignal({
    // Both parts are joined into a string so that they are compared by content. After `endStarter`
    // the value stays true while the address says "true 12", and falls back to false when it says
    // "true 15".
    source: () => `${this.isStarterWanted()} ${this.shareJobId()}`,
    computation: () => false,
  });

  /** The client begins by saying what support they look for; not again once that is the last message. */
  readonly showConversationStarter = computed(() => {
    // The attach mode comes first, so it shows the starter whatever has been done or sent before.
    if (this.attachJobDescriptionMode()) return true;
    const isDone = this.isStarterDone(); // read each time, or it would miss that the address has changed
    if (isDone || !this.isConsumer || !this.isStarterWanted()) return false;
    const lastMessage = this.channel()?.lastMessage;
    const lastJobId = lastMessage ? dataOf(lastMessage).posted_job_id : undefined;
    // The id in the message may be a number and the one in the address is a string, hence
    // `String`. With shareJob=12 the starter goes once the last message carries job 12, and stays
    // if it carries job 15 or none.
    return lastJobId === undefined || String(lastJobId) !== this.shareJobId();
  });

  readonly showCannedReplies = signal(false);
  /**
   * Gives way to the attach mode and to suggested replies, so it doesn't stand beside them.
   */
  readonly showMeetAndGreet = computed(
    () =>
      !!this.two()?.allowedActions.meetAndGreet.isAllowed &&
      !this.attachJobDescriptionMode() &&
      !this.showCannedReplies(),
  );
  /**
   * Filled only when the meeting is accepted and neither side is blocked; see `follow`.
   */
  readonly meetAndGreet = signal<MeetAndGreet | undefined>(undefined);
  readonly jobs = signal<ClientPostedJobs['nodes']>([]);
  /**
   * Set from two sides: by the composer for a worker, and by `getMatches` for a client.
   */
  readonly lastSharedJob = signal<PostedJob | undefined>(undefined);
  readonly matches = signal<JobShare[]>([]);
  readonly recommendedWorkersDismissed = signal(false);
  readonly hideSendSupportDescriptionBanner = signal(false);
  /**
   * Everybody but the person themselves. The list is empty before the channel has loaded.
   */
  readonly participants = computed(() => {
    const me = this.sendbirdConnectedUser()?.userId;
    return this.channel()?.members.filter(({ userId }) => userId !== me) ?? [];
  });
  /**
   * `hasWritten` is asked as well, because the channel's own last message may lag behind what was
   * just sent.
   */
  readonly showGroupEmptyState = computed(
    () => !!this.channel() && !this.isOneToOne() && !this.channel()!.lastMessage && !this.hasWritten(),
  );
  readonly hasWritten = signal(false);

  /** Each time the chat has been loaded anew. */
  readonly loaded = new Subject<void>();
  /**
   * Fired by `onMessage`; the composer answers with its replies about in-app calls.
   */
  readonly privacyNudge = new Subject<void>();

  private readonly told = new Set<string>();
  /** Another page lies over this one: it neither leads anywhere nor says in which chat the person is. */
  private isCovered = false;
  /**
   * A reload was asked for while the page was covered, and is still owed.
   */
  private isStale = false;
  /**
   * Goes false with the first dialog and isn't set back, so the dialog opens once at most for this
   * state.
   */
  private isCodeOfConductModalCanOpen = true;

  constructor() {
    // What the two can do next depends on their agreement.
    merge(inject(Phone).resume$, inject(AgreementsService).changes.all$)
      .pipe(takeUntilDestroyed())
      .subscribe(() => void this.setConversation());
    // The change is worked into the copy on the page first, so a block shows at once and not only
    // after the reload.
    this.conversationsService.changes.all$.pipe(takeUntilDestroyed()).subscribe(change => {
      this.conversation.update(conversation => withBlocks(conversation, change));
      void this.setConversation();
    });
    this.chatService
      .getSendBirdUser()
      .pipe(takeUntilDestroyed())
      .subscribe(user => {
        // A user who connects starts the load, the first one included. If the user goes after
        // that, the page returns to the inbox, but not while it is covered or when the person has
        // signed out.
        if (user) void this.setConversation();
        else if (this.hasBeenLoadedAtLeastOnce() && !this.isCovered && this.auth.isUserLoggedIn()) {
          void this.navController.navigateBack('tabs/inbox');
        }
      });
    if (this.isConsumer) void this.getOpenPublicAndPrivateJob();
    this.listen();
    inject(DestroyRef).onDestroy(() => this.leaveShared());
  }

  /** Loads channel and conversation, and what follows from them. */
  async setConversation(fromMeetAndGreetMessage = false): Promise<void> {
    // Not lost: the subscription in the constructor calls again as soon as there is a user.
    if (!this.sendbirdConnectedUser()) return;
    if (this.isCovered) {
      this.isStale = true;
      return;
    }
    this.isLoading.set(true);
    try {
      const loaded = await this.newest.ask(() => this.load());
      // `load` itself gives an object, so an empty answer comes from `newest`. This call then ends
      // without touching any signal further.
      if (!loaded) return;
      this.channel.set(loaded.channel);
      this.conversation.set(loaded.conversation);
      this.hasFailed.set(false);
      // Awaited, so for a client whose last message is a job the page counts as loading until the
      // matches are there.
      await this.follow(fromMeetAndGreetMessage);
    } catch (failure) {
      console.error('The chat could not be loaded:', describeFailure(failure));
      // A failed reload keeps the earlier conversation on the page and is only logged. Just a chat
      // that has none yet counts as failed and tells the person.
      this.hasFailed.set(!this.conversation());
      if (this.hasFailed() && !this.isCovered) {
        await this.overlays.tellFailure(failure, 'Error fetching channel. Please try again');
      }
    }
    this.isLoading.set(false);
    this.hasBeenLoadedAtLeastOnce.set(true);
  }

  /**
   * Two things can have failed. Without a user it is the connection, and once that stands the
   * constructor's subscription loads the chat.
   */
  tryAgain(): void {
    if (this.sendbirdConnectedUser()) void this.setConversation();
    else this.chatService.tryAgain();
  }

  enter(): void {
    const isReturn = this.isCovered;
    // Must come before the calls below, since `shareJobsHere` and `setConversation` both hold back
    // while the page is covered.
    this.isCovered = false;
    this.shareJobsHere();
    if (isReturn) this.shareJobBannerCheck.set(!this.isStarterWanted());
    // On the very first visit neither is true, and the load is left to the subscription to the
    // user; otherwise the chat would be fetched twice.
    if (this.hasBeenLoadedAtLeastOnce() || this.isStale) void this.setConversation();
    this.isStale = false;
  }

  /**
   * The state lives on and still takes over channel updates, but opens no page or dialog until
   * `enter`.
   */
  leave(): void {
    this.isCovered = true;
  }

  endStarter(): void {
    this.isStarterDone.set(true);
  }

  async refreshConversationAllowedActions(): Promise<void> {
    const [channel, conversation] = [this.channel(), this.two()];
    if (!channel || !conversation) return;
    try {
      const allowedActions = await this.chatService.getConversationActionsByChannelUrl(channel.url);
      // The new meet and greet is laid over the old one, so fields the answer leaves out survive.
      // `change` reads the record again, so what else was changed during the request isn't
      // overwritten.
      this.change({
        allowedActions: {
          ...allowedActions,
          meetAndGreet: { ...conversation.allowedActions.meetAndGreet, ...allowedActions.meetAndGreet },
        },
      });
    } catch (failure) {
      console.error('The allowed actions could not be loaded:', describeFailure(failure));
    }
  }

  /** Changes the page's copy of the record. */
  change(changes: Partial<ConversationRecord>): void {
    // Sets a new object, as a signal doesn't notice a change inside the old one. Nothing happens
    // without a record between two.
    const conversation = this.two();
    if (conversation) this.conversation.set({ ...conversation, ...changes });
  }

  /**
   * Doesn't reject: an unknown job and a failed request both give undefined, which callers have to
   * expect.
   */
  async getJobDetails(id: string | number): Promise<PostedJob | undefined> {
    try {
      return (await this.jobsService.getPostedJobDetailsById(id)) ?? undefined;
    } catch (failure) {
      console.error('The job could not be loaded:', describeFailure(failure));
      return undefined;
    }
  }

  /** For the messages: twenty that fail for the same reason say so once. */
  async tellOnce(failure: unknown, words?: string): Promise<void> {
    // Failures are told apart by their words alone, so two different ones with the same words are
    // told once. Those without words share one key. Nothing is noted while the page is covered, so
    // the same failure can still be told later.
    const key = words ?? '';
    if (this.isCovered || this.told.has(key)) return;
    this.told.add(key);
    await this.overlays.tellFailure(failure, words);
  }

  async dismissMatches(): Promise<void> {
    // Set before the storage is read and written, so the banner goes at once.
    this.recommendedWorkersDismissed.set(true);
    await this.storage.set(dismissedKey, JSON.stringify([...(await this.readDismissed()), this.dismissedId()]));
  }

  private listen(): void {
    listenToChannels('ConversationPageChannelHandler', {
      onMessageReceived: (channel, message) => {
        if (this.isThis(channel)) void this.onMessage(message);
      },
      onUserLeft: (channel, user) => {
        // `isThis` runs first and takes over the new channel even when somebody else has left.
        // Only the person's own leaving leads to the inbox.
        if (!this.isThis(channel) || user.userId !== this.sendbirdConnectedUser()?.userId) return;
        if (!this.isCovered) void this.navController.navigateBack('tabs/inbox');
      },
      // For these three the answer isn't used; they call `isThis` because it stores the newer
      // channel.
      onUndeliveredMemberStatusUpdated: channel => void this.isThis(channel),
      onUnreadMemberStatusUpdated: channel => void this.isThis(channel),
      onChannelChanged: channel => void this.isThis(channel),
    });
  }

  /**
   * Test and update in one: a channel with the same address replaces the stored one. Before the
   * first load nothing matches, so early events are passed over.
   */
  private isThis(channel: ChatChannel): boolean {
    const isThis = channel.url === this.channel()?.url;
    if (isThis) this.channel.set(channel);
    return isThis;
  }

  private async onMessage(message: ChatMessage): Promise<void> {
    // In a group the channel update in `isThis` is enough.
    if (!this.isOneToOne()) return;
    const { renews } = messageKinds[kindOf(message)];
    // The true keeps `follow` from leading to the invitation page while the person is in the
    // middle of the chat.
    if (renews === 'conversation') return this.setConversation(true);
    // Who writes has taken back their block.
    if (this.two()?.status.userIsBlocked) return this.setConversation();
    if (renews === 'suggested replies') return this.privacyNudge.next();
    // No full reload is needed here. The channel already holds the new last message, so the
    // composer can judge its suggestions anew, and the allowed actions are fetched separately.
    this.loaded.next();
    await this.refreshConversationAllowedActions();
  }

  private async load() {
    const channel = await this.chatService.getChannel(this.route.snapshot.params['id'] as string);
    // Its messages needn't wait for what the back end knows.
    if (!this.channel()) this.channel.set(channel);
    // Only the first load shows the channel ahead of its conversation. Later ones leave both as
    // they are until both have come, and `setConversation` then exchanges them together.
    return { channel, conversation: await this.chatService.getConversation(channel) };
  }

  private async follow(fromMeetAndGreetMessage: boolean): Promise<void> {
    // `setConversation` has just set the channel, so it can't be undefined here.
    const [channel, conversation] = [this.channel()!, this.two()];
    void this.getStatusCodeOfConduct();
    if (conversation) {
      this.shareJobsHere();
      if (!fromMeetAndGreetMessage) this.openInvitation(conversation);
      const { meetAndGreet } = conversation;
      // Only an accepted meeting is fetched in full; a pending one is the business of
      // `openInvitation`.
      if (meetAndGreet?.status === 'accepted' && !this.isBlocked()) {
        void this.getMeetAndGreetByMeetAndGreetId(meetAndGreet.id);
      }
    }
    // Comes after both signals are set, because the composer reads channel and block state when
    // this fires.
    this.loaded.next();
    if (conversation && this.isConsumer && channel.lastMessage?.customType === 'job') await this.getMatches();
  }

  /** Job cards and the private job's wizard send into the chat that is named here. */
  private shareJobsHere(): void {
    // The page on top may have named its own chat, which a late answer here must not replace.
    if (this.isCovered) return;
    const [channel, conversation] = [this.channel(), this.two()];
    const { id, otherUser } = conversation ?? {};
    // Null when there is no channel or no record between two, so a group isn't offered as the
    // place to share into.
    this.jobSharing.conversation.set(
      channel && id
        ? {
            name: otherUser?.displayName ?? '',
            first_name: otherUser?.firstName ?? '',
            avatar: otherUser?.avatar?.small ?? '',
            id,
            userid: otherUser?.id ?? '',
            channelUrl: channel.url,
          }
        : null,
    );
  }

  private leaveShared(): void {
    const { conversation } = this.jobSharing;
    // Cleared only if it still names this chat; a page opened since may have put its own there.
    if (conversation()?.channelUrl === this.channel()?.url) conversation.set(null);
  }

  /** Who was invited to a meeting answers first; who has just come back from there stays here. */
  private openInvitation({ meetAndGreet, otherUser }: ConversationRecord): void {
    // Only the one who was asked is led there: a pending meeting requested by the other person
    // counts, one's own request doesn't.
    const isAsked = meetAndGreet?.status === 'pending' && meetAndGreet.requestor?.id === otherUser?.id;
    // Without this check, coming back unanswered would lead straight to the invitation again.
    const isBack = localStorage.getItem('previousUrl')?.includes('/meet-and-greet/invite/');
    if (!isAsked || isBack || this.isBlocked() || this.isCovered) return;
    void this.navController.navigateForward(`/meet-and-greet/invite/${meetAndGreet.id}`);
  }

  private async getMeetAndGreetByMeetAndGreetId(id: string): Promise<void> {
    try {
      this.meetAndGreet.set(await this.meetAndGreetService.getMeetAndGreet(id));
    } catch (failure) {
      console.error('The meeting could not be loaded:', describeFailure(failure));
    }
  }

  private async getStatusCodeOfConduct(): Promise<void> {
    const conversation = this.two();
    if (!conversation || !this.isCodeOfConductModalCanOpen) return;
    try {
      const isDue = await this.conversationsService.getStatusCodeOfConduct(conversation.id);
      // Asked again after the request, because two loads can wait side by side. The first to
      // return clears the flag below, and the second ends here.
      if (!isDue || !this.isCodeOfConductModalCanOpen || this.isCovered) return;
    } catch (failure) {
      return console.error('Whether the code of conduct is due is not known:', describeFailure(failure));
    }
    // Cleared before the dialog is awaited, so a reload while it is open doesn't bring up another.
    // A failed request leaves it true, and the next load asks again.
    this.isCodeOfConductModalCanOpen = false;
    await this.dialogs.showCodeOfConduct('codeOfConduct', conversation.id);
  }

  private async getOpenPublicAndPrivateJob(): Promise<void> {
    try {
      // Takes the first twenty jobs that are still open, public and private.
      const { nodes } = await this.jobsService.getClientPostedJobs(['pending', 'private_pending'], { first: 20 });
      this.jobs.set(nodes);
    } catch (failure) {
      console.error('The open jobs could not be loaded:', describeFailure(failure));
    }
  }

  private async getMatches(): Promise<void> {
    // `follow` calls this only when the last message is a job, so both exclamation marks hold.
    const jobId = dataOf(this.channel()!.lastMessage!).posted_job_id;
    if (!jobId) return;
    try {
      // The job is fetched again only when it is another one. The ids are compared as strings: 12
      // in the message equals "12" in the job.
      if (this.lastSharedJob()?.id !== String(jobId)) this.lastSharedJob.set(await this.getJobDetails(jobId));
      if (!this.lastSharedJob()) return;
      this.matches.set(await this.jobsService.getJobMatches(jobId));
      // Has to come after the job is set, since `dismissedId` is built from it.
      this.recommendedWorkersDismissed.set((await this.readDismissed()).includes(this.dismissedId()));
    } catch (failure) {
      console.error('The workers of the job could not be loaded:', describeFailure(failure));
    }
  }

  private async readDismissed(): Promise<string[]> {
    // Before anything was dismissed the storage gives nothing, and the empty list is read instead.
    return JSON.parse((await this.storage.get<string>(dismissedKey)) || '[]') as string[];
  }

  private dismissedId(): string {
    // Joins job and person, so a dismissal counts for this pair alone: job 12 with user 34 gives
    // "12_34", and the same job in another chat still shows its matches.
    return `${this.lastSharedJob()?.id}_${this.two()?.otherUser?.id}`;
  }
}
