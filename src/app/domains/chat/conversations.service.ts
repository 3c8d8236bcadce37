/*
 * Carries questions and changes about conversations to the back end and unwraps the part of each
 * answer that callers need. Blocking a person goes over REST through `ServicesProvider`,
 * everything else over GraphQL through `ApiService`. The four methods that block or unblock also
 * announce the result on `changes`, and only once the back end has answered, so listeners never
 * hear of a change that failed. Nothing is cached here: each call is a new request, and its
 * failures reach the caller.
 */
import { inject, Service } from '@angular/core';
import { ApiService, type EnumValue, enumValuesDocument } from '@core/api';
import type { BlockChange } from './conversation-record';
import type { BlockInput, CreateConversationsQuickReplyInput, UnblockInput } from '@core/api/schema.generated';
import { type BlockBody, ServicesProvider } from '@core/rest/services-provider';
import { Changes } from '@core/util/changes';
import {
  blockPhoneCallsDocument,
  codeOfConductAcknowledgementStatusDocument,
  conversationDetailsDocument,
  type ConversationDetailsQuery,
  conversationsDocument,
  type ConversationsQuery,
  createCodeOfConductAcknowledgementDocument,
  createConversationsQuickReplyDocument,
  createPhoneCallDocument,
  meetAndGreetMeetingTypeOptionsDocument,
  quickRepliesDocument,
  type QuickRepliesQuery,
  unblockPhoneCallsDocument,
  updateCircumventionBannerFlagDocument,
} from './conversations.generated';

export type ConversationDetails = ConversationDetailsQuery['conversationDetails'];
/** What a worker can answer to a shared job with a press: a "quick reply" on the wire. */
export type CannedReply = QuickRepliesQuery['quickReplies'][number];
export type ConversationMetadata = ConversationsQuery['conversations']['nodes'][number];

/** What the back end knows and records of one conversation. */
@Service()
export class ConversationsService {
  private readonly api = inject(ApiService);
  private readonly services = inject(ServicesProvider);

  /** Somebody keeps another away, or no more. */
  readonly changes = new Changes<BlockChange>();

  async getConversationDetailsById(id: string): Promise<ConversationDetails> {
    return (await this.api.gqlQuery(conversationDetailsDocument, { id })).conversationDetails;
  }

  async getCannedReplies(): Promise<CannedReply[]> {
    return (await this.api.gqlQuery(quickRepliesDocument, {})).quickReplies;
  }

  postReasonForCannedReply(createConversationsQuickReplyInput: CreateConversationsQuickReplyInput): Promise<unknown> {
    return this.api.gqlMutation(createConversationsQuickReplyDocument, { createConversationsQuickReplyInput });
  }

  /** The number to dial is in `phoneCall.recipientNumber`. It hides both people's own. */
  async getRecipientNumber(conversationId: string) {
    return (await this.api.gqlMutation(createPhoneCallDocument, { input: { conversationId } })).createPhoneCall!;
  }

  /**
   * The REST request is already under way when `setBlocked` gets it, because arguments are
   * evaluated first. `setBlocked` only waits for the outcome and announces it.
   */
  blockUser(userId: string, body: BlockBody): Promise<void> {
    return this.setBlocked(userId, true, this.services.blockUser(userId, body));
  }

  unblockUser(userId: string, body: BlockBody): Promise<void> {
    return this.setBlocked(userId, false, this.services.unblockUser(userId, body));
  }

  /**
   * Sets only `userHasBlockedCalls`, so a listener that merges the status with `withBlocks` keeps
   * what it knows of `userHasBlocked`. A rejected mutation leaves at the first `await`, before
   * anything is told.
   */
  async blockPhoneCalls(input: BlockInput) {
    const answer = await this.api.gqlMutation(blockPhoneCallsDocument, { input });
    // The id is that of the blocked person, not of a conversation: `withBlocks` compares it with
    // `otherUser.id`, and returns conversations with other people unchanged.
    this.changes.tell({ userId: input.attributes.blockedUserId, status: { userHasBlockedCalls: true } });
    return answer.blockPhoneCalls!;
  }

  async unBlockPhoneCalls(input: UnblockInput) {
    const answer = await this.api.gqlMutation(unblockPhoneCallsDocument, { input });
    this.changes.tell({ userId: input.attributes.blockedUserId, status: { userHasBlockedCalls: false } });
    return answer.unblockPhoneCalls!;
  }

  /** The reasons to choose from, such as "BlockReasons". Like the meeting types it fails in the way of a change. */
  async getType(name: string): Promise<EnumValue[]> {
    return (await this.api.gqlMutation(enumValuesDocument, { name })).__type!.enumValues;
  }

  /**
   * Resolves to the flag as the back end holds it after the change, rather than assuming that the
   * dismissal took effect.
   */
  async dismissCircumventionBanner(conversationId: string): Promise<boolean> {
    const answer = await this.api.gqlMutation(updateCircumventionBannerFlagDocument, { conversationId });
    return answer.updateCircumventionBannerFlag!.consumerDismissedCircumventionBanner;
  }

  updateStatusCodeOfConduct(conversationId: string): Promise<unknown> {
    return this.api.gqlMutation(createCodeOfConductAcknowledgementDocument, { conversationId });
  }

  /** Whether the person still has to see the code of conduct in this conversation. */
  async getStatusCodeOfConduct(conversationId: string): Promise<boolean> {
    const answer = await this.api.gqlQuery(codeOfConductAcknowledgementStatusDocument, { conversationId });
    return answer.codeOfConductAcknowledgementStatus.showCodeOfConductPrompt;
  }

  async getMeetAndGreetMethods() {
    return (await this.api.gqlMutation(meetAndGreetMeetingTypeOptionsDocument, {})).meetAndGreetMeetingTypeOptions;
  }

  async getConversationsMetadata(sendbirdChannelUrls: string[]): Promise<ConversationMetadata[]> {
    // `filter` is a fixed word that goes along with the list of urls. The nodes are returned as
    // they come, without being matched to the order of the urls.
    const variables = { filter: 'sendbird_channel_urls', sendbirdChannelUrls };
    return (await this.api.gqlQuery(conversationsDocument, variables)).conversations.nodes;
  }

  /**
   * Turns the two ways of failing into one: a rejected request passes through, and an answer of
   * `false` becomes an error, so a resolved promise means that the block was changed. For example,
   * `unblockUser('7', body)` answered with `true` tells `{ userId: '7', status: { userHasBlocked:
   * false } }`; answered with `false` it tells nothing and rejects.
   */
  private async setBlocked(userId: string, userHasBlocked: boolean, work: Promise<boolean>): Promise<void> {
    if (!(await work)) throw new Error('The back end did not do it');
    this.changes.tell({ userId, status: { userHasBlocked } });
  }
}
