import { inject, Service } from '@angular/core';
import { defer, EMPTY, filter, merge, Observable, of, retry, share, takeUntil } from 'rxjs';
import { ActionCableService } from './action-cable.service';

/** The back end has let the app into a channel. */
export class Joined {
  constructor(
    /** After a break: what happened until then went unheard. */
    readonly isAgain: boolean,
    /** Sends an action to the channel. */
    readonly perform: (action: string, data?: object) => void,
  ) {}
}

type Parameters = Record<string, unknown>;

const nextTryMs = 30_000;

/** The back end's live channels as streams. */
@Service()
export class LiveChannels {
  private readonly actionCable = inject(ActionCableService);
  private readonly channels = new Map<string, Observable<unknown>>();

  /**
   * What arrives on a channel with these parameters. The app is subscribed to it for as long as somebody listens, once
   * for all who do. `joined` is told when the subscription stands, and again after each break. The stream never fails,
   * and completes when the session ends.
   */
  messages<Message>(name: string, parameters: Parameters = {}, joined?: (channel: Joined) => void) {
    return defer(() => {
      const key = JSON.stringify([name, parameters]);
      if (!this.channels.has(key)) this.channels.set(key, this.open(name, parameters));
      return this.channels.get(key)!;
    }).pipe(
      filter((message): message is Message => {
        if (message instanceof Joined) joined?.(message);
        return !(message instanceof Joined);
      }),
    );
  }

  private open(name: string, parameters: Parameters): Observable<unknown> {
    let standing: Joined | undefined;
    const shared = new Observable<unknown>(listener => {
      const subscription = this.actionCable.subscribeToChannel(name, parameters, {
        joined: channel => {
          standing = new Joined(!!standing, (action, data) => channel.perform(action, data));
          listener.next(standing);
        },
        received: message => listener.next(message),
      });
      subscription.catch(failure => listener.error(failure));
      return () => {
        standing = undefined;
        subscription.then(
          channel => this.actionCable.removeChannel(channel),
          () => {},
        );
      };
    }).pipe(retry({ delay: nextTryMs }), takeUntil(this.actionCable.disconnected$), share());
    // Who listens later finds the subscription standing.
    return merge(
      defer(() => (standing ? of(new Joined(false, standing.perform)) : EMPTY)),
      shared,
    );
  }
}
