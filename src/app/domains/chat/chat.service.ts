import { inject, Service } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { describeFailure } from '@core/api';
import type { SendbirdChannelAttributes, SharePostedJobInput } from '@core/api/schema.generated';
import { SendOnce } from '@core/api/send-once.service';
import { forgetAtSignOut } from '@core/session';
import { sendbirdChannelDetailDocument as allowedActionsDocument } from './allowed-actions.generated';
import {
  createSendbirdChannelDocument,
  removeUserSendbirdChannelDocument,
  sharePostedJobDocument,
  triggerPrivacyProtectionNudgeDocument,
} from './channels.generated';
import type {
  ChannelQueryOptions,
  ChatChannel,
  ChatMessage,
  MessageQueryOptions,
  NewMessage,
  PagedQuery,
  PushTriggerOption,
} from './chat-client';
import type {
  AllowedActions,
  AnyConversation,
  ConversationRecord,
  GroupConversationRecord,
} from './conversation-record';
import { sendbirdChannelDetailDocument as groupConversationDocument } from './group-conversation.generated';
import { sendbirdChannelDetailDocument as oneToOneConversationDocument } from './one-to-one-conversation.generated';
import { ChatConnection } from './chat-connection';
import { dataOf, isMeantFor } from './message-data';
import { kindOf } from './message-kinds';

export const CustomChannelTypeEnum = { OneOnOne: 'one_on_one', GroupChat: 'group_chat' } as const;

export const MessageStatusEnum = {
  PENDING: 'pending',
  FAILED: 'failed',
  SENT: 'sent',
  DELIVERED: 'delivered',
  READ: 'read',
} as const;
export type MessageStatus = (typeof MessageStatusEnum)[keyof typeof MessageStatusEnum];

/** What of a channel depends on who looks at it. */
type OwnView = Pick<ChatChannel, 'lastMessage' | 'unreadMessageCount'>;

/** The app's only face of the chat: its channels and messages, and the back end's records of them. */
@Service()
export class ChatService extends ChatConnection {
  /** By channel, last message and count: the inbox asks at each change for all of its rows. */
  private readonly lookedThrough = new Map<string, OwnView>();
  private readonly sendOnce = inject(SendOnce);
  /** Of the last message that was sent from here. The chat numbers them in their order. */
  private lastSentId = 0;

  constructor() {
    super();
    forgetAtSignOut(() => this.lookedThrough.clear());
    this.addChannelEventHandler('ChatServiceOthersMessages', {
      onMessageReceived: (channel, message) => {
        if (!this.isForMe(message)) void this.withoutOthersMessages(channel);
      },
    });
  }

  // Channels

  getChannelQuery(overrides: Partial<ChannelQueryOptions> = {}): PagedQuery<ChatChannel> {
    return this.client.getChannelQuery({
      limit: 25,
      includeEmpty: false,
      hiddenChannelFilter: 'unhidden_only',
      customTypesFilter: [],
      userIdsFilter: [],
      ...overrides,
    });
  }

  getArchivedChannelQuery(): PagedQuery<ChatChannel> {
    return this.getChannelQuery({ hiddenChannelFilter: 'hidden_only' });
  }

  /** The next page. That it arrived is told to who wrote the messages. */
  async getChannels(query: PagedQuery<ChatChannel>): Promise<ChatChannel[]> {
    const channels = await this.ask(() => query.next());
    this.markAsDelivered(channels);
    return Promise.all(channels.map(channel => this.withoutOthersMessages(channel)));
  }

  async getChannel(url: string): Promise<ChatChannel> {
    return this.ask(client => client.getChannel(url));
  }

  /** The channel of these two, also when it is archived; nothing before anybody has written in it. */
  async findChannel(one: string, other: string): Promise<ChatChannel | undefined> {
    const query = this.getChannelQuery({
      limit: 1,
      hiddenChannelFilter: 'all',
      customTypesFilter: [CustomChannelTypeEnum.OneOnOne],
      userIdsFilter: [one, other],
    });
    return (await this.ask(() => query.next()))[0];
  }

  async archiveChannel({ url }: ChatChannel): Promise<void> {
    await this.ask(client => client.hide(url));
  }

  async unarchiveChannel({ url }: ChatChannel): Promise<void> {
    await this.ask(client => client.unhide(url));
  }

  unarchiveConversation(channel: ChatChannel): Promise<void> {
    return this.unarchiveChannel(channel);
  }

  /** Which messages of the channel are pushed to the person's phone. */
  async setMyPushTriggerOption({ url }: ChatChannel, option: PushTriggerOption): Promise<void> {
    await this.ask(client => client.setMyPushTriggerOption(url, option));
  }

  markAsDelivered(channels: ChatChannel | ChatChannel[]): void {
    if (this.isLoggedInUserAdminOrOrg) return;
    for (const { url, unreadMessageCount } of [channels].flat()) {
      if (!unreadMessageCount) continue;
      this.client
        .markAsDelivered(url)
        .catch(failure => console.error('Error in markAsDelivered', describeFailure(failure)));
    }
  }

  /** Staff who look at somebody's chats leave no trace in them. */
  async updateChannelStatusIfAllowed(update: () => Promise<void>): Promise<void> {
    if (!this.isSeenByOthers()) await update();
  }

  async markAsRead({ url }: ChatChannel): Promise<void> {
    await this.updateChannelStatusIfAllowed(() => this.ask(client => client.markAsRead(url)));
  }

  /** Shows the others that the person writes, or has stopped. */
  async setTyping({ url }: ChatChannel, isTyping: boolean): Promise<void> {
    await (isTyping ? this.client.startTyping(url) : this.client.endTyping(url));
  }

  // Messages

  getMessagesQuery({ url }: ChatChannel, options: Partial<MessageQueryOptions> = {}): PagedQuery<ChatMessage> {
    return this.client.getMessagesQuery(url, { limit: 20, ...options });
  }

  async getMessages(query: PagedQuery<ChatMessage>): Promise<ChatMessage[]> {
    return this.ask(() => query.next());
  }

  /** `onPending` gets the message at once, as it stands until the chat has taken it. */
  async sendTextMessage(
    channel: ChatChannel,
    message: string,
    extraData: object = {},
    onPending?: (message: ChatMessage) => void,
  ): Promise<ChatMessage> {
    const data = JSON.stringify({ ...extraData, kind: 'message ', session_type: 'mobile' });
    return this.send(channel, { message, customType: 'message', data }, onPending);
  }

  /** Who has emptied the box writes something new, be it in the same words. */
  beginMessage(channelUrl: string): void {
    this.sendOnce.forget(`message ${channelUrl}`);
  }

  async sendSingleLinkMessage(
    channel: ChatChannel,
    message: string,
    link_text: string,
    link_url: string,
  ): Promise<ChatMessage> {
    const data = JSON.stringify({ kind: 'single_link', session_type: 'mobile', meta: { link_text, link_url } });
    return this.send(channel, { message, customType: 'single_link', data });
  }

  /** Whether both sides have written; with custom types, whether both have written one of these. */
  async isMessagesExchanged(url: string | undefined, customTypesFilter?: string[]): Promise<boolean> {
    const me = this.sendbirdConnectedUser.value;
    if (!url || !me) return false;
    const channel = await this.getChannel(url);
    const other = channel.members.find(({ userId }) => userId !== me.userId);
    if (!channel.lastMessage || !other) return false;
    const options = { limit: 1, ...(customTypesFilter && { customTypesFilter }) };
    const written = await Promise.all(
      [me, other].map(({ userId }) =>
        this.getMessagesQuery(channel, { ...options, senderUserIdsFilter: [userId] }).next(),
      ),
    );
    return written.every(messages => messages.length > 0);
  }

  // Groups

  async createGroupConversation(participantIds: number[], name?: string) {
    return this.createChannel({ type: 'group_chat', participantIds, channelName: name || null });
  }

  /** A group needs an admin: when the last one leaves it is frozen, and waits for their return. */
  async leaveGroupChannel({ url, myRole, members }: ChatChannel): Promise<void> {
    const isLastOperator = myRole === 'operator' && members.filter(({ role }) => role === 'operator').length === 1;
    await this.ask(client => (isLastOperator ? client.freeze(url) : client.leave(url)));
  }

  async unfreezeChannel({ url, myRole }: ChatChannel): Promise<void> {
    if (myRole === 'operator') await this.ask(client => client.unfreeze(url));
  }

  async addPeopleToGroup({ url }: ChatChannel, userIds: string[]): Promise<void> {
    await this.ask(client => client.invite(url, userIds));
  }

  async updateGroupDetails({ url }: ChatChannel, name: string): Promise<void> {
    await this.ask(client => client.rename(url, name));
  }

  async removeUserFromGroup(channelUrl: string, channelName: string, uid: string): Promise<boolean> {
    const attributes = { channelUrl, channelName, removedUserUid: [uid] };
    const { removeUserSendbirdChannel } = await this.api.gqlMutation(removeUserSendbirdChannelDocument, {
      removeUserSendbirdChannelInput: { attributes },
    });
    return !!removeUserSendbirdChannel?.removeUserSendbirdChannelResponse?.userRemovedSuccessfully;
  }

  // The back end's records

  /** Makes the channel of the two, or gives the one that there is. */
  createOneToOneChannel(userId: string) {
    return this.createChannel({ type: 'one_on_one', participantIds: [Number(userId)] });
  }

  getConversation({ url, customType }: ChatChannel): Promise<AnyConversation> {
    return customType === CustomChannelTypeEnum.OneOnOne
      ? this.getConversationByChannelUrl(url)
      : this.getConversationForGroupByChannelUrl(url);
  }

  async getConversationByChannelUrl(channelUrl: string): Promise<ConversationRecord> {
    const { sendbirdChannelDetail } = await this.api.gqlQuery(oneToOneConversationDocument, { channelUrl });
    const { conversation } = sendbirdChannelDetail;
    await this.checkMessageExchangeInAllowActions(conversation.allowedActions, channelUrl);
    return conversation;
  }

  async getConversationForGroupByChannelUrl(channelUrl: string): Promise<GroupConversationRecord> {
    const { sendbirdChannelDetail } = await this.api.gqlQuery(groupConversationDocument, { channelUrl });
    const { conversation } = sendbirdChannelDetail;
    const names = conversation.otherUsers.map(({ uid, displayName }) => [uid, displayName]);
    return { ...conversation, displayNames: Object.fromEntries(names) };
  }

  async getConversationActionsByChannelUrl(channelUrl: string): Promise<AllowedActions> {
    const { sendbirdChannelDetail } = await this.api.gqlQuery(allowedActionsDocument, { channelUrl });
    const { allowedActions } = sendbirdChannelDetail.conversation;
    await this.checkMessageExchangeInAllowActions(allowedActions, channelUrl);
    return allowedActions;
  }

  /** Who calls has talked to the other: by typed messages before a phone call, by any before a video call or a meeting. */
  async checkMessageExchangeInAllowActions(actions: AllowedActions, channelUrl: string): Promise<void> {
    const { phoneCall, videoCall, meetAndGreet } = actions;
    if (![phoneCall, videoCall, meetAndGreet].some(({ isAllowed }) => isAllowed)) return;
    if (phoneCall.isAllowed && (await this.isMessagesExchanged(channelUrl, ['message']))) return;
    phoneCall.isAllowed = false;
    if (!videoCall.isAllowed && !meetAndGreet.isAllowed) return;
    if (!(await this.isMessagesExchanged(channelUrl))) videoCall.isAllowed = meetAndGreet.isAllowed = false;
  }

  /** The back end posts the job into the channel, below `body`. */
  async postJobMessage(sharePostedJobInput: SharePostedJobInput) {
    const { sharePostedJob } = await this.api.gqlMutation(sharePostedJobDocument, { sharePostedJobInput });
    return sharePostedJob?.sharePostedJobResponse;
  }

  triggerPrivacyProtectionNudge(channelUrl: string): Observable<unknown> {
    const variables = { TriggerPrivacyProtectionNudgeInput: { channelUrl } };
    return this.api
      .gqlMutation$(triggerPrivacyProtectionNudgeDocument, variables)
      .pipe(map(({ triggerPrivacyProtectionNudge }) => triggerPrivacyProtectionNudge?.response));
  }

  private async createChannel(attributes: SendbirdChannelAttributes) {
    const variables = { createSendbirdChannelInput: { attributes } };
    const { createSendbirdChannel } = await this.api.gqlMutation(createSendbirdChannelDocument, variables);
    this.begun.next({ conversation_exists: true });
    return createSendbirdChannel!.createSendbirdChannelResponse!;
  }

  /** What arrived without an answer is known again: the person's own words, below all that stood there before. */
  private async send(
    channel: ChatChannel,
    words: NewMessage,
    onPending?: (message: ChatMessage) => void,
  ): Promise<ChatMessage> {
    const { url, lastMessage } = channel;
    const before = Math.max(this.lastSentId, lastMessage?.messageId ?? 0);
    const sent = await this.sendOnce.run(
      `${words.customType} ${url}`,
      () => this.ask(client => client.sendMessage(url, words, onPending)),
      async all => {
        const senderUserIdsFilter = [this.sendbirdConnectedUser.value!.userId];
        const mine = await this.getMessages(this.getMessagesQuery(channel, { senderUserIdsFilter }));
        return mine.find(({ message, messageId }) => message === words.message && messageId > Math.min(...all));
      },
      { words: before, correct: async arrived => arrived },
    );
    this.lastSentId = sent.messageId;
    return sent;
  }

  private isForMe(message: ChatMessage): boolean {
    return isMeantFor(this.sendbirdConnectedUser.value?.userId, dataOf(message));
  }

  /**
   * The chat service knows nothing of messages that are for one side only: it counts them for both, and gives them as the
   * last word. Where nothing else is unread, nothing is left to read.
   */
  private async withoutOthersMessages(channel: ChatChannel): Promise<ChatChannel> {
    const { url, lastMessage, unreadMessageCount: count } = channel;
    if (!lastMessage || (this.isForMe(lastMessage) && count < 2)) return channel;
    const key = `${url} ${lastMessage.messageId} ${count}`;
    try {
      const mine = this.lookedThrough.get(key) ?? (await this.lookThrough(channel));
      this.lookedThrough.set(key, mine);
      if (count && !mine.unreadMessageCount) await this.markAsRead(channel);
      return { ...channel, ...mine };
    } catch (failure) {
      console.error('The unread messages could not be looked through', describeFailure(failure));
      return channel;
    }
  }

  private async lookThrough(channel: ChatChannel): Promise<OwnView> {
    const { members, unreadMessageCount: count } = channel;
    const messages = await this.getMessages(this.getMessagesQuery(channel, { limit: Math.min(100, count + 20) }));
    const readAt = members.find(({ userId }) => userId === this.sendbirdConnectedUser.value?.userId)?.readAt ?? 0;
    const hidden = messages.filter(message => message.createdAt > readAt && !this.isForMe(message)).length;
    const isShown = (message: ChatMessage) =>
      this.isForMe(message) && kindOf(message) !== 'SENDBIRD:AUTO_EVENT_MESSAGE';
    return { lastMessage: messages.findLast(isShown) ?? null, unreadMessageCount: Math.max(0, count - hidden) };
  }
}
