import { inject, Service } from '@angular/core';
import type { ChatClient, ChatUser } from './chat-client';
import { SandboxChatClient } from './sandbox-chat-client';

/** Holds the app's one chat client. */
@Service()
export class SbInstanceService {
  readonly instance: ChatClient = inject(SandboxChatClient);
  private unregisterPush?: () => Promise<void>;

  get currentUser(): ChatUser | null {
    return this.instance.currentUser;
  }

  /** What has to be done once before the connection closes, while the chat still knows the person. */
  set addUnregisterPushNotificationFn(unregisterPush: (() => Promise<void>) | undefined) {
    this.unregisterPush = unregisterPush;
  }

  async disconnectUser(): Promise<void> {
    const { unregisterPush } = this;
    this.unregisterPush = undefined;
    await unregisterPush?.();
    await this.instance.disconnect();
  }
}
