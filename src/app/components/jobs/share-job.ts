import { inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { ChatService } from '@domains/chat/chat.service';
import { JobsService } from '@domains/jobs/jobs.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { JobApplicationAnalyticsTargets, JobsAnalyticsTargets } from './job-analytics';

/** What both cards of a client's jobs do: open the job, and send it into the conversation that is open. */
export function injectShareJob() {
  const route = inject(ActivatedRoute);
  const chatService = inject(ChatService);
  const analytics = inject(AnalyticsService);
  const overlays = inject(OverlaysService);
  const partner = inject(JobsService).conversationToShareJob;
  const firstWord = partner?.name.split(' ')[0] ?? '';
  const isSending = signal(false);

  return {
    /** The job that is to be shared with the partner, when the client came to do just that. */
    shareJobId: route.snapshot.queryParamMap.get('shareJob') || undefined,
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
        const sendbirdChannelUrl = route.snapshot.params['id'] as string;
        await chatService.postJobMessage({ postedJobId, sendbirdChannelUrl, body });
        analytics.clicked({ object_type: 'Button', object_target: JobApplicationAnalyticsTargets.sharePrivateJob });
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
