import { Component, computed, inject, viewChild } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { recommendedWorkersPath } from '@domains/jobs/job-view-path';
import { ChannelNamePipe, ChannelParserPipe, OnlineStatusPipe } from '@components/chat/channel.pipes';
import { injectAfterSharing } from '@components/jobs/after-sharing';
import { JobSharedSuccessfullyComponent } from '@components/jobs/job-shared-successfully.component';
import type { ChatMessage } from '@domains/chat/chat-client';
import { ChatDialogsService } from '@domains/chat/chat-dialogs.service';
import { ChatService } from '@domains/chat/chat.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';
import { injectOwnPage } from '@core/routes/own-page';
import { MobileTapEvents } from '@core/services/analytics/mobile-tap-events';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { ArrayToStringPipe } from '@shared/array-to-string/array-to-string.pipe';
import { UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { ButtonComponent } from '@shared/button/button.component';
import { IonIcon } from '@shared/icons/icon.component';
import { VideoChatDirective } from '@shared/video-chat/video-chat.directive';
import { ConversationBannersComponent } from './banners/conversation-banners.component';
import { injectCallRecipient } from './call-recipient';
import { ConversationComposerComponent } from './composer/conversation-composer.component';
import { ConversationState } from './conversation-state.service';
import { ChannelTypingIndicatorPipe } from './messages/channel-typing-indicator.pipe';
import { MessagesContainerComponent } from './messages/messages-container.component';
import { ConversationStarterComponent, type SharedJob } from './starter/conversation-starter.component';

/** One chat: between a client and a worker, or of a group. */
@Component({
  selector: 'app-conversation',
  imports: [
    ArrayToStringPipe,
    ButtonComponent,
    ChannelNamePipe,
    ChannelParserPipe,
    ChannelTypingIndicatorPipe,
    ConversationBannersComponent,
    ConversationComposerComponent,
    ConversationStarterComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonProgressBar,
    IonTitle,
    IonToolbar,
    JobSharedSuccessfullyComponent,
    MessagesContainerComponent,
    OnlineStatusPipe,
    UserAvatarGqlComponent,
    VideoChatDirective,
  ],
  providers: [ConversationState],
  templateUrl: './conversation.page.html',
  styleUrl: './conversation.page.scss',
})
export class ConversationPage {
  private readonly chatService = inject(ChatService);
  private readonly analytics = inject(AnalyticsService);
  private readonly overlays = inject(OverlaysService);
  private readonly dialogs = inject(ChatDialogsService);
  private readonly navController = inject(NavController);
  private readonly callRecipient = injectCallRecipient();
  private readonly ownPage = injectOwnPage();
  protected readonly state = inject(ConversationState);

  protected readonly typing = toSignal(this.chatService.getChannelTypingIndicator(), { initialValue: null });
  protected readonly me = computed(() => this.state.sendbirdConnectedUser()?.userId);
  protected readonly container = viewChild(MessagesContainerComponent);
  private readonly composer = viewChild(ConversationComposerComponent);
  protected readonly afterSharing = injectAfterSharing();
  private isFocusWanted = !!inject(ActivatedRoute).snapshot.queryParamMap.get('focusInput');

  constructor() {
    this.state.loaded.pipe(takeUntilDestroyed()).subscribe(() => {
      if (this.isFocusWanted) setTimeout(() => void this.composer()?.focus());
      this.isFocusWanted = false;
    });
  }

  ionViewWillEnter(): void {
    this.state.enter();
    void this.container()?.markAsRead();
  }

  ionViewWillLeave(): void {
    this.state.leave();
    this.composer()?.leave();
  }

  /** Out of choosing a job, or out of the chat. */
  protected async back(): Promise<void> {
    if (this.state.attachJobDescriptionMode()) return this.openPlainChat();
    await this.ownPage.leave('tabs/inbox');
  }

  protected async showChatInfo(): Promise<void> {
    this.analytics.clicked({ object_type: 'Link', object_target: MobileTapEvents.chatInfoTappedFromInboxOnMobile });
    const isChanged = await this.dialogs.showInfo({
      sendbirdConnectedUser: this.state.sendbirdConnectedUser()!,
      channel: this.state.channel()!,
      conversation: this.state.conversation(),
    });
    if (isChanged) void this.state.setConversation();
  }

  protected getRecipientNumber(): void {
    void this.callRecipient(this.state.two()!, 'icon');
  }

  protected onMessageSent(message: ChatMessage): void {
    this.container()?.pushNewSentMessage(message);
  }

  protected async jobSharedEvent({ id: jobId, jobType }: SharedJob): Promise<void> {
    const [firstName = ''] = this.state.two()?.otherUser?.displayName?.split(' ') ?? [];
    const channelUrl = this.state.channel()!.url;
    await this.afterSharing.goOn({ jobId, jobType, channelUrl, firstName }, () => this.endStarter(jobId));
  }

  protected closeSharedJob(): void {
    this.afterSharing.close();
    this.state.endStarter();
  }

  private async endStarter(jobId: string): Promise<void> {
    if (!this.state.shareJobId()) {
      this.state.endStarter();
      return this.openPlainChat();
    }
    const details = await this.state.getJobDetails(jobId);
    this.state.endStarter();
    if (!details) return;
    if (details.jobKind?.kind !== 'private') {
      await this.overlays.alert(notice(`Job description shared with ${this.state.two()?.otherUser?.displayName}`));
    }
    await this.navController.navigateForward(recommendedWorkersPath(details));
  }

  private async openPlainChat(): Promise<void> {
    await this.navController.navigateBack(`/conversation/${this.state.channel()!.url}`);
  }
}
