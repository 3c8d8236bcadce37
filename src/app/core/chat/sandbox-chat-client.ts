/*
 * Implements the chat client with HTTP requests for connecting, disconnecting and push tokens, and
 * a live channel for changes of the unread count. The connection that `connect` stores supplies
 * the key for the later request paths, so the push token methods reject without one.
 */
import { inject, Service } from '@angular/core';
import { Subject, Subscription } from 'rxjs';
import { ApiService } from '../api';
import { LiveChannels } from '../live/live-channels';
import type { ChatClient, ChatUser, PushService } from './chat-client';

interface Connection {
  key: string;
  user: ChatUser;
  unread: number;
}

/** Speaks to the chat of the local back end. */
@Service()
export class SandboxChatClient implements ChatClient {
  private readonly api = inject(ApiService);
  private readonly liveChannels = inject(LiveChannels);
  private connection?: Connection;
  private changes = Subscription.EMPTY;
  readonly unreadCount$ = new Subject<number>();

  get currentUser(): ChatUser | null {
    return this.connection?.user ?? null;
  }

  async connect(userId: string): Promise<ChatUser> {
    const connection = await this.api.post<Connection>('/chat/connections', { userId }, { auth: true });
    if (!connection) throw new Error('The chat gave no answer');
    this.connection = connection;
    // The subject replays nothing: whoever wants this first count must have subscribed before
    // `connect` gets its answer.
    this.unreadCount$.next(connection.unread);
    this.changes = this.liveChannels
      .messages<{ unread: number }>('SandboxChatChannel')
      .subscribe(({ unread }) => this.unreadCount$.next(unread));
    return connection.user;
  }

  async disconnect(): Promise<void> {
    if (!this.connection) return;
    // Taken first, because `path` throws once the connection is cleared. Clearing comes before the
    // request, so the client counts as disconnected even if the delete fails.
    const path = this.path();
    this.changes.unsubscribe();
    this.connection = undefined;
    await this.api.delete(path);
  }

  async registerPushToken(service: PushService, token: string): Promise<void> {
    await this.api.put(this.path('push_tokens', `${service}:${token}`), null);
  }

  async unregisterPushToken(service: PushService, token: string): Promise<void> {
    await this.api.delete(this.path('push_tokens', `${service}:${token}`));
  }

  private path(...more: string[]): string {
    if (!this.connection) throw new Error('The chat is not connected');
    // Each part is encoded by itself, so a slash in a token can't split the path: with key `k1`,
    // `fcm:a/b` ends as `/chat/connections/k1/push_tokens/fcm%3Aa%2Fb`.
    return ['/chat/connections', ...[this.connection.key, ...more].map(encodeURIComponent)].join('/');
  }
}
