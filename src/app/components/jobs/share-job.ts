import { inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { firstNameOf, JobSharing } from '@domains/jobs/job-sharing.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { map } from 'rxjs';
import { JobsAnalyticsTargets } from './job-analytics';

/** What both cards of a client's jobs do: open the job, and send it into the conversation that is open. */
export function injectShareJob() {
  const route = inject(ActivatedRoute);
  const jobSharing = inject(JobSharing);
  const analytics = inject(AnalyticsService);
  const overlays = inject(OverlaysService);
  const partner = jobSharing.conversation();
  const firstWord = firstNameOf(partner);
  const isSending = signal(false);

  return {
    /** The job that is to be shared with the partner, when the client came to do just that. The chat's page may stay. */
    shareJobId: toSignal(route.queryParamMap.pipe(map(params => params.get('shareJob') || undefined))),
    partner,
    sendLabel: firstWord && firstWord.length <= 8 ? `Send to ${firstWord}` : 'Send',
    isSending: isSending.asReadonly(),

    trackView: (): void =>
      analytics.clicked({
        object_type: 'Link',
        object_target: JobsAnalyticsTargets.jobSummaryCardTappedFromJobsOnMobile,
      }),

    /** Whether the job was sent. */
    async send(postedJobId: string, body: string): Promise<boolean> {
      if (isSending()) return false;
      isSending.set(true);
      try {
        await jobSharing.share(postedJobId, route.snapshot.params['id'] as string, body);
        return true;
      } catch (failure) {
        await overlays.tellFailure(failure, 'Error sending job, please retry later.');
        return false;
      } finally {
        isSending.set(false);
      }
    },
  };
}
