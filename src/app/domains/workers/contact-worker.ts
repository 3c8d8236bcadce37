import { inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { JobSharing } from '../jobs/job-sharing.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { actionFailed } from '@core/overlays/texts';
import { SingleFlight } from '@core/util/single-flight';
import { ChatService } from '../chat/chat.service';

interface Occasion {
  /** A job that the client wants to share with the worker. */
  shareJobId?: string | null;
  /** A Last Minute job for which the worker has made an offer. */
  jobId?: string | null;
}

/** Opens the chat with a worker, which is made if there is none yet. */
export function injectContact(failed = actionFailed) {
  const chatService = inject(ChatService);
  const jobSharing = inject(JobSharing);
  const navController = inject(NavController);
  const overlays = inject(OverlaysService);
  const flight = new SingleFlight();

  /** What the client can start an empty chat with. */
  const starterFor = (workerId: string, isConversationEmpty: boolean, { shareJobId, jobId }: Occasion) => {
    if (shareJobId) return { showConversationStarter: true, shareJob: shareJobId };
    return isConversationEmpty && !jobId ? { showConversationStarter: true, workerId } : undefined;
  };

  return (workerId: string, occasion: Occasion = {}): Promise<void> =>
    flight.run(async () => {
      try {
        const answer = await overlays.busy('Loading...', () => chatService.createOneToOneChannel(workerId));
        const channelUrl = answer.sendbirdChannelDetail?.channelUrl;
        if (!channelUrl) throw new Error('The chat has no channel');
        const queryParams = starterFor(workerId, !!answer.isConversationEmpty, occasion);
        jobSharing.begin(channelUrl, !!queryParams && !occasion.shareJobId);
        await navController.navigateForward(['/conversation', channelUrl], { queryParams });
      } catch (failure) {
        await overlays.tellFailure(failure, failed);
      }
    });
}
