import { inject } from '@angular/core';
import { GraphQlErrorCode, hasGraphQlErrorCode, reasonIn } from '@core/api';
import type { ConversationRecord } from '@domains/chat/conversation-record';
import { ConversationsService } from '@domains/chat/conversations.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';
import { UtilityService } from '@core/overlays/utility.service';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { SingleFlight } from '@core/util/single-flight';

/** Hands the phone's dialler a number that reaches the other person and hides both people's own. */
export function injectCallRecipient() {
  const analytics = inject(AnalyticsService);
  const conversations = inject(ConversationsService);
  const overlays = inject(OverlaysService);
  const utility = inject(UtilityService);
  const flight = new SingleFlight();

  const tell = (failure: unknown, firstName = '') =>
    hasGraphQlErrorCode(failure, GraphQlErrorCode.TOO_MANY_CALLS_ERROR)
      ? overlays.alert(notice(`${firstName} unavailable`, reasonIn(failure)))
      : overlays.tellFailure(failure, reasonIn(failure) ?? 'Unable to fetch recipient details, please try again');

  return (conversation: ConversationRecord, referer: 'icon' | 'phone_share_block_intervention'): Promise<void> =>
    flight.run(async () => {
      analytics.track('Call Initiated', { medium: 'voice', referer });
      try {
        const call = () => conversations.getRecipientNumber(conversation.id);
        const { phoneCall } = await overlays.busy('Loading...', call);
        await utility.openExternalLink(`tel:${phoneCall.recipientNumber}`);
      } catch (failure) {
        await tell(failure, conversation.otherUser?.firstName ?? undefined);
      }
    });
}
