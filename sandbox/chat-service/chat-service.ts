/*
 * Plays the chat service inside the sandbox. A client trades its session token for a connection
 * key, and the actions are then called with that key: it leads to the person, and the last part of
 * the path picks the entry in the table of actions. Saying no takes two forms, a thrown Refusal or
 * a returned Answer with status 400 and a code. A second table, deeds, lets somebody found by
 * email act without being connected. Both tables work on the same Channels of the world, so what
 * one side does the other finds there.
 */
import type { ChannelQueryOptions, MessageQueryOptions, NewMessage } from '../../src/app/domains/chat/chat-client.ts';
import { type User, Users } from '../accounts/users.ts';
import { Blocks } from '../blocks/records.ts';
import { Answer, type Domain, Refusal, type RestRequest } from '../domain.ts';
import type { World } from '../world.ts';
import { asChatUser, type Channel, Channels, type Member } from './channels.ts';
import { ChatConnections } from './connections.ts';

/**
 * What an action or a deed has to work with. For an action the person comes from the connection
 * key, for a deed from the email in the body; input is the request body as it came.
 */
interface Call {
  world: World;
  channels: Channels;
  me: User;
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- each action knows its own input
  input: any;
}

/** The chat service refuses with a number of its own. */
const refuse = (code: number, message: string) => new Answer(400, { code, message });

/** In these words nobody writes here. */
const refusedWords = /\b(idiot|stupid)\b/i;
const refusedWording = 900060;

/**
 * An unknown channel and one the person isn't in give the same refusal, so an outsider can't tell
 * which of the two it was. Actions on a channel start here or in operatedChannel.
 */
function channelOf({ channels, me, input }: Call): Channel {
  const channel = channels.byUrl(input.url);
  if (!channel || !channels.memberIn(channel, me)) throw new Refusal('There is no such channel');
  return channel;
}

function operatedChannel(call: Call): Channel {
  const channel = channelOf(call);
  if (call.channels.memberIn(channel, call.me)?.role !== 'operator') throw new Refusal('Only an operator can do that');
  return channel;
}

/** What one member sets for themselves. */
function changeMine(call: Call, changes: Partial<Member>): void {
  // Has to come first: it throws for whoever isn't a member, which is why the lookup below can do
  // without a check.
  const channel = channelOf(call);
  Object.assign(call.channels.memberIn(channel, call.me)!, changes);
  // The member's entry is already changed and nothing about the channel itself is, so the changes
  // passed on are empty.
  call.channels.change(channel, call.me, {});
}

/** A page of a list, and whether there is more. */
const pageOf = <Row>(rows: Row[], skip: number, limit: number) => ({
  rows: rows.slice(skip, skip + limit),
  hasNext: rows.length > skip + limit,
});

/**
 * A block in either direction counts, but only between two people: in a group a blocked person can
 * still write and be read.
 */
const isBlocked = (world: World, { customType, members }: Channel, me: User) =>
  customType === 'one_on_one' &&
  members.some(({ user }) => world.get(Blocks).has(user, me) || world.get(Blocks).has(me, user));

const actions: Record<string, (call: Call) => unknown> = {
  unread_count: ({ channels, me }) => channels.unreadOf(me),
  channels: ({ channels, me, input }) => {
    const { skip, limit, includeEmpty, hiddenChannelFilter, customTypesFilter, userIdsFilter } =
      input as ChannelQueryOptions & { skip: number };
    // The filters run on the channel as this person sees it, so seenBy comes before them. An empty
    // list of types or of user ids lets everything through; several user ids must all be in the
    // channel. Paging comes last: with 45 channels found, skip 20 and limit 20 give the 21st to
    // the 40th, and hasNext is true because 45 > 40.
    const found = channels
      .of(me)
      .map(channel => channels.seenBy(channel, me))
      .filter(
        ({ lastMessage, isHidden, customType, members }) =>
          (includeEmpty || lastMessage) &&
          (hiddenChannelFilter === 'all' || isHidden === (hiddenChannelFilter === 'hidden_only')) &&
          (!customTypesFilter.length || customTypesFilter.includes(customType)) &&
          userIdsFilter.every(id => members.some(({ userId }) => userId === id)),
      );
    return pageOf(found, skip, limit);
  },
  channel: call => call.channels.seenBy(channelOf(call), call.me),
  messages: call => {
    const { before, limit, senderUserIdsFilter, customTypesFilter } = call.input as MessageQueryOptions & {
      before?: number;
    };
    // Without a value for before there is no upper bound, and the bound itself is left out, so a
    // client can pass the oldest id it holds and get no message twice.
    const found = channelOf(call).messages.filter(
      ({ messageId, sender, customType }) =>
        (!before || messageId < before) &&
        (!senderUserIdsFilter || senderUserIdsFilter.includes(sender?.userId ?? '')) &&
        (!customTypesFilter || customTypesFilter.includes(customType)),
    );
    // The page is cut from the end of the list and then turned back to its old order. With ids 1
    // to 50, before 41 and limit 20, it holds 21 to 40 in that order, and hasNext is true as 40
    // messages matched.
    const { rows, hasNext } = pageOf(found.toReversed(), 0, limit);
    return { rows: rows.reverse(), hasNext };
  },
  send: call => {
    const channel = channelOf(call);
    const { message, customType, data, reqId } = call.input as NewMessage & { reqId: string };
    // Whole words in any case: "Stupid!" is refused, "stupidly" passes. These three checks stand
    // before the post, so a refused message leaves no trace in the channel.
    if (refusedWords.test(message)) return refuse(refusedWording, 'The message holds words that are not allowed');
    if (channel.isFrozen) return refuse(900050, 'The channel is frozen');
    if (isBlocked(call.world, channel, call.me)) return refuse(900080, 'The other person can’t be reached');
    const sent = call.channels.post(channel, { message, customType, data }, call.me);
    // Listeners hear of a message only after it is in the channel, so what they post themselves
    // follows it. Conversations listens here to answer a shared phone number.
    for (const hear of call.channels.onSent) hear(channel, sent);
    return { ...sent, reqId };
  },
  read: call => call.channels.read(channelOf(call), call.me),
  deliver: call => call.channels.deliver(channelOf(call), call.me),
  type: call => call.channels.type(channelOf(call), call.me, call.input.isTyping),
  hide: call => changeMine(call, { isHidden: call.input.isHidden }),
  push_trigger: call => changeMine(call, { pushTriggerOption: call.input.option }),
  freeze: call => call.channels.change(operatedChannel(call), call.me, { isFrozen: call.input.isFrozen }),
  rename: call => call.channels.change(operatedChannel(call), call.me, { name: call.input.name }),
  invite: call => call.channels.invite(channelOf(call), call.me, call.input.userIds),
  leave: call => call.channels.remove(channelOf(call), call.me),
  register_push: ({ world, me, input }) => void world.get(ChatConnections).tokensOf(me).add(input.token),
  unregister_push: ({ world, me, input }) => void world.get(ChatConnections).tokensOf(me).delete(input.token),
};

/** What the other person does, for who tries the app alone. */
const deeds: Record<string, (call: Call, channel: Channel) => void> = {
  // Posts directly, so the refusals of the send action don't apply, but the listeners are told
  // just the same. With times 3 the text "Hi" becomes "Hi 1", "Hi 2" and "Hi 3"; with 1 it stays
  // "Hi".
  write: ({ channels, me, input }, channel) => {
    const { text: message, customType = 'message', data = '', times = 1 } = input;
    for (let time = 1; time <= times; time++) {
      const numbered = times > 1 ? `${message} ${time}` : message;
      const sent = channels.post(channel, { message: numbered, customType, data }, me);
      for (const hear of channels.onSent) hear(channel, sent);
    }
  },
  type: ({ channels, me }, channel) => channels.type(channel, me, true),
  'stop typing': ({ channels, me }, channel) => channels.type(channel, me, false),
  read: ({ channels, me }, channel) => channels.read(channel, me),
  leave: ({ channels, me }, channel) => channels.remove(channel, me),
  block: ({ world, me }, { members }) => {
    for (const { user } of members) if (user !== me) world.get(Blocks).set(me, user, true);
  },
  unblock: ({ world, me }, { members }) => {
    for (const { user } of members) if (user !== me) world.get(Blocks).set(me, user, false);
  },
};

function connect({ world, body }: RestRequest) {
  const connections = world.get(ChatConnections);
  const me = connections.sessionTokens.get(body.token);
  if (connections.isBroken) return new Answer(502, { message: 'The line is broken' });
  if (me?.uid !== body.userId) throw new Refusal('Nobody connects as somebody else');
  const key = connections.open(me!);
  const channels = world.get(Channels);
  // Connecting counts as receiving: each channel of the person gets what the deliver action does
  // for one.
  for (const channel of channels.of(me!)) channels.deliver(channel, me!);
  return { key, user: asChatUser(me!) };
}

/** In place of the outside chat service. Whoever is connected acts with their key alone. */
export const domain: Domain = {
  routes: {
    'PUT /chat/connect': connect,
    'PUT /chat/disconnect': ({ world, query }) => void world.get(ChatConnections).all.delete(query.get('key')!),
    'PUT /chat/:action': ({ world, params, query, body: input }) => {
      const connections = world.get(ChatConnections);
      const me = connections.all.get(query.get('key')!);
      // A key that was disconnected and a broken line look the same to the client: both answer
      // with the code for a closed connection.
      if (!me || connections.isBroken) return refuse(800101, 'The chat connection is closed');
      return actions[params['action']!]!({ world, channels: world.get(Channels), me, input });
    },
    'PATCH /_sandbox/chat': ({ world, body }) => {
      world.get(Channels).breakLine(!!body.isBroken);
      return {};
    },
    'POST /_sandbox/chat': ({ world, body }) => {
      const { email, channel: name, deed } = body as Record<string, string>;
      const me = world.get(Users).byEmail(email!);
      const channels = world.get(Channels);
      const channel =
        me &&
        channels.of(me).find(({ url, name: own, customType, members }) => {
          const isWith = customType === 'one_on_one' && members.some(({ user }) => user.email === name);
          return isWith || url === name || own === name;
        });
      // One answer for three cases: nobody has this email, the person has no such chat, or the
      // deed isn't in the table. The chat may be named by its url, its name or, between two
      // people, the other's email.
      if (!channel || !deeds[deed!]) return new Answer(404, { message: `${email} has no chat with ${name}` });
      deeds[deed!]!({ world, channels, me, input: body }, channel);
      return {};
    },
  },
  channels: { SandboxChatChannel: {} },
};
