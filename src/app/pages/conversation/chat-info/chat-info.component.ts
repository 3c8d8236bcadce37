import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, input, linkedSignal, type OnInit, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { ChannelNamePipe, ChannelParserPipe, OnlineStatusPipe } from '@components/chat/channel.pipes';
import { ToggleChannelVisibilityDirective } from '@components/chat/toggle-channel-visibility.directive';
import type { ChatChannel, ChatUser } from '@domains/chat/chat-client';
import { ChatDialogsService } from '@domains/chat/chat-dialogs.service';
import { ChatService, CustomChannelTypeEnum } from '@domains/chat/chat.service';
import {
  type AnyConversation,
  type ConversationRecord,
  type GroupConversationRecord,
  withBlocks,
} from '@domains/chat/conversation-record';
import { ConversationsService } from '@domains/chat/conversations.service';
import { listenToChannels } from '@domains/chat/listen-to-channels';
import { FeedbackService } from '@domains/feedback/feedback.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { notice } from '@core/overlays/plain-alerts';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { CreateAgreementService } from '@domains/agreements/create-agreement.service';
import { AuthService } from '@core/session';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { NavController } from '@ionic/angular/nav-controller';
import { UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { IonIcon } from '@shared/icons/icon.component';
import { ViewOtherUserProfileDirective } from '@shared/profile-links/view-other-user-profile.directive';
import { ToggleBlockPhoneCallsDirective, ToggleBlockUserDirective } from '../block/block.directives';
import { ChannelUnfreezeDirective } from '../group/channel-unfreeze.directive';

type GroupMember = GroupConversationRecord['otherUsers'][number] & { onlineStatus: boolean };

const unavailable = 'Changes currently unavailable';

/** Who is in a chat, and all that can be done with it. */
@Component({
  selector: 'app-chat-info',
  imports: [
    ButtonComponent,
    ChannelNamePipe,
    ChannelParserPipe,
    ChannelUnfreezeDirective,
    DialogFrameComponent,
    IonIcon,
    IonItem,
    IonLabel,
    IonList,
    IonToggle,
    NgTemplateOutlet,
    OnlineStatusPipe,
    ReactiveFormsModule,
    ToggleBlockPhoneCallsDirective,
    ToggleBlockUserDirective,
    ToggleChannelVisibilityDirective,
    UserAvatarGqlComponent,
    ViewOtherUserProfileDirective,
  ],
  templateUrl: './chat-info.component.html',
  styleUrl: './chat-info.component.scss',
})
export class ChatInfoComponent implements OnInit {
  private readonly chatService = inject(ChatService);
  private readonly feedbackService = inject(FeedbackService);
  private readonly analytics = inject(AnalyticsService);
  private readonly overlays = inject(OverlaysService);
  private readonly dialogs = inject(ChatDialogsService);
  /** True when the people of the group have changed. */
  readonly closeModal = injectCloseOwnModal<boolean>();
  private readonly navController = inject(NavController);
  private readonly createAgreementService = inject(CreateAgreementService);
  protected readonly isConsumer = inject(AuthService).userIs('consumer');

  readonly channel = input.required<ChatChannel>();
  /** Not there when the sheet is opened before it has come. */
  readonly conversation = input<AnyConversation>();
  readonly sendbirdConnectedUser = input.required<ChatUser>();

  /** The channel as it is now: others change it, too. */
  protected readonly live = linkedSignal(this.channel);
  protected readonly isOneToOne = computed(() => this.live().customType === CustomChannelTypeEnum.OneOnOne);
  protected readonly isLoading = signal(false);
  private readonly record = linkedSignal(this.conversation);
  protected readonly pair = computed(() =>
    this.isOneToOne() ? (this.record() as ConversationRecord | undefined) : undefined,
  );
  protected readonly otherUser = computed(() =>
    this.live().members.find(({ userId }) => userId !== this.sendbirdConnectedUser().userId),
  );
  protected readonly people = computed(() => this.listPeople());
  protected readonly admins = computed(() =>
    this.people().filter(({ uid }) => this.memberWith(uid)?.role === 'operator'),
  );
  protected readonly canCreateAgreement = computed(() => {
    const conversation = this.pair();
    return !!conversation && this.createAgreementService.canCreateAgreement(conversation);
  });
  protected readonly showContactSection = computed(
    () => this.isConsumer || this.canCreateAgreement() || !!this.pair()?.clientFields.hasReviewableAgreement,
  );
  protected readonly isAdminsVisible = signal(false);
  protected readonly isPeopleVisible = signal(false);
  protected readonly notification = new FormControl(true, { nonNullable: true });

  constructor() {
    listenToChannels('ChatInfo', {
      onChannelChanged: channel => {
        if (channel.url === this.live().url) this.live.set(channel);
      },
    });
    inject(ConversationsService)
      .changes.all$.pipe(takeUntilDestroyed())
      .subscribe(change => this.record.update(record => withBlocks(record, change)));
    this.notification.valueChanges.pipe(takeUntilDestroyed()).subscribe(on => void this.confirmToggleNotifications(on));
  }

  ngOnInit(): void {
    this.setSwitch(this.channel().myPushTriggerOption !== 'off');
    if (!this.record()) void this.loadRecord();
  }

  protected async createAgreement(): Promise<void> {
    await this.closeModal();
    await this.createAgreementService.create(this.pair()!);
  }

  protected analyticsEvent(): void {
    const object_target = 'View profile tapped from Chat info in inbox on mobile';
    this.analytics.clicked({ object_type: 'Link', object_target });
    void this.closeModal();
  }

  protected async reviewWorker(): Promise<void> {
    await this.closeModal();
    await this.navController.navigateForward(['/feedback', this.pair()!.otherUser!.id]);
  }

  protected requestReview(): void {
    const { firstName, id } = this.pair()!.otherUser!;
    void this.feedbackService.workerRequestForReview(firstName!, id!);
  }

  protected async confirmLeaveGroup(): Promise<void> {
    const subHeader =
      this.live().myRole === 'operator'
        ? "You and others won't be able to send or receive new messages from this group."
        : "You won't receive new messages from this group and the chat will be deleted.";
    await this.overlays.alert({
      header: 'Leave group?',
      subHeader,
      buttons: [
        { text: 'CANCEL', role: 'cancel' },
        { text: 'LEAVE', handler: () => void this.leaveGroup() },
      ],
    });
  }

  protected async addPeopleToGroup(): Promise<void> {
    const known = this.people().map(({ id }) => id!);
    const ending = await this.dialogs.addToGroup(this.live(), known);
    await this.closeModal(!!ending);
  }

  protected async editGroup(): Promise<void> {
    await this.dialogs.renameGroup(this.live());
  }

  protected async openParticipantActions(member: GroupMember): Promise<void> {
    if (member.uid === this.sendbirdConnectedUser().userId) return;
    const remove = {
      text: 'Remove from group',
      icon: 'zv-log-out',
      handler: () => void this.confirmRemoveUserFromGroup(member),
    };
    await this.overlays.actionSheet({
      header: member.displayName ?? '',
      buttons: [
        ...(this.live().isFrozen ? [] : [remove]),
        { text: 'View profile', icon: 'zv-person-line', handler: () => void this.viewProfile(member) },
        { text: 'Cancel', role: 'cancel' },
      ],
    });
  }

  protected onChannelVisibilityUpdated(): void {
    void this.closeModal(true);
  }

  protected async protectYourPrivacyModal(): Promise<void> {
    await this.dialogs.showCodeOfConduct('protectYourPrivacy');
  }

  private async loadRecord(): Promise<void> {
    this.isLoading.set(true);
    try {
      this.record.set(await this.chatService.getConversation(this.live()));
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    } finally {
      this.isLoading.set(false);
    }
  }

  private async confirmToggleNotifications(isOn: boolean): Promise<void> {
    const alert = await this.overlays.alert({
      header: `Turn ${isOn ? 'on' : 'off'} notifications?`,
      message: `${isOn ? "You'll" : "You won't"} receive notifications for messages.`,
      buttons: [
        { text: 'No', role: 'cancel' },
        { text: 'Yes', role: 'confirm' },
      ],
    });
    const { role } = await alert.closed;
    const isDone = role === 'confirm' && (await this.setChannelPushTriggerOption(isOn ? 'default' : 'off'));
    if (!isDone) this.setSwitch(!isOn);
  }

  /** Whether it worked. */
  private setChannelPushTriggerOption(option: 'default' | 'off'): Promise<boolean> {
    return this.change(
      () => this.chatService.setMyPushTriggerOption(this.live(), option),
      "Can't change notification settings right now. Please try again later.",
    );
  }

  private async leaveGroup(): Promise<void> {
    try {
      await this.overlays.busy('Loading...', () => this.chatService.leaveGroupChannel(this.live()));
    } catch (failure) {
      return this.overlays.tellFailure(failure, 'Unable to leave channel, Please try again.');
    }
    if (!this.isConsumer) await this.closeModal();
  }

  private async viewProfile({ id }: GroupMember): Promise<void> {
    await this.navController.navigateForward(['/search/view', id]);
    await this.closeModal();
  }

  private async confirmRemoveUserFromGroup(member: GroupMember): Promise<void> {
    await this.overlays.alert({
      header: 'Remove from group?',
      subHeader: "They won't receive new messages or calls from this group.",
      buttons: [
        { text: 'Cancel', role: 'cancel' },
        { text: 'Remove', handler: () => void this.removeUserFromGroup(member) },
      ],
    });
  }

  private async removeUserFromGroup({ uid }: GroupMember): Promise<void> {
    const isRemoved = await this.change(async () => {
      const { url, name } = this.live();
      if (!(await this.chatService.removeUserFromGroup(url, name, uid!))) throw new Error('The person was not removed');
    }, "Can't remove worker from the group right now. Please try again later.");
    if (isRemoved) await this.closeModal(true);
  }

  private async change(work: () => Promise<void>, textOfFailure: string): Promise<boolean> {
    try {
      await this.overlays.busy('Loading...', work);
      return true;
    } catch {
      await this.overlays.alert(notice(unavailable, textOfFailure));
      return false;
    }
  }

  /** Without asking whether it is meant. */
  private setSwitch(isOn: boolean): void {
    this.notification.setValue(isOn, { emitEvent: false });
  }

  private listPeople(): GroupMember[] {
    const record = this.record();
    if (!record || this.isOneToOne()) return [];
    const { currentUser, otherUsers } = record as GroupConversationRecord;
    return [{ ...currentUser, displayName: 'You' }, ...otherUsers].map(user => ({
      ...user,
      onlineStatus: this.memberWith(user.uid)?.connectionStatus === 'online',
    }));
  }

  private memberWith(uid: string | null) {
    return this.live().members.find(({ userId }) => userId === uid);
  }
}
