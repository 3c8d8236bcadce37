/*
 * Asks people about applications, acts on what they choose and tells them when it didn't work.
 * Accepting, declining and opening the chat with a worker run through one shared flight, while
 * removals from a list are guarded per uuid by the leaving set. Requests go out through
 * ExpressionOfInterestService, and a response counts only with a status of 200. In these flows
 * refusals and failures are shown to the user and come back as false.
 */
import { inject, Service } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { ChatService } from '../chat/chat.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { SingleFlight } from '@core/util/single-flight';
import { ExpressionOfInterestService, inbox, isAccepted } from './expression-of-interest.service';
import { JobApplicationAnalyticsTargets } from './job-application-analytics-targets';

/**
 * Used only in the question before declining. As declineRequest gets nothing but the uuid, a
 * change here alters what the client reads and not what goes out with the request.
 */
const standardAnswer =
  'Thank you for your response. Unfortunately, on this occasion, the client has chosen not to progress your application.';

interface Way {
  /** The chat takes the place of the page that led to it. */
  replaceUrl?: boolean;
}

/** A list of requests on the screen whose rows go by their uuid, such as a `PagedList`. */
export interface RequestList {
  list(): readonly { uuid: string }[];
  /**
   * Called only after the removal was answered with 200; until then the row stays in the list.
   */
  remove(uuid: string): void;
}

/** What screens ask people about applications, and do with them. */
@Service()
export class ExpressionOfInterestInteractionService {
  private readonly overlays = inject(OverlaysService);
  private readonly navController = inject(NavController);
  private readonly analytics = inject(AnalyticsService);
  private readonly chatService = inject(ChatService);
  private readonly expressionOfInterestService = inject(ExpressionOfInterestService);
  /**
   * Separate from the flight of ApplicationAnswersService, which has its own and calls
   * confirmDeclineWorkerExpressionOfInterest within it.
   */
  private readonly answering = new SingleFlight<boolean>();
  /** Requests whose removal is on its way. */
  private readonly leaving = new Set<string>();

  /** Accepts the application and opens the chat with the worker. */
  startConversation(uuid: string, workerId: string, way?: Way): Promise<boolean> {
    return this.answering.run(async () => {
      try {
        const accept = () => this.expressionOfInterestService.acceptRequest(uuid);
        const response = await this.overlays.busy('Loading...', accept);
        if (!isAccepted(response)) {
          return await this.refuse('An error occurred while starting a conversation. Please try again later.');
        }
        this.track(JobApplicationAnalyticsTargets.startConversation);
        // The await keeps a rejection of openConversation inside this try. By now the application
        // is accepted, so a false from here on is about the chat alone.
        return await this.openConversation(workerId, way);
      } catch (failure) {
        return this.fail(failure);
      }
    });
  }

  viewConversationWith(workerId: string): Promise<boolean> {
    return this.answering.run(() => this.openConversation(workerId).catch(failure => this.fail(failure)));
  }

  /** Asks first. True when the worker has been declined. */
  confirmDeclineRequest(uuid: string, firstName: string): Promise<boolean> {
    return this.answering.run(async () => {
      if (!(await this.confirmDeclineWorkerExpressionOfInterest(firstName))) return false;
      try {
        const decline = () => this.expressionOfInterestService.declineRequest(uuid);
        const response = await this.overlays.busy('Loading...', decline);
        if (!isAccepted(response)) {
          return await this.refuse('An error occurred while declining the request. Please try again later.');
        }
        this.track(JobApplicationAnalyticsTargets.declineApplication);
        return true;
      } catch (failure) {
        const message = 'An error has occurred. Please try again later.';
        return this.fail(failure, { header: 'Something went wrong', message });
      }
    });
  }

  /**
   * Takes no part in the answering flight, because confirmDeclineRequest awaits it from within a
   * run.
   */
  async confirmDeclineWorkerExpressionOfInterest(firstName: string): Promise<boolean> {
    const alert = await this.overlays.alert({
      header: 'Decline application?',
      message: `${firstName}'s application will be removed from this list. We'll let them know they've been unsuccessful by sending them the following message.\n\n "${standardAnswer}"`,
      buttons: [
        { text: 'Decline application', role: 'confirm' },
        { text: 'Cancel', role: 'cancel' },
      ],
      backdropDismiss: false,
    });
    // The role is known only once the alert has closed; any role but confirm counts as a no.
    return (await alert.closed).role === 'confirm';
  }

  /** Where the signed-in worker talks about a job. */
  async viewConversation(jobId: string): Promise<void> {
    try {
      const channel = await this.expressionOfInterestService.getSendbirdChannelDetail(jobId);
      // Without a conversation or a channel URL the inbox opens instead; a URL of abc leads to
      // /conversation/abc.
      await this.navController.navigateForward(channel?.channelUrl ? `/conversation/${channel.channelUrl}` : inbox);
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  }

  /** Whether the request is gone; nothing when the list doesn't hold it. */
  async removeRequestFromList(uuid: string, requests: RequestList, showAlert = false): Promise<boolean | undefined> {
    // Undefined tells the caller that nothing was tried: the list lacks the row, or an earlier
    // call for this uuid is still waiting, even one made for another list.
    if (this.leaving.has(uuid) || !requests.list().some(request => request.uuid === uuid)) return undefined;
    // Marked before the first await, so a second tap in the meantime is turned away above.
    this.leaving.add(uuid);
    try {
      if (!isAccepted(await this.expressionOfInterestService.dismissRequest(uuid))) {
        await this.overlays.alert(notice('Error', 'Error removing from list'));
        return false;
      }
    } catch (failure) {
      return await this.fail(failure);
    } finally {
      // Runs after a refusal or failure too, so the request can be tried again. After a success no
      // await stands between this and requests.remove, so no other call can find the row unmarked
      // and still listed.
      this.leaving.delete(uuid);
    }
    requests.remove(uuid);
    if (showAlert) await this.overlays.alert(notice('Job removed', 'The job has been removed from this list.'));
    return true;
  }

  private async openConversation(workerId: string, way?: Way): Promise<boolean> {
    const open = () => this.chatService.createOneToOneChannel(workerId);
    const { sendbirdChannelDetail } = await this.overlays.busy('Loading...', open);
    const channelUrl = sendbirdChannelDetail?.channelUrl;
    if (!channelUrl) return this.refuse('An error occurred while redirecting to inbox. Please try again later.');
    return this.navController.navigateForward(['/conversation', channelUrl], way);
  }

  private track(object_target: string): void {
    this.analytics.clicked({ object_type: 'Button', object_target });
  }

  private async refuse(header: string): Promise<false> {
    await this.overlays.alert(notice(header));
    return false;
  }

  private async fail(...failure: Parameters<OverlaysService['tellFailure']>): Promise<false> {
    await this.overlays.tellFailure(...failure);
    return false;
  }
}
