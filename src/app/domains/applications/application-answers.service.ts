/*
 * Carries out a client's answer to an application: accept it and open the chat, open the chat
 * alone, or decline after a question. The answers go out through ExpressionOfInterestService, the
 * question comes from ExpressionOfInterestInteractionService and the channel from ChatService. The
 * three public methods share one flight, and they turn refusals and failures into a message plus
 * false, so callers have to look at the result.
 */
import { inject, Service } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { ChatService } from '../chat/chat.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { SingleFlight } from '@core/util/single-flight';
import { ExpressionOfInterestInteractionService } from './expression-of-interest-interaction.service';
import { ExpressionOfInterestService } from './expression-of-interest.service';
import { JobApplicationAnalyticsTargets } from './job-application-analytics-targets';

interface Way {
  /** The chat takes the place of the page that led to it. */
  replaceUrl?: boolean;
}

/** What a client answers to a worker's application, wherever it stands. */
@Service()
export class ApplicationAnswersService {
  private readonly overlays = inject(OverlaysService);
  private readonly navController = inject(NavController);
  private readonly analytics = inject(AnalyticsService);
  private readonly chatService = inject(ChatService);
  private readonly interaction = inject(ExpressionOfInterestInteractionService);
  private readonly expressionOfInterestService = inject(ExpressionOfInterestService);
  private readonly flight = new SingleFlight<boolean>();

  /** Accepts the application and opens the chat with the worker. */
  startConversation(uuid: string, workerId: string, way?: Way): Promise<boolean> {
    // False doesn't mean that the application is still open: accepting may have worked and the
    // chat failed after it. On another try acceptRequest gives 200 for a request that it finds
    // already accepted, so the chat gets a second chance.
    return this.flight.run(async () => {
      try {
        const accept = () => this.expressionOfInterestService.acceptRequest(uuid);
        const response = await this.overlays.busy('Loading...', accept);
        if (response?.status !== 200) {
          return await this.refuse('An error occurred while starting a conversation. Please try again later.');
        }
        this.track(JobApplicationAnalyticsTargets.startConversation);
        // Awaited inside the try, so that a rejection from openConversation reaches the catch
        // below.
        return await this.openConversation(workerId, way);
      } catch (failure) {
        return this.fail(failure);
      }
    });
  }

  viewConversation(workerId: string): Promise<boolean> {
    return this.flight.run(() => this.openConversation(workerId).catch(failure => this.fail(failure)));
  }

  /** Asks first. True when the worker has been declined. */
  confirmDeclineRequest(uuid: string, firstName: string): Promise<boolean> {
    return this.flight.run(async () => {
      // Cancelling ends in the same false as a refusal or a failure, but nothing has been sent or
      // tracked.
      if (!(await this.interaction.confirmDeclineWorkerExpressionOfInterest(firstName))) return false;
      try {
        const decline = () => this.expressionOfInterestService.declineRequest(uuid);
        const response = await this.overlays.busy('Loading...', decline);
        if (response?.status !== 200) {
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

  private async openConversation(workerId: string, way?: Way): Promise<boolean> {
    const open = () => this.chatService.createOneToOneChannel(workerId);
    const { sendbirdChannelDetail } = await this.overlays.busy('Loading...', open);
    const channelUrl = sendbirdChannelDetail?.channelUrl;
    if (!channelUrl) return this.refuse('An error occurred while redirecting to inbox. Please try again later.');
    // The result is that of the navigation, so it can be false although the channel was found.
    return this.navController.navigateForward(['/conversation', channelUrl], way);
  }

  private track(object_target: string): void {
    this.analytics.clicked({ object_type: 'Button', object_target });
  }

  /**
   * The literal false lets callers return this result as their own answer.
   */
  private async refuse(header: string): Promise<false> {
    await this.overlays.alert(notice(header));
    return false;
  }

  /**
   * Takes the same arguments as tellFailure, so a caller can pass the failure alone or add its own
   * header and message.
   */
  private async fail(...failure: Parameters<OverlaysService['tellFailure']>): Promise<false> {
    await this.overlays.tellFailure(...failure);
    return false;
  }
}
