import { inject, Service } from '@angular/core';
import { Broadcaster } from './broadcaster';

export interface ChannelSubscription {
  /** Sends an action to the channel. */
  perform(action: string, data?: object): void;
}

/** The one live connection to the back end. What arrives on a channel is broadcast under the channel's name. */
@Service()
export class ActionCableService {
  readonly broadcaster = inject(Broadcaster);

  subscribeToChannel(_name: string, _parameters: Record<string, unknown> = {}): Promise<ChannelSubscription> {
    return Promise.reject(new Error('There is no live connection'));
  }

  removeChannel(_subscription: ChannelSubscription): void {}
}
