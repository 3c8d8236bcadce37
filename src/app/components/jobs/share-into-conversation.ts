import { inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ChatService } from '@core/chat/chat.service';
import { JobsService } from '@core/jobs/jobs.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { SingleFlight } from '@core/util/single-flight';
import { NavController } from '@ionic/angular/nav-controller';
import { JobApplicationAnalyticsTargets } from './job-analytics';

/**
 * Shares a job into the conversation from which the client came to this page, whatever chats open meanwhile. The first
 * one with a worker ends on a page of its own, `app-job-shared-successfully`, others in the conversation.
 */
export function injectShareIntoConversation() {
  const jobsService = inject(JobsService);
  const chatService = inject(ChatService);
  const analytics = inject(AnalyticsService);
  const overlays = inject(OverlaysService);
  const navController = inject(NavController);
  const canShowSuccess = toSignal(jobsService.showJobShareSuccessPage$);
  const conversation = jobsService.conversationToShareJob;
  const flight = new SingleFlight();
  const showSharedJobSuccessfulPage = signal(false);

  return {
    conversation,
    firstName: conversation?.name.split(' ')[0] ?? '',
    showSharedJobSuccessfulPage: showSharedJobSuccessfulPage.asReadonly(),

    share: (postedJobId: string, body: string): Promise<void> =>
      flight.run(async () => {
        if (!conversation) return;
        const { channelUrl: sendbirdChannelUrl } = conversation;
        try {
          await overlays.busy('Loading...', () =>
            chatService.postJobMessage({ body, postedJobId, sendbirdChannelUrl }),
          );
        } catch (failure) {
          return overlays.tellFailure(failure, 'Error sending job, please retry later.');
        }
        analytics.clicked({ object_type: 'Button', object_target: JobApplicationAnalyticsTargets.sharePrivateJob });
        if (canShowSuccess() && jobsService.firstTimeConversationStarter) showSharedJobSuccessfulPage.set(true);
        else await navController.navigateForward(`conversation/${sendbirdChannelUrl}`);
      }),

    hideSharedJobSuccessfulPage(isShown: boolean): void {
      showSharedJobSuccessfulPage.set(isShown);
      jobsService.canShowJobShareSuccessPageSource = isShown;
    },
  };
}
