import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { JobFilterAlertsService } from '@domains/job-alerts/job-filter-alerts.service';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { beforeEach, expect, it, vi } from 'vitest';
import { JobFilterActionConfirmationComponent } from './job-filter-action-confirmation.component';
import { JobFilterSuccessMsgComponent } from './job-filter-success-msg.component';

const search = { search_jobs: { suburb: 'Newtown NSW 2042' } };
const alert = { id: '7', location: 'Newtown NSW 2042' };
const service = { create: vi.fn() };
const overlays = { closePopover: vi.fn(), popover: vi.fn(), tellFailure: vi.fn() };
let fixture: ComponentFixture<JobFilterActionConfirmationComponent>;

beforeEach(async () => {
  vi.resetAllMocks();
  TestBed.configureTestingModule({
    providers: [{ provide: JobFilterAlertsService, useValue: service }, playOverlays(overlays)],
  });
  fixture = TestBed.createComponent(JobFilterActionConfirmationComponent);
  fixture.componentRef.setInput('action', 'create');
  fixture.componentRef.setInput('jobFilter', alert);
  fixture.componentRef.setInput('currentFilters', search);
  await fixture.whenStable();
});

const press = (name: string) =>
  [...(fixture.nativeElement as HTMLElement).querySelectorAll('ion-button')]
    .find(({ textContent }) => textContent?.trim() === name)!
    .click();

it('makes a search an alert once, hands it over, and says where alerts are kept', async () => {
  service.create.mockResolvedValue(alert);
  press('Yes, please');
  press('Yes, please');
  await vi.waitFor(() =>
    expect(overlays.popover).toHaveBeenCalledWith(expect.objectContaining({ component: JobFilterSuccessMsgComponent })),
  );
  expect(service.create.mock.calls).toEqual([[search]]);
  expect(overlays.closePopover.mock.calls).toEqual([[alert]]);
});

it('closes with nothing when the alert could not be made, and tells so', async () => {
  const failure = new Error('Out of order');
  service.create.mockRejectedValue(failure);
  press('Yes, please');
  await vi.waitFor(() =>
    expect(overlays.tellFailure).toHaveBeenCalledWith(failure, 'Unable to perform action. Please try again later'),
  );
  expect(overlays.closePopover.mock.calls).toEqual([[undefined]]);
  expect(overlays.popover).not.toHaveBeenCalled();
});

it('warns who has turned job alerts off that they will be on again', async () => {
  const note = 'Your availability settings will be adjusted so you’ll receive job alerts.';
  expect(fixture.nativeElement.textContent).not.toContain(note);
  fixture.componentRef.setInput('jobAlertsAvailability', false);
  await fixture.whenStable();
  expect(fixture.nativeElement.textContent).toContain(note);
});
