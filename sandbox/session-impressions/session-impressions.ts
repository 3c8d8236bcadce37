import type { User } from '../accounts/users.ts';
import { Channels } from '../chat-service/channels.ts';
import { Conversations, own } from '../chat/conversations.ts';
import { type Caller, DisplayError, type Domain, signedIn } from '../domain.ts';
import type { World } from '../world.ts';

interface Impression {
  response: 'positive' | 'negative';
  feedback?: string;
}

/** The newest impression of each person in each conversation. */
class Impressions {
  readonly all = new Map<string, Impression>();
}

/** What happens in a conversation is told there, by the marketplace. */
function place(caller: Caller, conversationId: number) {
  const conversation = own(caller, ({ id }) => id === String(conversationId));
  const channel = caller.world.get(Conversations).channelOf(conversation);
  const post = (kind: string, message: string, data: object = {}) =>
    caller.world.get(Channels).post(channel, { customType: `SENDBIRD:${kind}`, message, data: JSON.stringify(data) });
  return { key: `${conversation.id} ${signedIn(caller).id}`, post };
}

/** Once the hours are approved, both sides are asked, each unseen by the other. */
export function askForImpressions(world: World, { client, worker }: { client: User; worker: User }): void {
  const conversations = world.get(Conversations);
  const conversation = conversations.between(client, worker);
  if (!conversation) return;
  for (const [asked, other] of [
    [client, worker],
    [worker, client],
  ] as const) {
    world.get(Channels).post(conversations.channelOf(conversation), {
      customType: 'SENDBIRD:SESSION_IMPRESSION_PROMPT',
      message: `Your session with ${other.firstName} is over.`,
      data: JSON.stringify({ viewer_ids: [asked.uid] }),
    });
  }
}

export const domain: Domain = {
  resolvers: {
    Mutation: {
      createSessionImpression: (_, { input }, caller) => {
        const { conversationId, response } = input.attributes;
        const { key, post } = place(caller, conversationId);
        const sessionImpression: Impression = { response };
        caller.world.get(Impressions).all.set(key, sessionImpression);
        const viewer_ids = [signedIn(caller).uid];
        post('SESSION_IMPRESSION_RESPONSE', response, { viewer_ids });
        post('PROVIDE_WRITTEN_FEEDBACK_NUDGE', 'Thank you. Would you like to say a few words about the session?', {
          viewer_ids,
        });
        return { sessionImpression };
      },
      updateSessionImpression: (_, { input: { conversationId, feedback } }, caller) => {
        const { key, post } = place(caller, conversationId);
        const { all } = caller.world.get(Impressions);
        if (feedback.trim().length < 25) throw new DisplayError('Please write at least 25 characters.');
        const sessionImpression: Impression = { response: 'positive', ...all.get(key), feedback };
        all.set(key, sessionImpression);
        post('SESSION_IMPRESSION_WRITTEN_FEEDBACK', feedback, { creator_id: signedIn(caller).uid });
        return { sessionImpression };
      },
    },
  },
};
