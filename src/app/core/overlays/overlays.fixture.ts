import type { Provider } from '@angular/core';
import { type AlertOptions, OverlaysService } from './overlays.service';

type Parts = Partial<Record<keyof OverlaysService, unknown>>;

/**
 * Overlays that nobody sees. Work runs without a cover; questions and failures come through `alert`, in the words of the
 * real ones. What a test doesn't play may not open.
 */
export function playOverlays(parts: Parts = {}): Provider {
  const { ask, offerRetry, tellFailure } = OverlaysService.prototype;
  const played = {
    ask,
    offerRetry,
    tellFailure,
    tellOnce(this: { alert(options: AlertOptions): unknown }, options: AlertOptions): unknown {
      return this.alert(options);
    },
    busy: (_: unknown, work: () => Promise<unknown>) => work(),
    ...parts,
  };
  return { provide: OverlaysService, useValue: played };
}
