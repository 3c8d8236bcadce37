import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { ServicesProvider } from '@core/rest/services-provider';
import { AuthService } from '@core/session';
import { EMPTY, of } from 'rxjs';
import { OpenTimesheetsTab, TimesheetsTabResolver } from './timesheets-tab.resolver';

it.each<[string, boolean, object | undefined, string, boolean]>([
  ['a worker without any hours', true, { approved: 0, pending: 0 }, 'approved', true],
  ['a worker with hours that wait', true, { approved: 0, pending: 1 }, 'delivered', false],
  ['a worker with approved hours only', true, { approved: 4, pending: 0 }, 'approved', false],
  ['a worker whose counts could not be read', true, {}, 'approved', false],
  ['a worker without an answer', true, undefined, 'delivered', false],
  ['a client', false, { approved: 4, pending: 0 }, 'delivered', false],
])('%s starts with the right list', async (_, isCarer, count, filter, showCustomBlankSlate) => {
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthService, useValue: { userIs: () => isCarer } },
      { provide: ServicesProvider, useValue: { getTimesheetCount: () => (count ? of(count) : EMPTY) } },
      { provide: Router, useValue: { currentNavigation: () => null } },
    ],
  });
  const detail = TestBed.runInInjectionContext(() => TimesheetsTabResolver(null!, null!));
  expect(await detail).toEqual({ filter, showCustomBlankSlate });
});

it('asks for nothing when the tab is open already', async () => {
  const getTimesheetCount = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthService, useValue: { userIs: () => true } },
      { provide: ServicesProvider, useValue: { getTimesheetCount } },
      { provide: Router, useValue: { currentNavigation: () => null } },
    ],
  });
  TestBed.inject(OpenTimesheetsTab).isOpen = true;
  await TestBed.runInInjectionContext(() => TimesheetsTabResolver(null!, null!));
  expect(getTimesheetCount).not.toHaveBeenCalled();
});
