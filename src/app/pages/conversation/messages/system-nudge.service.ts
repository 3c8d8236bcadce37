/*
 * Wraps two GraphQL mutations about a session, one for a positive or negative impression and one
 * for written feedback, both tied to a conversation by its id.
 */
import { inject, Service } from '@angular/core';
import { ApiService } from '@core/api';
import { createSessionImpressionDocument, updateSessionImpressionDocument } from './session-impressions.generated';

/** Sends what somebody thinks of a session. The back end answers with messages in the conversation. */
@Service()
export class SystemNudgeService {
  private readonly api = inject(ApiService);

  /**
   * The result of the mutation is passed on untouched, so a failure is the caller's to handle.
   */
  sendSessionImpressionFeedback$(conversationId: number, response: 'positive' | 'negative') {
    const createSessionImpressionInput = { attributes: { conversationId, response } };
    return this.api.gqlMutation$(createSessionImpressionDocument, { createSessionImpressionInput });
  }

  /**
   * The fields lie directly in this input, while the other mutation wants them under attributes.
   */
  sendSessionImpressionWrittenFeedback$(conversationId: number, feedback: string) {
    const updateSessionImpressionInput = { conversationId, feedback };
    return this.api.gqlMutation$(updateSessionImpressionDocument, { updateSessionImpressionInput });
  }
}
