import { inject, Service } from '@angular/core';
import { describeFailure } from '@core/api';
import {
  defer,
  EMPTY,
  filter,
  firstValueFrom,
  type Observable,
  of,
  retry,
  type Subscription,
  switchMap,
  take,
  timeout,
  timer,
} from 'rxjs';
import { ChatService } from './chat.service';
import type { ChatUser, PushService } from './chat-client';
import { SbInstanceService } from './sb-instance.service';

const chatOpensMs = 10_000;
const mostTries = 5;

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
        switchMap(user => (user ? this.register(service, token) : EMPTY)),
      )
      .subscribe(() => console.log('Chat pushes are on'));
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

  private register(service: PushService, token: string): Observable<void> {
    this.sbInstanceService.addUnregisterPushNotificationFn = () => this.unregister(service, token);
    return defer(() => this.sbInstanceService.registerPush(service, token)).pipe(
      retry({
        delay: (failure, tries) => {
          console.error('Chat pushes are on: failed', describeFailure(failure));
          return tries < mostTries ? timer(1000 * 4 ** tries) : EMPTY;
        },
      }),
    );
  }

  private async unregister(service: PushService, token: string): Promise<void> {
    try {
      await this.sbInstanceService.unregisterPush(service, token);
      console.log('Chat pushes are off');
    } catch (failure) {
      console.error('Chat pushes are off: failed', describeFailure(failure));
    }
  }
}
