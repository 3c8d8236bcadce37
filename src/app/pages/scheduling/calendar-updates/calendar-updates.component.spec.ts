import { TestBed } from '@angular/core/testing';
import { Phone } from '@core/device/phone';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { SchedulingDialogsService } from '@domains/scheduling/scheduling-dialogs.service';
import { SchedulingService } from '@domains/scheduling/scheduling.service';
import { SessionLiveUpdateService } from '@domains/scheduling/session-live-update.service';
import { attendee, playScheduling, session } from '@domains/scheduling/sessions.fixture';
import { AuthService } from '@core/session';
import { TimesheetsService } from '@domains/timesheets/timesheets.service';
import { NavController } from '@ionic/angular/nav-controller';
import { Subject } from 'rxjs';
import { CalendarUpdatesComponent } from './calendar-updates.component';

const from = (name: string, startingAt: string) =>
  session({
    derivedUniqueId: name,
    startingAt,
    scheduledEventAttendees: [attendee(name, 'yes'), attendee('Ana', 'not_responded')],
  });

it('keeps to what waits, and goes when nothing does or another screen takes over', async () => {
  const [updates, closes] = [new Subject<void>(), new Subject<void>()];
  const scheduling = playScheduling('Ana');
  const getScheduledEvents = vi.fn();
  const closeModal = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthService, useValue: { userIs: () => true } },
      { provide: NavController, useValue: {} },
      playOverlays({ closeModal }),
      { provide: Phone, useValue: {} },
      {
        provide: SchedulingService,
        useValue: { ...scheduling, getScheduledEvents, onActionCloseWaitingFroReplyModal: () => closes },
      },
      { provide: SchedulingDialogsService, useValue: {} },
      { provide: SessionLiveUpdateService, useValue: { listenToLiveUpdate$: () => updates } },
      { provide: TimesheetsService, useValue: {} },
    ],
  });
  const fixture = TestBed.createComponent(CalendarUpdatesComponent);
  fixture.componentRef.setInput('scheduledEvents', [from('Joan', '2027-01-05T09:00:00+11:00')]);
  const names = async () => {
    await new Promise(done => setTimeout(done));
    await fixture.whenStable();
    const headings = (fixture.nativeElement as HTMLElement).querySelectorAll('app-event-card h4');
    return [...headings].map(({ textContent }) => textContent!.trim());
  };
  expect(await names()).toEqual(['Joan K']);

  const [later, earlier] = [from('Joan', '2027-01-05T09:00:00+11:00'), from('Mara', '2027-01-05T08:00:00+11:00')];
  getScheduledEvents.mockResolvedValueOnce([later, earlier]);
  updates.next();
  expect(await names()).toEqual(['Mara K', 'Joan K']);
  getScheduledEvents.mockRejectedValueOnce([]);
  scheduling.changes.tell();
  expect(await names()).toEqual(['Mara K', 'Joan K']);
  expect(closeModal).not.toHaveBeenCalled();

  getScheduledEvents.mockResolvedValueOnce([]);
  scheduling.changes.tell();
  await names();
  expect(closeModal.mock.calls).toEqual([[undefined, 'calendarUpdates']]);
  closes.next();
  expect(closeModal).toHaveBeenCalledTimes(2);
});
