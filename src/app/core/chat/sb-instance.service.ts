import { inject, Injector, Service, type Type } from '@angular/core';
import { Subject } from 'rxjs';
import { loadChatClient } from '../../../environments/chat-client';
import { Phone } from '../device/phone';
import { once } from '../util/once';
import { type ChatClient, ChatError, type ChatEvent, type ChatUser, type UserEvent } from './chat-client';

/** Holds the app's one chat client, from the moment at which somebody's chat opens. */
@Service()
export class SbInstanceService {
  private readonly phone = inject(Phone);
  private readonly injector = inject(Injector);
  private client?: ChatClient;
  private unregisterPush?: () => Promise<void>;

  readonly channelEvents$ = new Subject<ChatEvent>();
  readonly userEvents$ = new Subject<UserEvent>();

  readonly load = once(async () => {
    const client = this.injector.get<ChatClient>((await loadChatClient()) as Type<ChatClient>);
    client.channelEvents$.subscribe(this.channelEvents$);
    client.userEvents$.subscribe(this.userEvents$);
    return (this.client = client);
  });

  constructor() {
    this.addStateHandler();
  }

  get instance(): ChatClient {
    if (!this.client) throw new ChatError('The chat is not connected');
    return this.client;
  }

  get currentUser(): ChatUser | null {
    return this.client?.currentUser ?? null;
  }

  /** What has to be done once before the connection closes, while the chat still knows the person. */
  set addUnregisterPushNotificationFn(unregisterPush: (() => Promise<void>) | undefined) {
    this.unregisterPush = unregisterPush;
  }

  /** Disconnects also when the push messages can't be stopped. */
  async disconnectUser(): Promise<void> {
    const { unregisterPush } = this;
    this.unregisterPush = undefined;
    try {
      await unregisterPush?.();
    } finally {
      await this.client?.disconnect();
    }
  }

  addStateHandler(): void {
    this.phone.resume$.subscribe(() => this.client?.setForeground(true));
    this.phone.pause$.subscribe(() => this.client?.setForeground(false));
  }
}
