import { HttpErrorResponse } from '@angular/common/http';
import { Component, forwardRef, input, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AgreementsService } from '@domains/agreements/agreements.service';
import { Phone } from '@core/device/phone';
import { putModalAround } from '@core/overlays/modal.fixture';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { TimesheetsService } from '@domains/timesheets/timesheets.service';
import { EMPTY } from 'rxjs';
import { vi } from 'vitest';
import { TimesheetFormComponent } from '../form/timesheet-form.component';
import { UnsentHoursService } from '../form/unsent-hours.service';
import { TimesheetsNewComponent } from './timesheets-new.component';

const steps: string[] = [];
const step = (name: string) => vi.fn(() => Promise.resolve(void steps.push(name)));
const create = vi.fn();
const update = vi.fn();
const findLogged = vi.fn();
const getOrganisationTerms = vi.fn();
const track = vi.fn();
const kept = new Map<string, unknown>();
const unsentHours = {
  find: (place: string) => Promise.resolve(kept.get(place)),
  keep: (place: string, entries: unknown) => Promise.resolve(void kept.set(place, JSON.parse(JSON.stringify(entries)))),
};
const hours = (start: string, end: string) => ({
  agreementId: '5',
  startTime: `2027-01-05T${start}:00.000Z`,
  endTime: `2027-01-05T${end}:00.000Z`,
  scheduledEventUniqueId: undefined,
});
const overlays = { alert: vi.fn(), modal: vi.fn(), tellFailure: vi.fn() };

@Component({
  selector: 'app-timesheets-form',
  template: '',
  providers: [{ provide: TimesheetFormComponent, useExisting: forwardRef(() => FormComponent) }],
})
class FormComponent {
  readonly isNew = input();
  readonly scheduleEventDetail = input();
  readonly timesheet = input();
  isComplete = true;
  readonly isIncidentMissing = signal(false);
  readonly flags = signal({ isIncidentMandatory: true });
  readonly record = signal({ incidentReport: { incidentDate: '05/01/2027' } });
  readonly forgetEntries = step('forgotten');
  readonly uploadAttachments = step('photos');
  readonly showTimesheetError = step('refused');
  readonly healthOrMoodChangeForm = () => ({ addOrUpdateSupportHealthChange: step('health') });
  formattedParams = () => hours('09:00', '11:00');
  check = () => this.isComplete;
}

beforeEach(() => {
  vi.resetAllMocks();
  steps.length = 0;
  kept.clear();
  overlays.alert.mockImplementation(({ message }: { message: string }) =>
    Promise.resolve(steps.push(message.slice(0, 34))),
  );
  overlays.modal.mockResolvedValue({ closed: Promise.resolve({ data: 'cancelled' }) });
  create.mockResolvedValue({
    id: '8101',
    workerFirstDelivered: true,
    deliveredHoursAndMinutes: '2 hrs 30 mins',
    rate: '$40.00',
  });
  TestBed.configureTestingModule({
    providers: [
      { provide: AgreementsService, useValue: { getOrganisationTerms } },
      { provide: AnalyticsService, useValue: { track } },
      { provide: AuthService, useValue: { isUserLoggedIn$: EMPTY } },
      { provide: Phone, useValue: {} },
      playOverlays(overlays),
      { provide: TimesheetsService, useValue: { create, findLogged, update } },
      { provide: UnsentHoursService, useValue: unsentHours },
    ],
  }).overrideComponent(TimesheetsNewComponent, {
    remove: { imports: [TimesheetFormComponent] },
    add: { imports: [FormComponent] },
  });
});

function show() {
  const fixture = TestBed.createComponent(TimesheetsNewComponent);
  putModalAround(fixture, step('closed'));
  fixture.componentRef.setInput('timesheet', {
    agreement: { otherUser: { id: '7', uuid: 'u-7', fullName: 'Mara Kemp' } },
  });
  fixture.detectChanges();
  return {
    fixture,
    modal: fixture.componentInstance,
    form: fixture.componentInstance['form']() as unknown as FormComponent,
  };
}

it('logs hours once, and then all that belongs to them', async () => {
  const { modal } = show();
  await Promise.all([modal['createNew'](), modal['createNew']()]);
  expect(create).toHaveBeenCalledExactlyOnceWith({ attributes: hours('09:00', '11:00') });
  expect(steps).toEqual(['forgotten', 'health', 'photos', 'Support hours and incident report ', 'closed']);
  expect(track.mock.calls.map(([event]) => event)).toEqual([
    'worker_timesheet',
    'worker_first_timesheet',
    'Incident Reported',
    'Support Session Submitted',
  ]);
  expect(track.mock.calls[0]![1]).toEqual({ member_type: 'worker', value_hours: 2.5, value_DC: 105 });
});

it('sends nothing while something is missing', async () => {
  const { modal, form } = show();
  form.isComplete = false;
  await modal['createNew']();
  expect(getOrganisationTerms).not.toHaveBeenCalled();
});

it.each([
  [{ status: 'pending', isShowingTermPopup: true, contentOfTerms: 'Be kind.' }, 1],
  [{ status: 'accepted', isShowingTermPopup: true, contentOfTerms: 'Be kind.' }, 0],
  [{ status: 'pending', isShowingTermPopup: true, contentOfTerms: '' }, 0],
  [null, 0],
])('with the terms %j it shows them %i times, and logs the hours whatever is answered', async (terms, times) => {
  getOrganisationTerms.mockResolvedValue(terms);
  await show().modal['createNew']();
  expect(overlays.modal).toHaveBeenCalledTimes(times);
  expect(create).toHaveBeenCalledOnce();
});

it('stays open with the entries when the back end fails, and can be sent again', async () => {
  const { modal } = show();
  getOrganisationTerms.mockRejectedValueOnce([]);
  await modal['createNew']();
  expect(overlays.tellFailure).toHaveBeenCalledWith([], 'Error fetching terms. Please try again later.');
  create.mockRejectedValueOnce({ graphQLErrors: [{ message: 'Too many hours' }] });
  await modal['createNew']();
  expect(steps).toEqual(['refused']);
  await modal['createNew']();
  expect(steps).toContain('closed');
});

it.each([
  ['as they were', hours('09:00', '11:00'), 1, 0],
  ['corrected', hours('09:00', '11:30'), 1, 1],
  ['with others of the same day', hours('13:00', '15:00'), 2, 0],
])('sends hours %s after their answer was lost and the form has gone', async (_, next, created, corrected) => {
  const first = show();
  create.mockRejectedValueOnce({ graphQLErrors: [], cause: new HttpErrorResponse({ status: 0 }) });
  findLogged.mockRejectedValueOnce(new Error('no line')).mockResolvedValue({ id: '8101' });
  await first.modal['createNew']();
  expect(steps).toEqual(['refused']);
  first.fixture.destroy();

  const { modal, form } = show();
  form.formattedParams = () => next;
  await modal['createNew']();
  expect([create.mock.calls.length, update.mock.calls.length]).toEqual([created, corrected]);
  expect(steps).toContain('closed');
});
