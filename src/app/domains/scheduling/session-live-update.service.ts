import { inject, Service } from '@angular/core';
import { map, merge, type Observable, Subject } from 'rxjs';
import { asWritten, type DateTime, dateText, fromDayText, onDevice, weekOf } from '@core/dates';
import { Phone } from '@core/device/phone';
import { LiveChannels } from '@core/live/live-channels';
import type { ScheduledEvent } from './planned-session';
import { SchedulingService } from './scheduling.service';

export interface SessionUpdate {
  action: 'created_event' | 'accepted_event' | 'declined_event' | 'cancelled_event' | 'edited_event';
  derived_unique_id: string;
}

/** Tells all that show sessions when to read them anew. */
@Service()
export class SessionLiveUpdateService {
  private readonly liveChannels = inject(LiveChannels);
  private readonly schedulingService = inject(SchedulingService);
  private readonly phone = inject(Phone);

  readonly LIVE_CALENDAR_UPDATE_CHANNEL = 'UpdateEventChannel';

  /**
   * What the other person has changed. After a break of the live connection that may be anything, and while the app was
   * away another day may have begun, or a session have ended: both count as an edit.
   */
  listenToLiveUpdate$(): Observable<SessionUpdate> {
    const anything: SessionUpdate = { action: 'edited_event', derived_unique_id: '' };
    const missed = new Subject<SessionUpdate>();
    const messages = this.liveChannels.messages<SessionUpdate>(this.LIVE_CALENDAR_UPDATE_CHANNEL, {}, ({ isAgain }) => {
      if (isAgain) missed.next(anything);
    });
    return merge(missed, messages, this.phone.resume$.pipe(map(() => anything)));
  }

  /** Whether it can change what the week of this day shows: an edit moves sessions, and what is gone may have stood there. */
  async isAboutWeekOf(day: DateTime, { action, derived_unique_id }: SessionUpdate): Promise<boolean> {
    if (action === 'edited_event') return true;
    try {
      const event = await this.schedulingService.getScheduleEventDetail(derived_unique_id);
      const { start, end } = weekOf(day);
      return !event || this.isScheduledEventWithinRange(event, dateText(start, 'daySent'), dateText(end, 'daySent'));
    } catch {
      return false;
    }
  }

  /** Whether it may take place between two days, written as "05/01/2027". A repeating one may on any day of its time. */
  isScheduledEventWithinRange(event: ScheduledEvent, from: string, to: string): boolean {
    const [first, last] = [fromDayText(from), fromDayText(to).endOf('day')];
    const start = onDevice(event.startingAt);
    const { recurrenceType, untilTime } = event.recurringRules ?? {};
    if (start > last) return false;
    if (!recurrenceType || recurrenceType === 'one_off') return start >= first;
    // Its last day is a day of the calendar, whatever the phone's clock.
    return !untilTime || asWritten(untilTime).toISODate()! >= first.toISODate()!;
  }
}
