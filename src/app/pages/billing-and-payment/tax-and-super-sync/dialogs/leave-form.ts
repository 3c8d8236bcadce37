import { inject } from '@angular/core';
import { OverlaysService } from '@core/overlays/overlays.service';
import { SingleFlight } from '@core/util/single-flight';

/** Made once as a field: every way out of a dialog that saves nothing. Who has changed something in it is asked first. */
export function injectLeaveForm(hasChanges: () => boolean, close: () => Promise<unknown>): () => Promise<void> {
  const overlays = inject(OverlaysService);
  const leaving = new SingleFlight();
  const header = 'Discard unsaved changes?';
  const question = { header, message: '', yes: 'DISCARD', no: 'GO BACK', isYesFirst: true };
  return () =>
    leaving.run(async () => {
      if (!hasChanges() || (await overlays.ask(question))) await close();
    });
}
