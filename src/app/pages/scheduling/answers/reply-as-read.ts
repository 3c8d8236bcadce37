import { inject } from '@angular/core';
import { isNotFound } from '@core/api';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';
import { isDeepEqual } from '@core/util/equality';
import type { ScheduledEvent } from '@domains/scheduling/planned-session';
import { SchedulingService } from '@domains/scheduling/scheduling.service';
import type { ScheduledEventRsvpUpdate } from '@domains/scheduling/session-changes.generated';

type Answered = NonNullable<Awaited<ReturnType<SchedulingService['updateScheduledEventRsvp']>>>;

/** Resolves when the person has read that the other one was quicker. */
export function injectTellChanged() {
  const overlays = inject(OverlaysService);
  return async (text = 'It is not as it was when you opened it. Please read it again before you answer.') => {
    await (
      await overlays.alert(notice('This session has changed', text))
    ).closed;
  };
}

/** Sends a yes or no to a session as the person read it. Nothing when it has changed since, of which they are told. */
export function injectReplyAsRead() {
  const schedulingService = inject(SchedulingService);
  const overlays = inject(OverlaysService);
  const tellChanged = injectTellChanged();

  const send = async (read: ScheduledEvent, attributes: ScheduledEventRsvpUpdate) => {
    try {
      if (!(await schedulingService.isAsShown(read))) return undefined;
      const changed = await schedulingService.updateScheduledEventRsvp(read.derivedUniqueId, attributes);
      if (!changed) throw new Error('The back end gave no session');
      return changed;
    } catch (failure) {
      if (isNotFound(failure)) return undefined;
      throw failure;
    }
  };

  return async (read: ScheduledEvent, attributes: ScheduledEventRsvpUpdate) => {
    const session = await overlays.busy('Loading...', () => send(read, attributes));
    if (!session) await tellChanged();
    else if (!isAnsweredAsRead(read, session, attributes.rsvp)) {
      await tellChanged(
        'It was changed just before your answer arrived. Please send a message if you would have answered otherwise.',
      );
    }
    return session;
  };
}

/** The other one may have moved or cancelled it while the answer was on its way. */
function isAnsweredAsRead(read: ScheduledEvent, answered: Answered, rsvp: ScheduledEventRsvpUpdate['rsvp']): boolean {
  const [before, now] = [read, answered].map(({ startingAt, endingAt }) => [startingAt, endingAt].map(Date.parse));
  const isMoved = !isDeepEqual(before, now);
  const isOff = rsvp === 'yes' && !!answered.scheduledEventAttendees?.some(attendee => attendee.rsvp === 'no');
  return !isMoved && !isOff;
}
