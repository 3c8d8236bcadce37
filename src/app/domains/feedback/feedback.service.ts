/*
 * Sends a client's rating of a worker, and lets a worker ask a client for one. The request goes
 * through a confirmation, then a busy indicator around the mutation, then a closing message or the
 * failure. The two paths treat errors differently: a failed rating is thrown on to the caller,
 * while a failed request is shown to the worker here.
 */
import { inject, Service } from '@angular/core';
import { ApiService, describeFailure } from '@core/api';
import { OverlaysService } from '@core/overlays/overlays.service';
import type { ProvideFeedbackInput } from '@core/api/schema.generated';
import {
  provideFeedbackDocument,
  type ProvideFeedbackMutation,
  requestFeedbackDocument,
  type RequestFeedbackMutation,
} from './feedback.generated';

/** Ratings and reviews of workers. */
@Service()
export class FeedbackService {
  private readonly api = inject(ApiService);
  private readonly overlays = inject(OverlaysService);

  async postRatings(provideFeedBackInput: ProvideFeedbackInput): Promise<ProvideFeedbackMutation> {
    try {
      // The await matters: without it a rejected promise would leave the method without passing
      // through the catch below.
      return await this.api.gqlMutation(provideFeedbackDocument, { provideFeedBackInput });
    } catch (failure) {
      console.error('The review was not sent:', describeFailure(failure));
      throw failure;
    }
  }

  requestFeedback(clientId: string): Promise<RequestFeedbackMutation> {
    return this.api.gqlMutation(requestFeedbackDocument, { requestFeedbackInput: { clientId } });
  }

  /** A worker asks a client for a review, once they have confirmed it. */
  async workerRequestForReview(firstName: string, clientId: string): Promise<void> {
    // Nothing is sent by opening this alert; only the handler of the Send button starts the
    // request.
    await this.overlays.alert({
      header: 'Request rating and review',
      message: `We’ll send an email to ${firstName} to leave you a rating and review.`,
      buttons: [
        { text: 'Cancel', role: 'cancel' },
        { text: 'Send', handler: () => void this.sentFeedbackRequest(firstName, clientId) },
      ],
    });
  }

  async sentFeedbackRequest(firstName: string, clientId: string): Promise<void> {
    try {
      await this.overlays.busy('Loading...', () => this.requestFeedback(clientId));
    } catch (failure) {
      // Returning here keeps the "Request sent" alert from following a failure.
      return this.overlays.tellFailure(failure);
    }
    await this.overlays.alert({
      header: 'Request sent',
      message: `Once ${firstName} submits their review, it’ll be checked by our trust and safety team before it's visible on your profile.`,
      buttons: ['Close'],
    });
  }
}
