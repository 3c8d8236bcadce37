import { inject, Service } from '@angular/core';
import { OverlaysService } from '@core/overlays/overlays.service';
import { actionFailed } from '@core/overlays/texts';
import { SingleFlight } from '@core/util/single-flight';
import { ShortlistService } from './shortlist.service';

/** What a press on a worker's bookmark does, wherever it stands: every open list shows the new state. */
@Service()
export class ShortlistingService {
  private readonly overlays = inject(OverlaysService);
  private readonly shortlistService = inject(ShortlistService);
  private readonly flight = new SingleFlight();

  add(shortlistProfileId: string, mechanism: string | null = null): Promise<void> {
    return this.change(() => this.shortlistService.createShortlist({ shortlistProfileId, mechanism }));
  }

  remove(shortlistProfileId: string): Promise<void> {
    return this.change(() => this.shortlistService.deleteShortlist({ shortlistProfileId }));
  }

  private change(send: () => ReturnType<ShortlistService['createShortlist']>): Promise<void> {
    return this.flight.run(async () => {
      try {
        await this.overlays.busy('Loading...', send);
      } catch (failure) {
        await this.overlays.tellFailure(failure, actionFailed);
      }
    });
  }
}
