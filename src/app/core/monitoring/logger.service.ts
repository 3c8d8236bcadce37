import { inject, Service } from '@angular/core';
import { environment } from '@env';
import { FeatureFlagFacade } from '../flags/feature-flag.facade';
import { cutQueries } from './cut-queries';

const flag = 'core__datadog_browser_logs';

export const DATADOG_BROWSER_LOGS_CONFIG_DEFAULT = {
  env: environment.environmentName,
  version: '10.0.1',
  forwardErrorsToLogs: true,
  forwardConsoleLogs: 'all',
  forwardReports: 'all',
  sessionSampleRate: 100,
  telemetrySampleRate: 100,
} as const;

/** Forwards what the app writes to the console, its errors and the browser's reports to Datadog. */
@Service()
export class LoggerService {
  private readonly featureFlagFacade = inject(FeatureFlagFacade);
  initialised = false;

  async initialise(): Promise<void> {
    const config = environment.datadogConfig;
    if (this.initialised || !config) return;
    if (!(await this.featureFlagFacade.isFeatureEnabled([flag]))[flag]) return;
    const { datadogLogs } = await import('@datadog/browser-logs');
    datadogLogs.init({
      ...DATADOG_BROWSER_LOGS_CONFIG_DEFAULT,
      ...config.common,
      ...config.browserLogs,
      beforeSend: event => {
        cutQueries(event);
        // Of a failed request the client would send the answer's text, too.
        if (event.origin === 'network') delete event.error;
        return true;
      },
    });
    this.initialised = true;
  }
}
