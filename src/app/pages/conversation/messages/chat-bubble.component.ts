import { NgComponentOutlet } from '@angular/common';
import { Component, computed, inject, input } from '@angular/core';
import { AuthService } from '@core/session';
import type { ChatMessage } from '@domains/chat/chat-client';
import { dataOf } from '@domains/chat/message-data';
import { kindOf, messageKinds } from '@domains/chat/message-kinds';
import { UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { ConversationState } from '../conversation-state.service';
import { cards } from './cards/cards';
import { IsSystemNudgePipe } from './is-system-nudge.pipe';
import { MessageParserPipe, ViewerPipe } from './message-parser.pipe';
import { MessageTimeComponent } from './message-time.component';

/** The row of one message: on whose side it stands, and who speaks. What it says is its card's. */
@Component({
  selector: 'app-chat-bubble',
  imports: [IsSystemNudgePipe, MessageTimeComponent, NgComponentOutlet, UserAvatarGqlComponent],
  templateUrl: './chat-bubble.component.html',
  styleUrl: './chat-bubble.component.scss',
})
export class ChatBubbleComponent {
  private readonly auth = inject(AuthService);
  private readonly state = inject(ConversationState);

  readonly message = input.required<ChatMessage>();
  readonly isLast = input(false);
  /** In a group, who wrote the message above. */
  readonly previousMessageSender = input<string>();

  private readonly currentUserUId = this.auth.getUser()?.custom.user_uid;
  private readonly parser = new MessageParserPipe();
  private readonly viewer = new ViewerPipe();

  private readonly isMine = computed(() => this.message().sender?.userId === this.currentUserUId);
  /** Only one's own messages ask for the channel, which is another after each event. */
  protected readonly status = computed(() =>
    this.isMine()
      ? this.parser.transform(this.message(), this.state.channel()!, this.currentUserUId).status
      : undefined,
  );
  protected readonly isNudge = computed(() => !!messageKinds[kindOf(this.message())].nudge);
  protected readonly card = computed(() => cards[kindOf(this.message())]);
  protected readonly inputs = computed(() => ({
    message: this.message(),
    status: this.status(),
    isLast: this.isLast(),
  }));

  protected readonly isShown = computed(() => {
    const isForClients = this.message().customType === 'SENDBIRD:PRIVATE_JOB_24_HR_NO_REPLY';
    if (isForClients && !this.auth.userIs('consumer')) return false;
    return this.viewer.transform({ data: dataOf(this.message()) }, this.state.conversation());
  });

  /** Others of a group are named where they begin to speak. Elsewhere side and colour tell, and a name for the ear alone. */
  protected readonly speaker = computed(() => {
    const { sender } = this.message();
    if (!sender || this.isNudge()) return undefined;
    const isNew = sender.userId !== this.previousMessageSender();
    const isSeen = isNew && !this.isMine() && !this.state.isOneToOne();
    const conversation = this.state.conversation();
    const names = conversation && 'displayNames' in conversation ? conversation.displayNames : {};
    const name = this.isMine() ? 'You' : names[sender.userId] || sender.nickname;
    return { name, picture: sender.profileUrl, isSeen };
  });
}
