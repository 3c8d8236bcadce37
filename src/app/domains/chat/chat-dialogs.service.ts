import { inject, Service, type Type } from '@angular/core';
import { OverlaysService } from '@core/overlays/overlays.service';
import type { InputsOf } from '@core/overlays/own-modal';
import type { ListedAgreement } from '../agreements/agreements.service';
import type { ChatChannel, ChatUser } from './chat-client';
import type { AnyConversation, ConversationRecord } from './conversation-record';
import type { CannedReply } from './conversations.service';

export type CodeOfConductContent = 'codeOfConduct' | 'circumvention' | 'protectYourPrivacy';

interface TurnedDownJob {
  reasons: NonNullable<CannedReply['options']>;
  conversationId: string;
  jobId: string;
  quickReplyId: string;
}

/** The one way to the dialogs around people's chats. Each promise gives what the dialog ended with. */
@Service()
export class ChatDialogsService {
  private readonly overlays = inject(OverlaysService);

  /** Whoever reads it for a conversation is not shown it there again. */
  async showCodeOfConduct(modalContentType: CodeOfConductContent, conversationId?: string): Promise<void> {
    const { CodeOfConductModalComponent } =
      await import('@components/chat/code-of-conduct-modal/code-of-conduct-modal.component');
    await this.open(CodeOfConductModalComponent, { conversationId, modalContentType });
  }

  // From a conversation

  /** True when the people of a group have changed. */
  async showInfo(chat: { channel: ChatChannel; conversation?: AnyConversation; sendbirdConnectedUser: ChatUser }) {
    const { ChatInfoComponent } = await import('@pages/conversation/chat-info/chat-info.component');
    return this.open(ChatInfoComponent, chat);
  }

  async addToGroup(channel: ChatChannel, existingWorkerIds: string[]) {
    const { AddToGroupComponent } = await import('@pages/conversation/group/add-to-group.component');
    return this.open(AddToGroupComponent, { channel, existingWorkerIds });
  }

  async renameGroup(channel: ChatChannel): Promise<void> {
    const { EditGroupComponent } = await import('@pages/conversation/group/edit-group.component');
    await this.open(EditGroupComponent, { channel });
  }

  /** Blocks the other person, or ends that. */
  async toggleBlock(conversation: ConversationRecord): Promise<void> {
    const { UserBlockModalComponent } = await import('@pages/conversation/block/user-block-modal.component');
    await this.open(UserBlockModalComponent, { conversation });
  }

  async toggleBlockOfCalls(conversation: ConversationRecord): Promise<void> {
    const { UserBlockCallModalComponent } = await import('@pages/conversation/block/user-block-call-modal.component');
    await this.open(UserBlockCallModalComponent, { conversation });
  }

  /** Gives what was written about a session. */
  async writeFeedback(firstName: string | undefined, unsent: string) {
    const { SessionFeedbackModalComponent } =
      await import('@pages/conversation/session-feedback/session-feedback-modal.component');
    return this.open(SessionFeedbackModalComponent, { firstName, unsent });
  }

  async recommendReplacementJobs(): Promise<void> {
    const { RecommendedJobsModalComponent } =
      await import('@pages/conversation/recommended-jobs/recommended-jobs-modal.component');
    await this.open(RecommendedJobsModalComponent, {});
  }

  async askWhyTurnedDown(job: TurnedDownJob): Promise<void> {
    const { CannedReplyReasonsModal } =
      await import('@pages/conversation/canned-replies/canned-reply-reasons-modal.component');
    await this.open(CannedReplyReasonsModal, job);
  }

  async promptAvailability(): Promise<void> {
    const { UpdateAvailabilityPromptModalComponent } =
      await import('@pages/conversation/canned-replies/update-availability-prompt-modal.component');
    await this.open(UpdateAvailabilityPromptModalComponent, {});
  }

  // From the inbox

  async offerPeople(agreements: ListedAgreement[], clientTypeofCare?: string | null): Promise<void> {
    const { NewMessageComponent } = await import('@pages/inbox/new-message/new-message.component');
    await this.open(NewMessageComponent, { agreements, clientTypeofCare });
  }

  async showArchivedChats(): Promise<void> {
    const { ArchivedChatComponent } = await import('@pages/inbox/archived-chat/archived-chat.component');
    await this.open(ArchivedChatComponent, {});
  }

  async explainGroups(): Promise<void> {
    const { AboutGroupChatComponent } = await import('@pages/inbox/about-group-chat/about-group-chat.component');
    await this.overlays.modal({ component: AboutGroupChatComponent });
  }

  async explainNotifications(): Promise<void> {
    const { EnableNotificationInfoModalComponent } =
      await import('@pages/inbox/enable-notification-info-modal.component');
    await this.overlays.modal({ component: EnableNotificationInfoModalComponent });
  }

  private async open<Dialog>(component: Type<Dialog>, componentProps: InputsOf<Dialog>) {
    const modal = await this.overlays.modal({ component, componentProps, cssClass: 'fullpage-modal' });
    return (await modal.closed).data;
  }
}
