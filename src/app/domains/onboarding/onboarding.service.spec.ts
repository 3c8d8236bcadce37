import { TestBed } from '@angular/core/testing';
import { defer, NEVER } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ApiService } from '@core/api';
import { Joined, LiveChannels } from '@core/live/live-channels';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { OnboardingService } from './onboarding.service';

const api = { gqlQuery: vi.fn(), gqlMutation: vi.fn() };
const analytics = { track: vi.fn() };
const perform = vi.fn();
let service: OnboardingService;

beforeEach(() => {
  vi.resetAllMocks();
  vi.useFakeTimers();
  TestBed.configureTestingModule({
    providers: [
      { provide: ApiService, useValue: api },
      { provide: AnalyticsService, useValue: analytics },
      {
        provide: LiveChannels,
        useValue: {
          messages: (_name: string, _parameters: object, joined?: (channel: Joined) => void) =>
            defer(() => {
              joined?.(new Joined(false, perform));
              return NEVER;
            }),
        },
      },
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

it('asks for an analysis two seconds after joining, if the worker still waits for it', () => {
  service.subscribeToProfilePhotoAnalysisChannel();
  vi.advanceTimersByTime(1999);
  service.unsubscribeFromPhotoChannel();
  service.subscribeToProfilePhotoAnalysisChannel();
  vi.advanceTimersByTime(1999);
  expect(perform).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1);
  expect(perform.mock.calls).toEqual([['analyse', { action: 'analyse' }]]);
});
