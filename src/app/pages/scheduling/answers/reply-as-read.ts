import { inject } from '@angular/core';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';
import type { ScheduledEvent } from '@domains/scheduling/planned-session';
import { SchedulingService } from '@domains/scheduling/scheduling.service';
import type { ScheduledEventRsvpUpdate } from '@domains/scheduling/session-changes.generated';

/** Sends a yes or no to a session as the person read it. Nothing when it has changed since, of which they are told. */
export function injectReplyAsRead() {
  const schedulingService = inject(SchedulingService);
  const overlays = inject(OverlaysService);
  return async (read: ScheduledEvent, attributes: ScheduledEventRsvpUpdate) => {
    const session = await overlays.busy('Loading...', async () => {
      if (!(await schedulingService.isAsShown(read))) return undefined;
      const changed = await schedulingService.updateScheduledEventRsvp(read.derivedUniqueId, attributes);
      if (!changed) throw new Error('The back end gave no session');
      return changed;
    });
    if (session) return session;
    const text = 'It is not as it was when you opened it. Please read it again before you answer.';
    await (
      await overlays.alert(notice('This session has changed', text))
    ).closed;
    return undefined;
  };
}
