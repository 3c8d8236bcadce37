import { type AlertOptions, OverlaysService } from './overlays.service';

/** For overlays that are only played: they tell of failures by their `alert`, in the words of the real ones. */
export const toldFailures = {
  tellFailure: OverlaysService.prototype.tellFailure,
  tellOnce(this: { alert(options: AlertOptions): unknown }, options: AlertOptions): unknown {
    return this.alert(options);
  },
};
