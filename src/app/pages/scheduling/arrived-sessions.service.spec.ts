import { TestBed } from '@angular/core/testing';
import type { ScheduledEvent } from '@domains/scheduling/planned-session';
import { SchedulingService } from '@domains/scheduling/scheduling.service';
import { parseRecurrenceDetail } from '@domains/scheduling/session-detail';
import { attendee, playScheduling, requested, rule, session } from '@domains/scheduling/sessions.fixture';
import { expect, it } from 'vitest';
import { ArrivedSessionsService } from './arrived-sessions.service';

const weekly = { isRecurring: true, recurringRules: rule('weekly', { days: ['Thursday', 'Monday'] }) };
const with_ = (...scheduledEventAttendees: ScheduledEvent['scheduledEventAttendees'] & object) => ({
  scheduledEventAttendees,
});

it.each<[string, Partial<ScheduledEvent>, Partial<ScheduledEvent>, boolean]>([
  ['the same', {}, {}, true],
  ['another time', {}, { startingAt: '2027-01-05T09:30:00+11:00' }, false],
  ['another day', {}, { startingAt: '2027-01-06T09:00:00+11:00', endingAt: '2027-01-06T11:00:00+11:00' }, false],
  [
    'a series that begins after its chosen start',
    weekly,
    {
      ...weekly,
      recurringRules: rule('weekly', { days: ['Monday', 'Thursday'] }),
      startingAt: '2027-01-07T09:00:00+11:00',
      endingAt: '2027-01-07T11:00:00+11:00',
    },
    true,
  ],
  ['a series in place of one session', {}, weekly, false],
  ['a series on fewer days', weekly, { ...weekly, recurringRules: rule('weekly', { days: ['Monday'] }) }, false],
  ['one with somebody else', {}, with_(attendee('Mara', 'yes'), attendee('Joan', 'yes')), false],
  ['one that was declined', {}, with_(attendee('Mara', 'yes'), attendee('Ana', 'no')), false],
  [
    'one that waits for another time',
    {},
    with_(attendee('Mara', 'yes'), attendee('Ana', 'yes', requested('pending'))),
    false,
  ],
])('%s in the calendar: has it arrived?', async (_, planned, standing, hasArrived) => {
  const scheduling = {
    ...playScheduling('Mara'),
    getScheduledEventsByDateRange: async () => ({ scheduledEvents: [session(standing)] }),
  };
  TestBed.configureTestingModule({ providers: [{ provide: SchedulingService, useValue: scheduling }] });
  const found = await TestBed.inject(ArrivedSessionsService).find(parseRecurrenceDetail(session(planned)), 'Ana');
  expect(!!found).toBe(hasArrived);
});
