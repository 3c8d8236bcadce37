import { TestBed } from '@angular/core/testing';
import { setClock } from '@core/dates';
import { Phone } from '@core/device/phone';
import { playOverlays } from '@core/overlays/overlays.fixture';
import type { ScheduledEvent } from '@domains/scheduling/planned-session';
import { SchedulingDialogsService } from '@domains/scheduling/scheduling-dialogs.service';
import { SchedulingService } from '@domains/scheduling/scheduling.service';
import { attendee, playScheduling, session } from '@domains/scheduling/sessions.fixture';
import { TimesheetsService } from '@domains/timesheets/timesheets.service';
import { AuthService } from '@core/session';
import { EventCardComponent } from './event-card.component';

const logged = {
  __typename: 'PlannedSupportSession' as const,
  title: null,
  description: null,
  supportHours: [{ id: '8' }],
};
const declined = [attendee('Mara', 'no'), attendee('Ana', 'yes')];

async function show(isCarer: boolean, container?: string, more: Partial<ScheduledEvent> = {}) {
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthService, useValue: { userIs: () => isCarer } },
      { provide: SchedulingService, useValue: playScheduling('Ana') },
      { provide: SchedulingDialogsService, useValue: {} },
      { provide: TimesheetsService, useValue: {} },
      { provide: Phone, useValue: {} },
      playOverlays(),
    ],
  });
  const fixture = TestBed.createComponent(EventCardComponent);
  fixture.componentRef.setInput('eventDetail', session(more));
  fixture.componentRef.setInput('container', container);
  await fixture.whenStable();
  return fixture.nativeElement as HTMLElement;
}

afterEach(() => setClock());

it.each<[string, boolean, string | undefined, Partial<ScheduledEvent>, boolean]>([
  ['a worker on the home tab', true, 'dashboard', {}, true],
  ['a worker in the week', true, 'event-list', {}, true],
  ['a worker elsewhere', true, undefined, {}, false],
  ['a client', false, 'dashboard', {}, false],
  ['a worker before the end', true, 'dashboard', { endingAt: '2027-01-05T11:31:00+11:00' }, false],
  ['a worker who has logged them', true, 'dashboard', { scheduleType: logged }, false],
  ['a worker whose client cancelled', true, 'dashboard', { scheduledEventAttendees: declined }, false],
])('offers support hours to %s', async (_, isCarer, container, more, isOffered) => {
  setClock('2027-01-05T11:30:00+11:00');
  const card = await show(isCarer, container, more);
  expect(!!card.querySelector('zelvo-button')).toBe(isOffered);
});

it('tells screen readers all that it shows, in one sentence', async () => {
  setClock('2027-01-05T08:00:00+11:00');
  const label = (card: HTMLElement) => card.querySelector('button')!.getAttribute('aria-label');
  const cancelled = await show(true, 'dashboard', { scheduledEventAttendees: declined });
  expect(label(cancelled)).toBe(
    'Support session with Mara, planned on 5 January 2027 9:00 am to 11:00 am. Mara cancelled session.',
  );
  TestBed.resetTestingModule();
  expect(label(await show(true, 'dashboard', { scheduleType: logged }))).toMatch(/11:00 am\. Hours submitted$/);
});
