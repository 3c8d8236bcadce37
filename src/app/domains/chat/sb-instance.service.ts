import { inject, Injector, Service, type Type } from '@angular/core';
import { Subject } from 'rxjs';
import { loadChatClient } from '../../../environments/chat-client';
import { describeFailure } from '@core/api';
import { Phone } from '@core/device/phone';
import { once } from '@core/util/once';
import {
  type ChatClient,
  ChatError,
  type ChatEvent,
  type ChatUser,
  type PushService,
  type UserEvent,
} from './chat-client';
import { ChatPushes } from './chat-pushes.service';

/** Holds the app's one chat client, from the moment at which somebody's chat opens. */
@Service()
export class SbInstanceService {
  private readonly phone = inject(Phone);
  private readonly injector = inject(Injector);
  private readonly pushes = inject(ChatPushes);
  private client?: ChatClient;
  private sessionToken = '';
  private beforeEnd?: () => Promise<void>;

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
  set addUnregisterPushNotificationFn(unregister: (() => Promise<void>) | undefined) {
    this.beforeEnd = unregister;
  }

  async connectUser(userId: string, getToken: () => Promise<string>): Promise<ChatUser> {
    await this.endLeftPushes(userId);
    const client = await this.load();
    return client.connect(userId, async () => {
      this.sessionToken = await getToken();
      // Not awaited: a registration under way may itself be waiting for the token.
      this.pushes
        .renew(userId, this.sessionToken)
        .catch(failure => console.error('The new chat token is not kept', describeFailure(failure)));
      return this.sessionToken;
    });
  }

  /** Lets the chat push the connected person's messages to this phone. */
  async registerPush(service: PushService, token: string): Promise<void> {
    const { userId } = this.instance.currentUser!;
    await this.pushes.begin(this.instance, { userId, sessionToken: this.sessionToken, service, token });
  }

  async unregisterPush(service: PushService, token: string): Promise<void> {
    await this.pushes.end(this.instance, { service, token });
  }

  /** Nobody else's messages come to the phone of this person, or of nobody. There must be no connection. */
  async endLeftPushes(userId?: string): Promise<void> {
    const left = await this.pushes.leftBy(userId);
    if (left) await this.pushes.endLeft(await this.load(), left);
  }

  /** Disconnects also when the push messages can't be stopped. */
  async disconnectUser(): Promise<void> {
    const { beforeEnd } = this;
    this.beforeEnd = undefined;
    try {
      await beforeEnd?.();
    } finally {
      await this.client?.disconnect();
    }
  }

  addStateHandler(): void {
    this.phone.resume$.subscribe(() => this.client?.setForeground(true));
    this.phone.pause$.subscribe(() => this.client?.setForeground(false));
  }
}
