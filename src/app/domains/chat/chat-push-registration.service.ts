import { inject, Service } from '@angular/core';
import { describeFailure } from '@core/api';
import { filter, firstValueFrom, of, type Subscription, switchMap, take, timeout } from 'rxjs';
import { ChatService } from './chat.service';
import type { ChatUser, PushService } from './chat-client';
import { SbInstanceService } from './sb-instance.service';

const chatOpensMs = 10_000;

/** Has the chat service push a person's messages to the phone while they are signed in. */
@Service()
export class ChatPushRegistration {
  private readonly chatService = inject(ChatService);
  private readonly sbInstanceService = inject(SbInstanceService);

  /** Chat pushes need a chat user, and there is none before the first conversation. */
  follow(service: PushService, token: string): Subscription {
    return this.chatService
      .getConversationExists()
      .pipe(
        filter(Boolean),
        take(1),
        switchMap(() => this.chatService.getSendBirdUser()),
        filter(Boolean),
      )
      .subscribe(() => void this.register(service, token));
  }

  /** After a sign-out without a network the last person's messages still come. */
  endLeft(): Promise<void> {
    return this.chatService.endLeftPushes();
  }

  /** A message that starts the app comes before the chat is open. */
  getChatUser(): Promise<ChatUser | null> {
    const connected = this.chatService.getSendBirdUser().pipe(filter(Boolean));
    return firstValueFrom(connected.pipe(timeout({ first: chatOpensMs, with: () => of(null) })));
  }

  private async register(service: PushService, token: string): Promise<void> {
    this.sbInstanceService.addUnregisterPushNotificationFn = () =>
      report('Chat pushes are off', this.sbInstanceService.unregisterPush(service, token));
    await report('Chat pushes are on', this.sbInstanceService.registerPush(service, token));
  }
}

async function report(text: string, work: Promise<void>): Promise<void> {
  try {
    await work;
    console.log(text);
  } catch (failure) {
    console.error(`${text}: failed`, describeFailure(failure));
  }
}
