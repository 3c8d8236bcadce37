import { inject, Service } from '@angular/core';
import type { datadogRum } from '@datadog/browser-rum';
import { environment } from '@env';
import { BehaviorSubject, combineLatest, distinctUntilChanged, map, type Observable, tap } from 'rxjs';
import { FeatureFlagFacade } from '../flags/feature-flag.facade';
import { cutQueries } from './cut-queries';

const flag = 'core__datadog_rum';

export const DATADOG_RUM_CONFIG_DEFAULT = {
  env: environment.environmentName,
  version: '10.0.1',
  forwardErrorsToLogs: true,
  trackUserInteractions: true,
  trackFrustrations: true,
  trackResources: true,
  trackLongTasks: true,
  defaultPrivacyLevel: 'mask',
  sessionSampleRate: 100,
  sessionReplaySampleRate: 100,
  telemetrySampleRate: 100,
} as const;

/** Watches how the app does in people's hands, and records sessions, masked, while somebody is signed in. */
@Service()
export class DatadogRumService {
  private readonly featureFlagFacade = inject(FeatureFlagFacade);
  private client?: typeof datadogRum;
  private recordingStarted = false;
  readonly initialised = new BehaviorSubject(false);

  async initialise(): Promise<void> {
    const config = environment.datadogConfig;
    if (this.initialised.value || !config) return;
    if (!(await this.featureFlagFacade.isFeatureEnabled([flag]))[flag]) return;
    this.client = (await import('@datadog/browser-rum')).datadogRum;
    this.client.init({
      ...DATADOG_RUM_CONFIG_DEFAULT,
      ...config.common,
      ...config.rum,
      // Otherwise the client records from the start, whether anybody is signed in or not.
      startSessionReplayRecordingManually: true,
      beforeSend: event => {
        cutQueries(event);
        return true;
      },
    });
    this.initialised.next(true);
  }

  isEqual(one: Record<string, unknown>, other: Record<string, unknown>): boolean {
    return Object.keys(one).every(key => one[key] === other[key]);
  }

  /** Records while it is subscribed. */
  manageUserSessionRecording(isSignedIn$: Observable<boolean>): Observable<unknown> {
    return combineLatest([this.initialised, isSignedIn$]).pipe(
      map(([initialised, isSignedIn]) => ({ initialised, isSignedIn })),
      distinctUntilChanged((one, other) => this.isEqual(one, other)),
      tap(({ initialised, isSignedIn }) => {
        if (!initialised || isSignedIn === this.recordingStarted) return;
        if (isSignedIn) this.client?.startSessionReplayRecording();
        else this.client?.stopSessionReplayRecording();
        this.recordingStarted = isSignedIn;
      }),
    );
  }
}
