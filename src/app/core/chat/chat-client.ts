import type { Observable } from 'rxjs';

export interface ChatUser {
  /** The `uid` of a person of the marketplace. */
  userId: string;
  nickname: string;
}

/** Whose push token it is: Apple's service or Firebase. */
export type PushService = 'apns' | 'fcm';

/** What the app asks of its chat service. One connection at a time. */
export interface ChatClient {
  readonly currentUser: ChatUser | null;
  /** How many messages the connected person has not read: when the connection stands, and at each change. */
  readonly unreadCount$: Observable<number>;

  connect(userId: string): Promise<ChatUser>;
  /** Without a connection it does nothing. */
  disconnect(): Promise<void>;

  /** Lets the chat service push the connected person's messages to this phone. */
  registerPushToken(service: PushService, token: string): Promise<void>;
  unregisterPushToken(service: PushService, token: string): Promise<void>;
}
