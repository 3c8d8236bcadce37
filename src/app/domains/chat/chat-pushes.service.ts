import { inject, Service } from '@angular/core';
import { StorageService } from '@core/storage/storage.service';
import { Turns } from '@core/util/turns';
import type { ChatClient, PushService } from './chat-client';

/** What it takes to get the phone off the chat's list again, also after the person has signed out. */
interface Registration {
  userId: string;
  sessionToken: string;
  service: PushService;
  token: string;
}

/**
 * Knows whose chat messages are pushed to this phone. A sign-out without a network leaves the phone on the chat's list:
 * it is taken off as soon as that is possible, and before anybody else's chat opens.
 */
@Service()
export class ChatPushes {
  private readonly storage = inject(StorageService);
  /** The end of a registration must not overtake its beginning. */
  private readonly turns = new Turns();

  begin(client: ChatClient, registration: Registration): Promise<void> {
    return this.turns.take(async () => {
      await this.storage.set('chatPushes', registration);
      await client.registerPushToken(registration.service, registration.token);
    });
  }

  /** Only with its newest token is the chat still reached after a sign-out without a network. */
  renew(userId: string, sessionToken: string): Promise<void> {
    return this.turns.take(async () => {
      const registration = await this.storage.get<Registration>('chatPushes');
      if (registration?.userId === userId) await this.storage.set('chatPushes', { ...registration, sessionToken });
    });
  }

  end(client: ChatClient, { service, token }: Pick<Registration, 'service' | 'token'>): Promise<void> {
    return this.turns.take(async () => {
      await client.unregisterPushToken(service, token);
      await this.storage.remove('chatPushes');
    });
  }

  /** Whose messages still come, though somebody else, or nobody, is signed in. */
  async leftBy(userId?: string): Promise<Registration | null> {
    await this.storage.ready();
    const registration = await this.storage.get<Registration>('chatPushes');
    return registration?.userId === userId ? null : registration;
  }

  /** Connects for a moment as the person who has left. */
  async endLeft(client: ChatClient, { userId, sessionToken, ...registration }: Registration): Promise<void> {
    try {
      await client.connect(userId, async () => sessionToken);
      await this.end(client, registration);
    } catch (failure) {
      if (!isRefusal(failure)) throw failure;
      console.error('The chat refuses to forget the phone');
      await this.storage.remove('chatPushes');
    } finally {
      await client.disconnect();
    }
  }
}

/** Trying again would not help. The chat's own refusals have numbers from 400000. */
function isRefusal(failure: unknown): boolean {
  const { status = 0, code = 0 } = failure as { status?: number; code?: number };
  return (status >= 400 && status < 500) || (code >= 400_000 && code < 500_000);
}
