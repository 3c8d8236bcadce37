import { inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ChatService } from '@domains/chat/chat.service';
import { JobsService } from '@domains/jobs/jobs.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { SingleFlight } from '@core/util/single-flight';
import { NavController } from '@ionic/angular/nav-controller';
import { JobApplicationAnalyticsTargets } from './job-analytics';

/**
 * What follows once a job is shared: the first one with a worker ends on a page of its own,
 * `app-job-shared-successfully`, others in the conversation.
 */
export function injectAfterSharing() {
  const jobsService = inject(JobsService);
  const navController = inject(NavController);
  const canShowSuccess = toSignal(jobsService.showJobShareSuccessPage$);
  const showSharedJobSuccessfulPage = signal(false);

  return {
    showSharedJobSuccessfulPage: showSharedJobSuccessfulPage.asReadonly(),

    async goOn(channelUrl: string): Promise<void> {
      if (canShowSuccess() && jobsService.firstTimeConversationStarter) showSharedJobSuccessfulPage.set(true);
      else await navController.navigateForward(`conversation/${channelUrl}`);
    },

    hideSharedJobSuccessfulPage(isShown: boolean): void {
      showSharedJobSuccessfulPage.set(isShown);
      jobsService.canShowJobShareSuccessPageSource = isShown;
    },
  };
}

/** Shares a job into the conversation from which the client came to this page, whatever chats open meanwhile. */
export function injectShareIntoConversation() {
  const chatService = inject(ChatService);
  const analytics = inject(AnalyticsService);
  const overlays = inject(OverlaysService);
  const conversation = inject(JobsService).conversationToShareJob;
  const { goOn, ...after } = injectAfterSharing();
  const flight = new SingleFlight();

  return {
    ...after,
    conversation,
    firstName: conversation?.name.split(' ')[0] ?? '',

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
        await goOn(sendbirdChannelUrl);
      }),
  };
}
