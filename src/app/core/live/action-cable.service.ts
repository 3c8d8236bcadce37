import { inject, Service } from '@angular/core';
import { environment } from '@env';
import type { Consumer, Subscription } from '@rails/actioncable';
import { distinctUntilChanged, exhaustMap, firstValueFrom, forkJoin, Subject, takeUntil, takeWhile, timer } from 'rxjs';
import { ApiService, describeFailure } from '../api';
import { DeviceAppService } from '../device/device-app.service';
import { AuthService } from '../session';

/** `perform` sends an action to the channel. */
export type ChannelSubscription = Pick<Subscription, 'perform' | 'unsubscribe'>;

/** What comes of a subscription. */
export interface ChannelListener {
  received(message: unknown): void;
  /** The back end has let the subscription in; it says so again after each break. */
  joined?(channel: ChannelSubscription): void;
}

/** The client's types leave these out. */
interface Connection extends Consumer {
  readonly connection: { isOpen(): boolean; isActive(): boolean; webSocket?: WebSocket };
  readonly subscriptions: Consumer['subscriptions'] & { subscriptions: Subscription[] };
}

const waitMs = 5000;

/** The one live connection to the back end. Features hear it through `LiveChannels`. */
@Service()
export class ActionCableService {
  private readonly api = inject(ApiService);
  private readonly deviceApp = inject(DeviceAppService);

  readonly host = `${environment.actionCableUrl}/cable`;
  actionCableIsCurrentlyConnecting = false;
  /** Belongs to the running session: it is made with a token of that session, and sign-out drops it. */
  private cable?: Connection;
  private address = '';
  /** It waits for the first subscription, which opens the socket. */
  private isTokenNew = false;
  private readonly disconnected = new Subject<void>();
  /** The session has ended, and every subscription with it. */
  readonly disconnected$ = this.disconnected.asObservable();

  constructor() {
    inject(AuthService)
      .userAuthStatusSubject.pipe(distinctUntilChanged())
      .subscribe(isSignedIn => (isSignedIn ? void this.connect() : this.disconnect()));
  }

  async connect(): Promise<void> {
    if (this.actionCableIsCurrentlyConnecting || this.isTokenNew || this.cable?.connection.isOpen()) return;
    this.actionCableIsCurrentlyConnecting = true;
    await this.connectToHost();
    this.actionCableIsCurrentlyConnecting = false;
  }

  disconnect(): void {
    this.disconnected.next();
    const cable = this.cable;
    this.cable = undefined;
    this.isTokenNew = false;
    if (!cable) return;
    for (const subscription of cable.subscriptions.subscriptions) subscription.unsubscribe();
    cable.disconnect();
    // The client leaves a socket alone that is still opening.
    cable.connection.webSocket?.addEventListener('open', () => cable.disconnect());
  }

  removeChannel(subscription: ChannelSubscription): void {
    subscription.unsubscribe();
  }

  /** Gets a new token, and with it the connection. Its socket opens with the first subscription. */
  async connectToHost(): Promise<void> {
    try {
      const request = this.api.get$<{ token: string }>('/api/v1/user/cable_token.json', { auth: true });
      const both = forkJoin([import('@rails/actioncable'), request]).pipe(takeUntil(this.disconnected));
      const answers = await firstValueFrom(both, { defaultValue: undefined });
      if (!answers) return;
      const [{ createConsumer }, { token }] = answers;
      this.address = `${this.host}?token=${encodeURIComponent(token)}`;
      this.cable ??= createConsumer(() => {
        this.isTokenNew = false;
        return this.address;
      }) as Connection;
      if (this.cable.subscriptions.subscriptions.length) this.cable.connect();
      else this.isTokenNew = true;
    } catch (failure) {
      console.error('action cable connection error', describeFailure(failure));
    }
  }

  /** Rejects when there is no connection, or when the session ends before there is one. */
  async subscribeToChannel(
    channel: string,
    parameters: Record<string, unknown>,
    listener: ChannelListener,
  ): Promise<ChannelSubscription> {
    while (!this.cable?.connection.isActive()) {
      if (!this.actionCableIsCurrentlyConnecting) {
        await this.connect();
        break;
      }
      await firstValueFrom(timer(waitMs).pipe(takeUntil(this.disconnected)));
    }
    const { cable } = this;
    const mobile_info = await this.deviceApp.getInfo();
    if (!cable || cable !== this.cable) throw new Error('There is no live connection');
    const subscription: ChannelSubscription = cable.subscriptions.create(
      { channel, ...parameters, room: '', mobile_info },
      {
        connected: () => listener.joined?.(subscription),
        received: message => listener.received(message),
        rejected: () => console.error('The back end refuses the live channel', channel),
        disconnected: ({ willAttemptReconnect }) => {
          if (!willAttemptReconnect && cable === this.cable) this.connectAgain();
        },
      },
    );
    return subscription;
  }

  /**
   * The client opens a lost connection again by itself, but with the token that it has. After a long break the back
   * end refuses that one for good.
   */
  private connectAgain(): void {
    timer(waitMs, waitMs)
      .pipe(
        takeUntil(this.disconnected),
        exhaustMap(() => this.connect()),
        takeWhile(() => !this.cable?.connection.isActive()),
      )
      .subscribe();
  }
}
