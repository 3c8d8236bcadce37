import { inject, Injector, runInInjectionContext, Service } from '@angular/core';
import { distinctUntilChanged, filter, merge, Subscription, take } from 'rxjs';
import { describeFailure } from '../api';
import { DeviceAppService } from '../device/device-app.service';
import { Phone, type PushMessage } from '../device/phone';
import { ServicesProvider } from '../rest/services-provider';
import { AuthService, SessionEndedError } from '../session';
import { jsonRecord } from '../util/json-record';
import { Turns } from '../util/turns';
import type { PushData } from './base-notification';

/** A message as the chat service pushes it. */
interface ChatPush extends Record<string, unknown> {
  message?: string;
  push_title?: string;
  recipient?: { id: string };
}

/** Registers the phone for push messages while somebody is signed in, and hands each message to its handler. */
@Service()
export class NotificationProvider {
  private readonly phone = inject(Phone);
  private readonly auth = inject(AuthService);
  private readonly servicesProvider = inject(ServicesProvider);
  private readonly deviceApp = inject(DeviceAppService);
  private readonly injector = inject(Injector);

  /** The push token that the back end knows. */
  private registrationId?: string;
  private apnsToken?: string;
  /** Of the last message; phones deliver some twice. */
  private notId?: PushMessage['notId'];
  /** All that is listened to during one session. */
  private subscription = Subscription.EMPTY;
  /** The sign-out could not end the pushes, as without a network. */
  private isLeft = false;
  /** A new token must not be fetched while the old registration is still being deleted. */
  private readonly turns = new Turns();

  init(): void {
    this.auth.userAuthStatusSubject.pipe(distinctUntilChanged()).subscribe(isSignedIn => {
      // Staff who act as somebody else must not get that person's messages.
      if (!this.phone.isNative || this.auth.userIs('Admin', true)) return;
      if (isSignedIn) this.registerPush();
      else void this.unregisterPush();
    });
    merge(this.phone.network$.pipe(filter(isConnected => isConnected)), this.phone.resume$).subscribe(() => {
      if (this.isLeft && !this.auth.isUserLoggedIn()) void this.unregisterPush();
    });
    // What nobody listened to, the phone would keep for whoever signs in next.
    this.phone.push.messages$.subscribe(message => {
      if (!this.auth.isUserLoggedIn() || this.auth.userIs('Admin', true)) return;
      if (message.sendbird) void this.processSendbirdNotification(message.sendbird);
      else void this.processNotification(message);
    });
  }

  private registerPush(): void {
    this.subscription = new Subscription();
    if (this.phone.os !== 'ios') return void this.registerDevice();
    this.subscription.add(
      this.phone.push.apnsToken$.pipe(filter(Boolean), take(1)).subscribe({
        next: token => {
          this.apnsToken = token;
          void this.registerDevice();
        },
        error: failure => console.error("Apple's push token did not come", describeFailure(failure)),
      }),
    );
    void this.askForPermission();
  }

  private async registerDevice(): Promise<void> {
    try {
      const asked = Promise.all([this.turns.take(() => this.phone.push.getToken()), this.deviceApp.getInfo()]);
      const [token, device] = await this.auth.inThisSession(asked);
      if (token === this.registrationId) return;
      this.registrationId = token;
      void this.askForPermission();
      void this.followChat();
      await this.servicesProvider.registerDevice(token, device);
    } catch (failure) {
      if (!(failure instanceof SessionEndedError)) {
        console.error('Failed to register for push messages', describeFailure(failure));
      }
    }
  }

  private async unregisterPush(): Promise<void> {
    console.log('We are unregistering from push!');
    this.registrationId = undefined;
    this.subscription.unsubscribe();
    const failed = (text: string) => (failure: unknown) => {
      this.isLeft = true;
      console.error(text, describeFailure(failure));
    };
    this.isLeft = false;
    await Promise.all([
      this.turns.take(() => this.phone.push.unregister()).catch(failed('Failed to unregister Firebase push')),
      this.getChatPushes()
        .then(chat => chat.endLeft())
        .catch(failed('Chat pushes are off: failed')),
    ]);
  }

  private async askForPermission(): Promise<void> {
    try {
      if (!(await this.phone.push.hasPermission())) await this.phone.push.requestPermission();
    } catch (failure) {
      console.error('Failed to ask for the permission to notify', describeFailure(failure));
    }
  }

  private async processNotification(message: PushMessage): Promise<void> {
    const { notId } = message;
    if (notId !== undefined && notId === this.notId) return;
    this.notId = notId;
    const { title, body } = (this.phone.os === 'ios' && message.aps?.alert) || message;
    await this.process({ payload: jsonRecord(message.payload), title, message: body });
  }

  private async processSendbirdNotification(content: unknown): Promise<void> {
    const item = (typeof content === 'string' ? jsonRecord(content) : content) as ChatPush;
    const me = this.auth.getUser()?.custom.user_uid;
    const chatUser = await this.auth.inThisSession(this.getChatUser()).catch(() => null);
    if (chatUser?.userId !== me || (item.recipient && item.recipient.id !== me)) {
      console.log('User mismatch when processing sendbird notification');
      return;
    }
    const title = item.push_title || 'New message';
    await this.process({ payload: { kind: 'sendbird', item }, title, message: item.message });
  }

  /** A kind that this version of the app doesn't know does nothing. */
  private async process(pushData: PushData): Promise<void> {
    const { notificationClasses } = await import('@domains/notification-classes');
    const Notification = notificationClasses.get(pushData.payload.kind);
    if (Notification) await runInInjectionContext(this.injector, () => new Notification(pushData)).process();
  }

  private async followChat(): Promise<void> {
    const { subscription } = this;
    const isApple = this.phone.os === 'ios';
    const token = (isApple ? this.apnsToken : this.registrationId) ?? '';
    try {
      const chat = await this.getChatPushes();
      if (!subscription.closed) subscription.add(chat.follow(isApple ? 'apns' : 'fcm', token));
    } catch (failure) {
      console.error('Chat pushes are on: failed', describeFailure(failure));
    }
  }

  private async getChatUser() {
    return (await this.getChatPushes()).getChatUser();
  }

  private async getChatPushes() {
    const { ChatPushRegistration } = await import('@domains/chat/chat-push-registration.service');
    return this.injector.get(ChatPushRegistration);
  }
}
