import { TestBed } from '@angular/core/testing';
import { datadogLogs } from '@datadog/browser-logs';
import { datadogRum } from '@datadog/browser-rum';
import { environment } from '@env';
import { BehaviorSubject } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { FeatureFlagFacade } from '../flags/feature-flag.facade';
import { cutQueries } from './cut-queries';
import { DatadogRumService } from './datadog-rum.service';
import { LoggerService } from './logger.service';

const flags: Record<string, boolean> = {};

beforeEach(() => {
  environment.datadogConfig = {
    common: { clientToken: 'token', site: 'datadoghq.com', service: 'zelvo-mobile-app' },
    browserLogs: { forwardConsoleLogs: 'all', telemetrySampleRate: 100 },
    rum: { applicationId: 'id', defaultPrivacyLevel: 'mask' },
  };
  Object.assign(flags, { core__datadog_browser_logs: true, core__datadog_rum: true });
  TestBed.configureTestingModule({
    providers: [{ provide: FeatureFlagFacade, useValue: { isFeatureEnabled: async () => flags } }],
  });
});

afterEach(() => {
  environment.datadogConfig = undefined;
  vi.restoreAllMocks();
});

it.each([
  ['https://back.example/app/token?access_token=secret', 'https://back.example/app/token'],
  ['Fetch error GET wss://back.example/app/cable?token=secret', 'Fetch error GET wss://back.example/app/cable'],
  ['Http failure for /verify?code=secret&a=/b?c: 500', 'Http failure for /verify 500'],
  ['{"url":"/a?token=secret","status":0}', '{"url":"/a","status":0}'],
  ['Is this right? Yes/no?', 'Is this right? Yes/no?'],
])('cuts the query from %s', (text, expected) => {
  const event = { message: text, http: { url: text }, error: { causes: [{ message: text }] }, date: 1, usr: null };
  cutQueries(event);
  expect(event).toEqual({
    message: expected,
    http: { url: expected },
    error: { causes: [{ message: expected }] },
    date: 1,
    usr: null,
  });
});

it('forwards logs only while the flag is on, without tokens and answers', async () => {
  const init = vi.spyOn(datadogLogs, 'init').mockReturnValue();
  flags['core__datadog_browser_logs'] = false;
  await TestBed.inject(LoggerService).initialise();
  expect(init).not.toHaveBeenCalled();

  flags['core__datadog_browser_logs'] = true;
  await TestBed.inject(LoggerService).initialise();
  await TestBed.inject(LoggerService).initialise();
  expect(init).toHaveBeenCalledTimes(1);
  const { beforeSend, ...settings } = init.mock.calls[0][0];
  expect(settings).toMatchObject({ service: 'zelvo-mobile-app', env: 'local', version: '10.0.1' });
  const event = {
    message: 'XHR error GET /a?b=secret',
    origin: 'network',
    error: { stack: 'secret' },
  } as unknown as Parameters<NonNullable<typeof beforeSend>>[0];
  expect(beforeSend?.(event, {} as never)).toBe(true);
  expect(JSON.stringify(event)).not.toContain('secret');
});

it('records sessions from the moment at which somebody is signed in and the monitoring runs, until sign-out', async () => {
  const calls: string[] = [];
  vi.spyOn(datadogRum, 'init').mockImplementation(settings => {
    calls.push(settings.startSessionReplayRecordingManually ? 'init' : 'init and record');
  });
  vi.spyOn(datadogRum, 'startSessionReplayRecording').mockImplementation(() => void calls.push('start'));
  vi.spyOn(datadogRum, 'stopSessionReplayRecording').mockImplementation(() => void calls.push('stop'));
  const isSignedIn$ = new BehaviorSubject(true);
  const service = TestBed.inject(DatadogRumService);
  service.manageUserSessionRecording(isSignedIn$).subscribe();
  await service.initialise();
  for (const isSignedIn of [true, false, false, true]) isSignedIn$.next(isSignedIn);
  expect(calls).toEqual(['init', 'start', 'stop', 'start']);
});
