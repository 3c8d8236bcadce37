import { TestBed } from '@angular/core/testing';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ApiService } from '../api';
import { ActionCableService } from '../live/action-cable.service';
import { AnalyticsService } from '../services/analytics/analytics.service';
import { OnboardingService } from './onboarding.service';

const api = { gqlQuery: vi.fn(), gqlMutation: vi.fn() };
const analytics = { track: vi.fn() };
const cable = { subscribeToChannel: vi.fn(), removeChannel: vi.fn() };
let service: OnboardingService;

beforeEach(() => {
  vi.resetAllMocks();
  vi.useFakeTimers();
  TestBed.configureTestingModule({
    providers: [
      { provide: ApiService, useValue: api },
      { provide: AnalyticsService, useValue: analytics },
      { provide: ActionCableService, useValue: cable },
    ],
  });
  service = TestBed.inject(OnboardingService);
});

afterEach(() => void vi.useRealTimers());

it.each([
  [false, 1],
  [true, 0],
  [null, 0],
  [undefined, 0],
])('a set-up whose start reads %s is marked as started %i times', async (setupStarted, times) => {
  api.gqlQuery.mockResolvedValue({ user: { profile: { setupStarted } } });
  api.gqlMutation.mockResolvedValue({ workerUpdate: { user: null } });
  await service.checkSetupStarted();
  expect(analytics.track).toHaveBeenCalledTimes(times);
  expect(api.gqlMutation.mock.calls.map(([, variables]) => variables)).toEqual(
    Array(times).fill({ workerAttributes: { profile: { setupStarted: true } } }),
  );
});

it('asks for an analysis two seconds after joining, if the worker still waits for it', async () => {
  const [first, second] = [{ perform: vi.fn() }, { perform: vi.fn() }];
  cable.subscribeToChannel.mockResolvedValueOnce(first).mockResolvedValueOnce(second);
  await service.subscribeToProfilePhotoAnalysisChannel();
  vi.advanceTimersByTime(1999);
  service.unsubscribeFromPhotoChannel();
  expect(cable.removeChannel.mock.calls).toEqual([[first]]);
  await service.subscribeToProfilePhotoAnalysisChannel();
  vi.advanceTimersByTime(1999);
  expect(second.perform).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1);
  expect(second.perform.mock.calls).toEqual([['analyse', { action: 'analyse' }]]);
  expect(first.perform).not.toHaveBeenCalled();
});

it('leaves a channel that was joined only after the worker had gone', async () => {
  const late = { perform: vi.fn() };
  cable.subscribeToChannel.mockResolvedValue(late);
  const joined = service.subscribeToProfilePhotoAnalysisChannel();
  service.unsubscribeFromPhotoChannel();
  await joined;
  expect(cable.removeChannel.mock.calls).toEqual([[late]]);
  vi.advanceTimersByTime(2000);
  expect(late.perform).not.toHaveBeenCalled();
});
