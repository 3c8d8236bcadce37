import { Component, forwardRef, input, output } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { FeatureFlagFacade } from '@core/flags/feature-flag.facade';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { FeedbackService } from '@domains/feedback/feedback.service';
import { TimesheetsService } from '@domains/timesheets/timesheets.service';
import { TabsService } from '@domains/unread/tabs.service';
import { NavController } from '@ionic/angular/nav-controller';
import { Subject } from 'rxjs';
import { vi } from 'vitest';
import { TimesheetFormComponent } from '../form/timesheet-form.component';
import { ShiftNotesService } from '../shift-notes/shift-notes.service';
import { TimesheetsViewPage } from './timesheets-view.page';

const news = new Subject<{ timesheets: number }>();
const getById = vi.fn();
const update = vi.fn();
const approve = vi.fn();
const pop = vi.fn();
const alert = vi.fn();
const ask = vi.fn();
const tellFailure = vi.fn();

@Component({
  selector: 'app-timesheets-form',
  template: '',
  providers: [{ provide: TimesheetFormComponent, useExisting: forwardRef(() => FormComponent) }],
})
class FormComponent {
  readonly hideEditButtons = input();
  readonly timesheet = input();
  readonly isFormValid = output<boolean>();
  readonly check = () => true;
  readonly record = () => ({});
  readonly formattedParams = () => ({ kmTravelled: 8 });
  readonly uploadAttachments = () => Promise.resolve();
  readonly showTimesheetError = tellFailure;
  readonly healthOrMoodChangeForm = () => undefined;
}

const hours = {
  id: '8003',
  isPending: true,
  canEditApproved: true,
  warnEdit: false,
  rate: '$45.00',
  deliveredHoursAndMinutes: '2 hrs 0 mins',
};

async function show(type: 'carer' | 'consumer') {
  TestBed.configureTestingModule({
    providers: [
      { provide: ActivatedRoute, useValue: { snapshot: { paramMap: new Map([['id', '8003']]) } } },
      { provide: AnalyticsService, useValue: { track: vi.fn() } },
      { provide: AuthService, useValue: { userIs: (one: string) => one === type } },
      { provide: FeatureFlagFacade, useValue: { isFeatureEnabled: () => Promise.resolve({}) } },
      { provide: FeedbackService, useValue: {} },
      { provide: NavController, useValue: { pop } },
      { provide: ShiftNotesService, useValue: { getAttachments: () => Promise.resolve(null) } },
      { provide: TabsService, useValue: { unreadBroadcaster: () => news } },
      { provide: TimesheetsService, useValue: { approve, getById, update } },
      playOverlays({ alert, ask, tellFailure }),
    ],
  }).overrideComponent(TimesheetsViewPage, {
    set: {
      imports: [FormComponent],
      template: '@if (timesheet(); as hours) { <app-timesheets-form [timesheet]="hours" /> }',
    },
  });
  const fixture = TestBed.createComponent(TimesheetsViewPage);
  const settle = async () => {
    await new Promise(done => setTimeout(done));
    fixture.detectChanges();
  };
  fixture.componentInstance.ionViewWillEnter();
  await settle();
  return { page: fixture.componentInstance, settle };
}

it('asks before it undoes an approval that came while the hours were edited', async () => {
  getById.mockResolvedValue(hours);
  const { page, settle } = await show('carer');
  page['edit']();
  await settle();
  expect([page['hideEditButtons'](), ask.mock.calls.length]).toEqual([false, 0]);

  getById.mockResolvedValue({ ...hours, isPending: false, warnEdit: true });
  news.next({ timesheets: 1 });
  await settle();
  ask.mockResolvedValue(false);
  page['update']();
  await settle();
  expect(ask.mock.calls.map(([{ message }]) => message)).toEqual([expect.stringContaining('re-approval')]);
  expect([update.mock.calls.length, page['hideEditButtons']()]).toEqual([0, false]);

  ask.mockResolvedValue(true);
  page['update']();
  await settle();
  expect(update).toHaveBeenCalledExactlyOnceWith({ id: '8003', attributes: { kmTravelled: 8 } });
});

it('edits nothing older than what the back end has', async () => {
  getById.mockResolvedValueOnce(hours).mockRejectedValueOnce(new Error('down'));
  const { page, settle } = await show('carer');
  page['edit']();
  await settle();
  expect([page['hideEditButtons'](), tellFailure.mock.calls.length]).toEqual([true, 1]);

  getById.mockResolvedValueOnce({ ...hours, rate: '$50.00' });
  page['edit']();
  await settle();
  expect([page['hideEditButtons'](), page['timesheet']()?.rate]).toEqual([false, '$50.00']);
});

it('leaves hours that the worker has deleted, once the client has read so', async () => {
  pop.mockResolvedValue(true);
  alert.mockResolvedValue({ closed: Promise.resolve({}) });
  getById.mockResolvedValueOnce(hours);
  const { page, settle } = await show('consumer');
  getById.mockRejectedValue([{ message: '', extensions: { code: 'NOT_FOUND' } }]);
  page['approve']();
  await settle();
  expect(alert.mock.calls.map(([{ message }]) => message)).toEqual(['There is nothing left to answer.']);
  expect([approve.mock.calls.length, pop.mock.calls.length, tellFailure.mock.calls.length]).toEqual([0, 1, 0]);
});
