import { Component, input } from '@angular/core';
import type { ScheduledEventRecord } from '@core/scheduling/scheduling.service';
import type { SessionReplacementJobBannerType } from '../session-names';

export type ReplacementJob = NonNullable<ScheduledEventRecord>['postedJob'];

@Component({ selector: 'app-view-session-details-job-banner', template: '' })
export class ViewSessionDetailsJobBannerComponent {
  readonly bannerType = input<SessionReplacementJobBannerType>('create_lmj');
  readonly linkedReplacementJob = input<ReplacementJob>();
  readonly derivedUniqueId = input<string>();
  readonly isCancellationDateEnabled = input(false);
}
