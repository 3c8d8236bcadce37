import { inject, Service } from '@angular/core';
import { merge, type Observable, Subject } from 'rxjs';
import { fromDayText, onDevice } from '../dates';
import { LiveChannels } from '../live/live-channels';
import type { ScheduledEvent } from './planned-session';

export interface SessionUpdate {
  action: 'created_event' | 'accepted_event' | 'declined_event' | 'cancelled_event' | 'edited_event';
  derived_unique_id: string;
}

/** Tells open calendars what the other person has changed. */
@Service()
export class SessionLiveUpdateService {
  private readonly liveChannels = inject(LiveChannels);

  readonly LIVE_CALENDAR_UPDATE_CHANNEL = 'UpdateEventChannel';

  /** After a break of the live connection anything may have changed, which counts as an edit. */
  listenToLiveUpdate$(): Observable<SessionUpdate> {
    const missed = new Subject<SessionUpdate>();
    const messages = this.liveChannels.messages<SessionUpdate>(this.LIVE_CALENDAR_UPDATE_CHANNEL, {}, ({ isAgain }) => {
      if (isAgain) missed.next({ action: 'edited_event', derived_unique_id: '' });
    });
    return merge(missed, messages);
  }

  /** Whether it may take place between two days, written as "05/01/2027". A repeating one may on any day of its time. */
  isScheduledEventWithinRange(event: ScheduledEvent, from: string, to: string): boolean {
    const [first, last] = [fromDayText(from), fromDayText(to).endOf('day')];
    const start = onDevice(event.startingAt);
    const { recurrenceType, untilTime } = event.recurringRules ?? {};
    if (start > last) return false;
    if (!recurrenceType || recurrenceType === 'one_off') return start >= first;
    return !untilTime || onDevice(untilTime).endOf('day') >= first;
  }
}
