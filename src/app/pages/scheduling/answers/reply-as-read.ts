import { inject } from '@angular/core';
import { Delivery, isNotFound } from '@core/api';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';
import type { ScheduledEvent } from '@domains/scheduling/planned-session';
import { SchedulingService } from '@domains/scheduling/scheduling.service';
import type { ScheduledEventRsvpUpdate } from '@domains/scheduling/session-changes.generated';
import { ArrivedSessionsService } from '../arrived-sessions.service';

type Answered = NonNullable<Awaited<ReturnType<SchedulingService['updateScheduledEventRsvp']>>>;

/** Resolves when the person has read that the other one was quicker. All who show sessions read them anew. */
export function injectTellChanged() {
  const overlays = inject(OverlaysService);
  const { changes } = inject(SchedulingService);
  return async (text = 'It is not as it was when you opened it. Please read it again before you answer.') => {
    changes.tell();
    await (
      await overlays.alert(notice('This session has changed', text))
    ).closed;
  };
}

/**
 * Sends a yes or no to a session as the person read it. Nothing when it has changed since, of which they are told. One for
 * each question: it remembers when an answer of the back end was lost, and doesn't take the person's own no for a change.
 */
export function injectReplyAsRead() {
  const schedulingService = inject(SchedulingService);
  const overlays = inject(OverlaysService);
  const arrivedSessions = inject(ArrivedSessionsService);
  const tellChanged = injectTellChanged();
  const delivery = new Delivery<Answered | undefined>();

  const send = async (read: ScheduledEvent, attributes: ScheduledEventRsvpUpdate) => {
    try {
      return await delivery.run(
        async () => {
          if (!(await schedulingService.isAsShown(read))) return undefined;
          const changed = await schedulingService.updateScheduledEventRsvp(read.derivedUniqueId, attributes);
          if (!changed) throw new Error('The back end gave no session');
          return changed;
        },
        async () => arrivedSessions.findOwn(read.derivedUniqueId, own => own?.rsvp === attributes.rsvp),
      );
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
  const isMoved = Date.parse(read.startingAt) !== Date.parse(answered.startingAt);
  const isOff = rsvp === 'yes' && !!answered.scheduledEventAttendees?.some(attendee => attendee.rsvp === 'no');
  return !isMoved && !isOff;
}
