import { Component, input } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { setClock } from '@core/dates';
import { Phone } from '@core/device/phone';
import { FeatureFlagFacade } from '@core/flags/feature-flag.facade';
import { playOverlays } from '@core/overlays/overlays.fixture';
import type { ScheduledEvent } from '@domains/scheduling/planned-session';
import { AuthService } from '@core/session';
import { TimesheetsService } from '@domains/timesheets/timesheets.service';
import { NavController } from '@ionic/angular/nav-controller';
import { vi } from 'vitest';
import { TimeComponent } from '@shared/date-fields/time.component';
import { AttachmentsComponent } from '../attachments/attachments.component';
import type { SupportHours } from '../support-hours';
import { TimesheetFormComponent } from './timesheet-form.component';
import { UnsentHoursService } from './unsent-hours.service';

@Component({ selector: 'app-attachments', template: '' })
class NoPhotosComponent {
  readonly allowDelete = input();
  readonly editMode = input();
  readonly selectedImages = input();
  readonly timesheetId = input();
}

const newTimesheet = vi.fn();
const alert = vi.fn();
const tellFailure = vi.fn();
const unsentHours = { find: vi.fn(), keep: vi.fn(), forget: vi.fn() };
let flags: Record<string, boolean> = {};

const agreement = {
  id: '5',
  otherUser: {},
  agreementRates: [{ id: '51', rateCents: 4550, rateName: 'Weekday' }],
  travelExpenseFlag: true,
};
const session = {
  derivedUniqueId: 's-1',
  startingAt: '2027-01-05T09:00:00+11:00',
  endingAt: '2027-01-05T11:00:00+11:00',
} as ScheduledEvent;
const fresh = { agreement, consumer: {}, rate: '$0.00', total: '$0.00' } as unknown as SupportHours;
const saved = {
  ...fresh,
  id: '8003',
  deliveredStartTime: '2027-01-05T09:00:00+10:00',
  deliveredEndTime: '2027-01-05T11:00:00+10:00',
  agreementRateId: '51',
  total: '$90.00',
  shiftNote: { description: 'n'.repeat(150) },
} as SupportHours;

beforeEach(() => {
  vi.useFakeTimers();
  vi.resetAllMocks();
  flags = {};
  setClock('2027-01-06T12:00:00+11:00');
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthService, useValue: { userIs: (type: string) => type === 'carer' } },
      { provide: FeatureFlagFacade, useValue: { isFeatureEnabled: () => Promise.resolve(flags) } },
      { provide: NavController, useValue: {} },
      { provide: Phone, useValue: {} },
      playOverlays({ alert, tellFailure }),
      {
        provide: TimesheetsService,
        useValue: { newTimesheet, showRadezuvUveBanner: () => false, expressPayStatus: () => undefined },
      },
      { provide: UnsentHoursService, useValue: unsentHours },
    ],
  }).overrideComponent(TimesheetFormComponent, {
    remove: { imports: [AttachmentsComponent] },
    add: { imports: [NoPhotosComponent] },
  });
});

afterEach(() => {
  vi.useRealTimers();
  setClock();
});

async function show(inputs: Record<string, unknown>) {
  const fixture = TestBed.createComponent(TimesheetFormComponent);
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  const settle = async (ms = 600) => {
    fixture.detectChanges();
    await vi.advanceTimersByTimeAsync(ms);
    fixture.detectChanges();
  };
  await settle(0);
  const { componentInstance: form } = fixture;
  return { fixture, form, settle, controls: form.form.controls };
}

const refusal = (validation: Record<string, string>) => ({
  graphQLErrors: [{ message: 'Refused', extensions: { code: 'VALIDATION_ERROR', validation } }],
});

it('gives back saved hours as they were, on a phone in another zone', async () => {
  setClock('2027-01-06T12:00:00+08:00', 'Australia/Perth');
  const { form, settle } = await show({ timesheet: saved });
  await settle();
  expect(form.formattedParams()).toMatchObject({
    startTime: '2027-01-04T23:00:00.000Z',
    endTime: '2027-01-05T01:00:00.000Z',
    agreementId: '5',
    agreementRateId: '51',
    id: '8003',
    incidentDate: null,
    incidentReportToOrg: null,
    kmTravelled: 0,
  });
});

it('shows only the amounts that belong to the entries', async () => {
  const answers: ((result: Partial<SupportHours>) => void)[] = [];
  newTimesheet.mockImplementation(() => new Promise(answer => answers.push(answer)));
  const { form, settle, controls } = await show({ timesheet: fresh, scheduleEventDetail: session });
  await settle();
  controls.km_travel.setValue('10');
  form['onKilometresChange']();
  await settle(0);
  expect(newTimesheet.mock.lastCall![0].attributes).toMatchObject({ kmTravelled: 10, scheduledEventUniqueId: 's-1' });
  expect(form.amounts()).toBe('asked');
  answers[1]!({ total: '$110.00', feePercentage: '99%', kmTravelled: 10 });
  answers[0]!({ total: '$100.00' });
  await settle(0);
  expect([form.record().total, form.record().feePercentage, form.amounts()]).toEqual(['$110.00', undefined, 'current']);

  controls.km_travel.setValue('12,5');
  form['onKilometresChange']();
  await settle();
  expect([controls.km_travel.valid, form.amounts()]).toEqual([false, 'unknown']);
  expect(newTimesheet).toHaveBeenCalledTimes(2);
});

it('warns of an unusual length after a change of time, not of kilometres', async () => {
  newTimesheet.mockResolvedValue({ warnings: ['Very long'] });
  const { form, settle } = await show({ timesheet: fresh, scheduleEventDetail: session });
  await settle();
  expect(alert).toHaveBeenCalledOnce();
  expect(alert.mock.calls[0]![0]).toMatchObject({
    header: 'Are you sure?',
    message: expect.stringContaining('\nVery long.\n'),
  });
  form['onKilometresChange']();
  await settle();
  expect(alert).toHaveBeenCalledOnce();

  // Who types on before the answer is warned all the same.
  form['recomputeSoon']();
  form['onKilometresChange']();
  await settle();
  expect(alert).toHaveBeenCalledTimes(2);
});

it('lets people pick the next time before it warns of an unusual length', async () => {
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      observe() {}
      disconnect() {}
    },
  ); // for the notes, which are drawn here
  newTimesheet.mockResolvedValue({ warnings: ['Very long'] });
  const { fixture, form, settle } = await show({ timesheet: fresh, scheduleEventDetail: session });
  await settle(50); // draws the first fields
  const field: TimeComponent = fixture.debugElement.query(By.directive(TimeComponent)).componentInstance;
  field.isOpen.set(true);
  await settle();
  expect([newTimesheet.mock.calls.length, alert.mock.calls.length]).toEqual([1, 0]);
  form['recomputeSoon'](); // another time is picked
  field.isOpen.set(false);
  await settle(100);
  expect(alert).not.toHaveBeenCalled();
  await settle();
  expect(alert).toHaveBeenCalledOnce();
});

it('marks the kilometres only with what is said of them, until an answer comes', async () => {
  newTimesheet.mockRejectedValueOnce(refusal({ endTime: 'End time must be after the start time' }));
  const { form, settle, controls } = await show({ timesheet: saved });
  await settle();
  expect(tellFailure).toHaveBeenCalledWith(expect.anything(), 'End time must be after the start time');
  expect([controls.km_travel.valid, form.amounts()]).toEqual([true, 'failed']);

  newTimesheet.mockRejectedValueOnce(refusal({ kmTravelled: 'Too far' }));
  form['onKilometresChange']();
  await settle(0);
  expect([controls.km_travel.valid, tellFailure.mock.calls.length]).toEqual([false, 1]);
  newTimesheet.mockResolvedValueOnce({ total: '$90.00' });
  form['recomputeSoon']();
  await settle();
  expect([controls.km_travel.valid, form.amounts()]).toEqual([true, 'current']);
});

it('fills in an end that is missing, and leaves one that is there', async () => {
  const { form, controls } = await show({ timesheet: fresh });
  controls.start_date.setValue('2027-01-05T00:00');
  form['onStartChange']();
  controls.start_time.setValue('2027-01-06T09:00');
  form['onStartChange']();
  expect(controls.end_date.value).toBe('2027-01-05T00:00');
  controls.start_time.setValue('2027-01-06T10:00');
  form['onStartChange']();
  expect(controls.end_time.value).toBe('2027-01-06T09:00');
});

it('asks for an incident report after a yes, also where the record has none', async () => {
  flags = { _workers__mandatory_incident_report: true };
  const { form, settle, controls } = await show({ timesheet: fresh });
  await settle(0);
  expect([controls.isIncidentRequired.valid, form.isIncidentMissing()]).toEqual([false, false]);
  controls.isIncidentRequired.setValue(true);
  expect(form.isIncidentMissing()).toBe(true);
  form.record.update(record => ({
    ...record,
    incidentReport: { incidentDate: '05/01/2027', incidentTime: '09:05 am' },
  }));
  expect(form.isIncidentMissing()).toBe(false);
});

it('keeps what was typed of new hours, takes it up again, and keeps nothing of a correction', async () => {
  newTimesheet.mockResolvedValue({});
  const type = async ({ settle, controls }: Awaited<ReturnType<typeof show>>) => {
    await settle();
    controls.shift_notes.markAsDirty();
    controls.shift_notes.setValue('Half a sentence');
    await settle();
  };
  await type(await show({ timesheet: saved }));
  expect(unsentHours.keep).not.toHaveBeenCalled();
  const first = await show({ timesheet: fresh, isNew: true });
  await type(first);
  first.fixture.destroy();
  expect(unsentHours.forget).not.toHaveBeenCalled();

  const [place, entries] = unsentHours.keep.mock.lastCall!;
  unsentHours.find.mockImplementation(async asked => (asked === place ? entries : undefined));
  const { controls, form, settle } = await show({ timesheet: fresh, isNew: true });
  await settle();
  expect(controls.shift_notes.value).toBe('Half a sentence');
  await form.forgetEntries();
  expect(unsentHours.forget).toHaveBeenCalledExactlyOnceWith(place);
});

it('leaves the entries alone when only photos arrive', async () => {
  newTimesheet.mockResolvedValue({});
  const { fixture, settle, controls } = await show({ timesheet: saved });
  controls.shift_notes.setValue('Half a sentence');
  fixture.componentRef.setInput('timesheet', { ...saved, attachments: [{ id: '1' }], canDeleteAssets: true });
  await settle();
  expect(controls.shift_notes.value).toBe('Half a sentence');
});
