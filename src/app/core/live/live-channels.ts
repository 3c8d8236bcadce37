import { inject, Service } from '@angular/core';
import { Observable } from 'rxjs';
import { ActionCableService } from './action-cable.service';

/** The back end's live channels as streams. */
@Service()
export class LiveChannels {
  private readonly actionCable = inject(ActionCableService);

  /**
   * What arrives on a channel. The app is subscribed to it for as long as somebody listens to the stream; `joined` is
   * told when the subscription stands, and again after each break. Without a live connection the stream fails.
   */
  messages<Message>(name: string, parameters: Record<string, unknown> = {}, joined?: () => void): Observable<Message> {
    return new Observable(listener => {
      listener.add(this.actionCable.broadcaster.on<Message>(name).subscribe(listener));
      const subscription = this.actionCable.subscribeToChannel(name, parameters, joined);
      subscription.catch(failure => listener.error(failure));
      return () => {
        subscription.then(
          channel => this.actionCable.removeChannel(channel),
          () => {},
        );
      };
    });
  }
}
