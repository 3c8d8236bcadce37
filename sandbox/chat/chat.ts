import { Users } from '../accounts/users.ts';
import { type Domain, Refusal, type RestRequest, signedIn } from '../domain.ts';
import { ChatConnections } from './connections.ts';
import { type Conversation, Conversations } from './conversations.ts';

function connected({ world, params }: RestRequest) {
  const user = world.get(ChatConnections).all.get(params['key']!);
  if (!user) throw new Refusal('The chat connection is closed');
  return user;
}

/** The back end's own part of the chat, and in place of the chat service the few things that the app asks of one. */
export const domain: Domain = {
  resolvers: {
    Query: {
      conversations: (_, __, caller) => ({ nodes: caller.world.get(Conversations).of(signedIn(caller)) }),
    },
    Conversation: {
      otherUser: ({ userIds }: Conversation, _, caller) =>
        caller.world.get(Users).byId(userIds.find(id => id !== signedIn(caller).id)!),
      sendbirdChannelDetail: ({ channelUrl }: Conversation) => ({ channelUrl }),
    },
  },
  routes: {
    'GET /conversations/exist': caller => ({
      conversation_exists: caller.world.get(Conversations).of(signedIn(caller)).length > 0,
    }),
    'POST /chat/connections': caller => {
      const user = signedIn(caller);
      if (caller.body.userId !== user.uid) throw new Refusal('Nobody connects as somebody else');
      const key = caller.world.get(ChatConnections).open(user);
      const unread = caller.world.get(Conversations).unreadOf(user.id);
      return { key, user: { userId: user.uid, nickname: user.firstName }, unread };
    },
    'DELETE /chat/connections/:key': ({ world, params }) => {
      world.get(ChatConnections).all.delete(params['key']!);
    },
    'PUT /chat/connections/:key/push_tokens/:token': request => {
      request.world.get(ChatConnections).tokensOf(connected(request)).add(request.params['token']!);
    },
    'DELETE /chat/connections/:key/push_tokens/:token': request => {
      request.world.get(ChatConnections).tokensOf(connected(request)).delete(request.params['token']!);
    },
  },
  channels: {
    SandboxChatChannel: { subscribed: caller => caller.world.get(Conversations).tellUnread(signedIn(caller).id) },
  },
};
