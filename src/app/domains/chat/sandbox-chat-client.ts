/*
 * Implements the chat client on top of plain requests and a live channel. `connect` obtains a key
 * that accompanies every later request, and subscribes to live events, which are sorted into those
 * of the person and those of channels. Nearly all other methods are thin wrappers around `ask`,
 * which adds the key and translates refusals, so they reject until `connect` has succeeded. Lists
 * are read page by page through `SandboxQuery`, which derives each request from the rows it
 * already has.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { Subject, Subscription } from 'rxjs';
import { answered, ApiService } from '@core/api';
import { LiveChannels } from '@core/live/live-channels';
import {
  type ChannelQueryOptions,
  type ChatChannel,
  type ChatClient,
  ChatError,
  type ChatEvent,
  type ChatMessage,
  type ChatUser,
  type MessageQueryOptions,
  type NewMessage,
  type PagedQuery,
  type PushService,
  type PushTriggerOption,
  type UserEvent,
} from './chat-client';

interface Page<Row> {
  rows: Row[];
  hasNext: boolean;
}

/**
 * Pages through a list without knowing how pages are addressed: `read` gets all rows so far and
 * works out where to go on, by their number or by their ids.
 */
class SandboxQuery<Row> implements PagedQuery<Row> {
  /**
   * True before anything is read, so that a caller who checks it first does ask for the first
   * page.
   */
  hasNext = true;
  isLoading = false;
  private readonly known: Row[] = [];

  constructor(private readonly read: (known: Row[]) => Promise<Page<Row>>) {}

  async next(): Promise<Row[]> {
    this.isLoading = true;
    try {
      const { rows, hasNext } = await this.read(this.known);
      // Rows are added only after a successful read. When `read` rejects, `known` and `hasNext`
      // stay as they were, and another `next()` asks for the same page.
      this.known.push(...rows);
      this.hasNext = hasNext;
      return rows;
    } finally {
      this.isLoading = false;
    }
  }
}

/** Speaks to the chat of the local back end. */
@Service()
export class SandboxChatClient implements ChatClient {
  private readonly api = inject(ApiService);
  private readonly liveChannels = inject(LiveChannels);
  /**
   * Its presence is what counts as being connected: `currentUser` and `ask` both go by it.
   */
  private connection?: { key: string; user: ChatUser };
  private events = Subscription.EMPTY;
  readonly channelEvents$ = new Subject<ChatEvent>();
  readonly userEvents$ = new Subject<UserEvent>();

  get currentUser(): ChatUser | null {
    return this.connection?.user ?? null;
  }

  async connect(userId: string, getToken: () => Promise<string>): Promise<ChatUser> {
    const token = await getToken();
    this.connection = await answered(this.api.put<{ key: string; user: ChatUser }>('/chat/connect', { userId, token }));
    this.events = this.liveChannels
      .messages<ChatEvent | UserEvent>('SandboxChatChannel', {}, ({ isAgain }) => {
        // A renewed subscription is reported as a reconnection, the first one is not.
        if (isAgain) this.userEvents$.next({ name: 'onReconnected', details: [] });
      })
      .subscribe(event => (isOfPerson(event) ? this.userEvents$.next(event) : this.channelEvents$.next(event)));
    return this.connection.user;
  }

  async disconnect(): Promise<void> {
    if (!this.connection) return;
    const { key } = this.connection;
    this.events.unsubscribe();
    // Cleared before the request, so `currentUser` is null and `ask` refuses at once, even if the
    // back end never answers. The key is taken out beforehand because the request still needs it.
    this.connection = undefined;
    await this.api.put('/chat/disconnect', {}, { params: { key } });
  }

  setForeground(): void {}

  getTotalUnreadMessageCount(): Promise<number> {
    return this.ask('unread_count');
  }

  getChannelQuery(options: ChannelQueryOptions): PagedQuery<ChatChannel> {
    // The rows already read are the offset: after pages of 20 and 20, the next request skips 40.
    return new SandboxQuery(({ length: skip }) => this.ask('channels', { ...options, skip }));
  }

  getChannel(url: string): Promise<ChatChannel> {
    return this.ask('channel', { url });
  }

  hide(url: string): Promise<void> {
    return this.ask('hide', { url, isHidden: true });
  }

  unhide(url: string): Promise<void> {
    return this.ask('hide', { url, isHidden: false });
  }

  freeze(url: string): Promise<void> {
    return this.ask('freeze', { url, isFrozen: true });
  }

  unfreeze(url: string): Promise<void> {
    return this.ask('freeze', { url, isFrozen: false });
  }

  leave(url: string): Promise<void> {
    return this.ask('leave', { url });
  }

  invite(url: string, userIds: string[]): Promise<void> {
    return this.ask('invite', { url, userIds });
  }

  rename(url: string, name: string): Promise<void> {
    return this.ask('rename', { url, name });
  }

  setMyPushTriggerOption(url: string, option: PushTriggerOption): Promise<void> {
    return this.ask('push_trigger', { url, option });
  }

  markAsDelivered(url: string): Promise<void> {
    return this.ask('deliver', { url });
  }

  markAsRead(url: string): Promise<void> {
    return this.ask('read', { url });
  }

  startTyping(url: string): Promise<void> {
    return this.ask('type', { url, isTyping: true });
  }

  endTyping(url: string): Promise<void> {
    return this.ask('type', { url, isTyping: false });
  }

  getMessagesQuery(url: string, options: MessageQueryOptions): PagedQuery<ChatMessage> {
    return new SandboxQuery(known => {
      // Pages go back in time from the lowest id known: with 15, 12 and 9 loaded, the next request
      // asks for those before 9. The first has no bound; `Math.min` of nothing would give
      // `Infinity`.
      const oldest = known.length ? Math.min(...known.map(({ messageId }) => messageId)) : undefined;
      return this.ask('messages', { url, ...options, before: oldest });
    });
  }

  sendMessage(url: string, message: NewMessage, onPending?: (message: ChatMessage) => void): Promise<ChatMessage> {
    // The pending message and the request carry the same id, by which a caller can match the two.
    // The pending one has no real `messageId` yet, only 0.
    const reqId = crypto.randomUUID();
    onPending?.({
      ...message,
      messageId: 0,
      reqId,
      messageType: 'user',
      sender: { ...this.currentUser!, profileUrl: '' },
      createdAt: Date.now(),
      sendingStatus: 'pending',
    });
    return this.ask('send', { url, ...message, reqId });
  }

  registerPushToken(service: PushService, token: string): Promise<void> {
    // The service is part of the stored token, so unregistering has to name the same service and
    // token to build the same string.
    return this.ask('register_push', { token: `${service}:${token}` });
  }

  unregisterPushToken(service: PushService, token: string): Promise<void> {
    return this.ask('unregister_push', { token: `${service}:${token}` });
  }

  private async ask<Answer>(action: string, input: object = {}): Promise<Answer> {
    if (!this.connection) throw new ChatError('The chat is not connected');
    try {
      const { key } = this.connection;
      // The `await` matters: without it a rejected request would leave the `try` block unseen, and
      // the translation below would not happen.
      return await answered(this.api.put<Answer>(`/chat/${action}`, input, { params: { key } }));
    } catch (failure) {
      const refusal = failure instanceof HttpErrorResponse ? (failure.error as Partial<ChatError> | null) : null;
      // Only an HTTP error whose body has a `code` becomes a `ChatError`. Others, such as a lost
      // connection, are thrown on unchanged.
      throw refusal?.code ? new ChatError(refusal.message!, refusal.code) : failure;
    }
  }
}

/**
 * Goes by the event's name alone; whatever isn't one of these two counts as a channel event.
 */
const isOfPerson = (event: ChatEvent | UserEvent): event is UserEvent =>
  event.name === 'onTotalUnreadMessageCountChanged' || event.name === 'onReconnected';
