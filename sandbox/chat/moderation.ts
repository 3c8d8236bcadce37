/*
 * Keeps the rules of conduct within a conversation: reading the code of conduct, limiting and
 * blocking calls, and closing the warning banner. Every resolver first finds the conversation
 * through own, which throws for outsiders, and then reads or changes that very record. The
 * conversation fields read the same sets and flags, so a change shows with the next query.
 */
import { type Caller, DisplayError, type Resolver, signedIn } from '../domain.ts';
import { type Conversation, own } from './conversations.ts';

/** How often one person may ask for a number of the other within an hour. */
const mostCalls = 5;
const hourMs = 60 * 60 * 1000;

const withId = (caller: Caller, id: string) => own(caller, conversation => conversation.id === id);

function askForNumber(caller: Caller, conversationId: string): string {
  const { calls } = withId(caller, conversationId);
  const now = caller.world.now().getTime();
  // A sliding hour, counted for the conversation and so for both people together. After calls at
  // 10:00, 10:05, 10:10, 10:15 and 10:20 a sixth is refused at 10:59, but allowed at 11:00, when
  // the first no longer counts.
  if (calls.filter(at => at > now - hourMs).length >= mostCalls) {
    throw new DisplayError('Please try again later, or send a message.', { code: 'TOO_MANY_CALLS_ERROR' });
  }
  // Comes after the check, so refused tries don't lengthen the wait.
  calls.push(now);
  return '0290001234';
}

function blockCalls(caller: Caller, blockedUserId: string, isBlocked: boolean): boolean {
  const me = signedIn(caller);
  // Exactly two people, so that a larger group with the same person in it isn't taken instead.
  const isWithOther = ({ userIds }: Conversation) => userIds.length === 2 && userIds.includes(blockedUserId);
  const { blockedCalls } = own(caller, isWithOther);
  if (isBlocked) blockedCalls.add(me.id);
  else blockedCalls.delete(me.id);
  return true;
}

/** How the marketplace looks after the people of a conversation. */
export const moderation: Record<'Query' | 'Mutation', Record<string, Resolver>> = {
  Query: {
    codeOfConductAcknowledgementStatus: (_, { conversationId }, caller) => ({
      showCodeOfConductPrompt: !withId(caller, conversationId).readCodeOfConduct.has(signedIn(caller).id),
    }),
  },
  Mutation: {
    createCodeOfConductAcknowledgement: (_, { input }, caller) => {
      withId(caller, input.conversationId).readCodeOfConduct.add(signedIn(caller).id);
      return { codeOfConductAcknowledgement: { id: input.conversationId } };
    },
    createConversationsQuickReply: (_, { input }, caller) => {
      // Called only for its check: it throws if the person isn't in the conversation.
      withId(caller, input.conversationId);
      return { clientMutationId: input.clientMutationId };
    },
    createPhoneCall: (_, { input }, caller) => ({
      phoneCall: { recipientNumber: askForNumber(caller, input.conversationId) },
    }),
    blockPhoneCalls: (_, { input }, caller) => ({
      blocked: blockCalls(caller, input.attributes.blockedUserId, true),
    }),
    unblockPhoneCalls: (_, { input }, caller) => ({
      unblocked: blockCalls(caller, input.attributes.blockedUserId, false),
    }),
    updateCircumventionBannerFlag: (_, { input }, caller) => {
      const { conversationId, consumerDismissedCircumventionBanner } = input.attributes;
      withId(caller, conversationId).hasDismissedWarning = consumerDismissedCircumventionBanner;
      return { consumerDismissedCircumventionBanner };
    },
  },
};
