import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { ApiService } from '@core/api';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { TimesheetsService } from '@domains/timesheets/timesheets.service';
import { SchedulingService } from './scheduling.service';
import { attendee, session } from './sessions.fixture';

const track = vi.fn();
const gqlQuery = vi.fn();
const gqlMutation = vi.fn();

function create() {
  TestBed.configureTestingModule({
    providers: [
      { provide: AnalyticsService, useValue: { track } },
      { provide: ApiService, useValue: { gqlQuery, gqlMutation } },
      { provide: AuthService, useValue: { getUser: () => ({ custom: { id: 'Ana' } }) } },
    ],
  });
  return TestBed.inject(SchedulingService);
}

it('leaves out what the person declined, not what the other one did', async () => {
  const [own, other] = [
    session({ derivedUniqueId: 'own', scheduledEventAttendees: [attendee('Mara', 'yes'), attendee('Ana', 'no')] }),
    session({ derivedUniqueId: 'other', scheduledEventAttendees: [attendee('Mara', 'no'), attendee('Ana', 'yes')] }),
  ];
  gqlQuery.mockResolvedValueOnce({ scheduledEventsByDateRange: { scheduledEvents: [own, other] } });
  const week = await create().getScheduledEventsByDateRange('2027-01-03T13:00:00.000Z', '2027-01-10T12:59:59.999Z');
  expect(week.scheduledEvents.map(({ derivedUniqueId }) => derivedUniqueId)).toEqual(['other']);
});

it('asks for what waits for an answer unless the rest is wanted, too', async () => {
  gqlQuery.mockResolvedValue({ scheduledEvents: { nodes: [] } });
  const scheduling = create();
  await scheduling.getScheduledEvents(false);
  await scheduling.getScheduledEvents(true);
  expect(gqlQuery.mock.calls.slice(-2).map(([, variables]) => variables)).toEqual([
    { notResponded: true },
    { notResponded: false },
  ]);
});

it('tells who shows sessions of each change, also when its answer may have been lost', async () => {
  const [scheduling, told] = [create(), vi.fn()];
  scheduling.changes.all$.subscribe(told);
  gqlMutation.mockRejectedValueOnce({ graphQLErrors: [] });
  await expect(scheduling.deleteScheduledEventRescheduleRequest('9')).rejects.toBeDefined();
  gqlMutation.mockResolvedValue({});
  await scheduling.createSessionsFromAgreement('3');
  TestBed.inject(TimesheetsService).changes.tell(); // a session says whether its hours are logged
  expect(told).toHaveBeenCalledTimes(3);
});

it('tells the analytics side of a change once for each of the two', () => {
  const scheduling = create();
  scheduling.sendSegmentEvent('Session Planned', null, 'chat');
  const scheduledEventAttendees = [{ user: { id: '7' } }, { user: { id: '8' } }];
  const written = { derivedUniqueId: '6_2027-01-05', isRecurring: true, startingAt: '2027-01-05T09:00:00+11:00' };
  scheduling.sendSegmentEvent('Session Planned', { ...written, agreementId: '3', scheduledEventAttendees }, 'chat');
  const properties = {
    agreement_id: '3',
    event_id: '6_2027-01-05',
    source: 'chat',
    occurrence: 'recurring',
    occurrence_start: '2027-01-05T09:00:00+11:00',
    request_status: null,
  };
  const target = AnalyticsServicesNameEnum.SEGMENT_SERVICE;
  expect(track.mock.calls).toEqual(['7', '8'].map(user_id => ['Session Planned', { ...properties, user_id }, target]));
});
