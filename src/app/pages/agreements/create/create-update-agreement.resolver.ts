import { inject } from '@angular/core';
import { RedirectCommand, type ResolveFn, Router } from '@angular/router';
import { AgreementsService } from '@domains/agreements/agreements.service';
import type { OfferClient } from '@domains/agreements/offer';
import { ApiService, describeFailure } from '@core/api';
import { ChatService } from '@domains/chat/chat.service';
import { ConsumersService, type OpenJob } from '@domains/clients/consumers.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { AgreementAnalyticsEvents } from '@core/services/analytics/agreement-analytics-events';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { createAgreementConversationDetailsDocument } from './create-agreement-conversation.generated';

export interface CreateUpdateAgreementData {
  newAgreementData: { otherUser: OfferClient; agreedService: string };
  jobs: OpenJob[];
}

/** The page opens for a client with whom the worker may make an agreement. The others are told why it doesn't. */
export const CreateUpdateAgreementResolver: ResolveFn<CreateUpdateAgreementData> = async ({ paramMap }) => {
  const api = inject(ApiService);
  const chat = inject(ChatService);
  const consumers = inject(ConsumersService);
  const agreements = inject(AgreementsService);
  const analytics = inject(AnalyticsService);
  const overlays = inject(OverlaysService);
  const router = inject(Router);
  const refuse = async (words: string) => {
    await overlays.tellFailure(new Error(words), words);
    return new RedirectCommand(router.parseUrl('/tabs/agreements'));
  };
  try {
    const id = paramMap.get('conversationId')!;
    const { conversationDetails } = await api.gqlQuery(createAgreementConversationDetailsDocument, { id });
    const { allowedActions, otherUsers, currentUser, sendbirdChannelDetail } = conversationDetails;
    const other = otherUsers?.[0];
    if (!allowedActions.createAgreement.isAllowed) {
      throw new Error('User cannot create an agreement (conversationDetails.createAgreement.isAllowed is false)');
    }
    if (!other) throw new Error('Other user details is empty');
    // The page may be the first that is opened.
    await chat.connectUserToSendBird();
    if (!(await chat.isMessagesExchanged(sendbirdChannelDetail?.channelUrl, ['message']))) {
      return await refuse("To send an agreement to a client you'll need to start conversation and the client respond.");
    }
    const client = await consumers.getById(other.id);
    if (!client) throw new Error('The client is unknown');
    const jobs = await consumers.openJobs(client.id);
    const people = agreements.analyticsInitiatedByProperties({ spUuid: currentUser.uuid, clientUuid: other.uuid });
    analytics.track(AgreementAnalyticsEvents.agreementStarted, people);
    return { newAgreementData: { otherUser: client, agreedService: '' }, jobs };
  } catch (failure) {
    console.error('No agreement can be made here:', describeFailure(failure));
    return refuse('Error retrieving client information, please retry later.');
  }
};
