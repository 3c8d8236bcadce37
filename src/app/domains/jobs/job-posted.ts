import { inject } from '@angular/core';
import { AnalyticsService } from '@core/services/analytics/analytics.service';

interface PostedByClient {
  clientFields?: { firstPostedJob?: boolean | null; postedWithin14DaysOfUserSignUp?: boolean | null } | null;
}

const client = { member_type: 'client' };

/** Tells analytics of a job that a client has posted, of whatever kind. The first one has a new name behind a flag. */
export function injectTellPosted() {
  const analytics = inject(AnalyticsService);
  return ({ clientFields }: PostedByClient, isRenamed: boolean): void => {
    analytics.track('client_job_posted', client);
    if (!clientFields?.firstPostedJob) return;
    if (clientFields.postedWithin14DaysOfUserSignUp) analytics.track('signup_client_high_intent', client);
    analytics.track(isRenamed ? 'User Activated' : 'client_firstjob', client);
    analytics.identify({ is_activated: true });
  };
}
