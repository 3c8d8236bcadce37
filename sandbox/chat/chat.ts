/*
 * Answers the app's questions about conversations and carries out what the back end does to them:
 * opening a channel, sharing a job, removing a member, handing out the token for the chat service.
 * Each request first settles who is signed in and then looks only among that person's own
 * conversations. The records live in Conversations, while messages and members are read through
 * the channel behind each record. Fields of a single conversation and the moderation resolvers are
 * merged in from their own modules.
 */
import { type User, Users } from '../accounts/users.ts';
import { type Caller, type Domain, NotFound, Refusal, signedIn } from '../domain.ts';
import { Channels } from '../chat-service/channels.ts';
import { ChatConnections } from '../chat-service/connections.ts';
import { Jobs } from '../jobs/records.ts';
import { conversationFields } from './conversation-fields.ts';
import { Conversations, own } from './conversations.ts';
import { moderation } from './moderation.ts';
import { cannedReplies } from './canned-replies.ts';
import { remindOfUnansweredJob } from './unanswered-jobs.ts';

/**
 * Throws NotFound when the signed-in person isn't in that channel, so callers can use the result
 * without a check.
 */
const withUrl = (caller: Caller, url: string) => own(caller, ({ channelUrl }) => channelUrl === url);

/**
 * A group is opened anew each time. Any other type means two people: their existing conversation
 * is used again if there is one, and only the first participant counts.
 */
function createChannel(
  caller: Caller,
  { type, participantIds, channelName }: { type: string; participantIds: number[]; channelName?: string },
) {
  const me = signedIn(caller);
  const [conversations, users] = [caller.world.get(Conversations), caller.world.get(Users)];
  const others = participantIds.map(id => users.byId(String(id))).filter((user): user is User => !!user);
  // One unknown id fails the whole request: ids 7 and 999 with only 7 known leave one person for
  // two ids. An empty list fails too.
  if (!others.length || others.length < participantIds.length) throw new NotFound('person');
  const conversation =
    type === 'group_chat'
      ? conversations.openGroup([me, ...others], me, channelName || others.map(({ firstName }) => firstName).join(', '))
      : (conversations.between(me, others[0]!) ?? conversations.open(me, others[0]!));
  const isConversationEmpty = !conversations.channelOf(conversation).messages.length;
  return { isConversationEmpty, sendbirdChannelDetail: conversation };
}

function shareJob(caller: Caller, input: { postedJobId: number; sendbirdChannelUrl: string; body?: string }) {
  const client = signedIn(caller);
  const [jobs, conversations] = [caller.world.get(Jobs), caller.world.get(Conversations)];
  const job = jobs.byId(String(input.postedJobId));
  // A job that doesn't exist and a job of another client end alike, as both differ from the
  // signed-in person.
  if (job?.client !== client) throw new NotFound('job');
  const conversation = withUrl(caller, input.sendbirdChannelUrl);
  const worker = conversations.channelOf(conversation).members.find(({ user }) => user.worker)?.user;
  if (!worker) throw new Refusal('A job is shared with a worker');
  // Sharing the same job with the same worker again writes another message but adds no second
  // request.
  if (!jobs.between(job, worker)) jobs.request({ job, worker, by: 'client' });
  // The conversation fields read posted_job_id back from the last message to find the job, so the
  // key has to stay the same in both places.
  const data = JSON.stringify({ posted_job_id: Number(job.id) });
  conversations.write(conversation, client, { customType: 'job', message: input.body ?? '', data });
  return { status: 200 };
}

/**
 * Gives false, not an error, when the caller is no operator or nobody on the list is a member. One
 * call removes one person: the first member whose uid is listed.
 */
function removeMember(caller: Caller, input: { channelUrl: string; removedUserUid: string[] }): boolean {
  const me = signedIn(caller);
  const channels = caller.world.get(Channels);
  const channel = caller.world.get(Conversations).channelOf(withUrl(caller, input.channelUrl));
  const member = channel.members.find(({ user }) => input.removedUserUid.includes(user.uid));
  if (!member || channels.memberIn(channel, me)?.role !== 'operator') return false;
  channels.remove(channel, member.user, me);
  return true;
}

/** The back end's own part of the chat. */
export const domain: Domain = {
  resolvers: {
    ...conversationFields,
    Query: {
      conversations: (_, { filter, sendbirdChannelUrls }, caller) => {
        const nodes = caller.world.get(Conversations).of(signedIn(caller));
        // Runs for all conversations of the person, also those the filter below leaves out.
        for (const conversation of nodes) remindOfUnansweredJob(caller.world, conversation);
        // The list of urls matters only with this filter; with the filter but no list, nothing is
        // returned.
        const isFiltered = filter === 'sendbird_channel_urls';
        return { nodes: nodes.filter(({ channelUrl }) => !isFiltered || sendbirdChannelUrls?.includes(channelUrl)) };
      },
      conversationDetails: (_, { id }, caller) => own(caller, conversation => conversation.id === id),
      sendbirdChannelDetail: (_, { channelUrl }, caller) => {
        const conversation = withUrl(caller, channelUrl);
        remindOfUnansweredJob(caller.world, conversation);
        return conversation;
      },
      quickReplies: () => cannedReplies,
      ...moderation.Query,
    },
    Mutation: {
      generateSendbirdSessionToken: (_, __, caller) => ({
        userSessionToken: { sessionToken: caller.world.get(ChatConnections).giveToken(signedIn(caller)) },
      }),
      createSendbirdChannel: (_, { input }, caller) => ({
        createSendbirdChannelResponse: createChannel(caller, input.attributes),
      }),
      removeUserSendbirdChannel: (_, { input }, caller) => ({
        removeUserSendbirdChannelResponse: { userRemovedSuccessfully: removeMember(caller, input.attributes) },
      }),
      sharePostedJob: (_, { input }, caller) => ({ sharePostedJobResponse: shareJob(caller, input) }),
      triggerPrivacyProtectionNudge: (_, { input }, caller) => {
        const conversations = caller.world.get(Conversations);
        conversations.protectPrivacy(conversations.channelOf(withUrl(caller, input.channelUrl)));
        return { response: {} };
      },
      ...moderation.Mutation,
    },
  },
  routes: {
    'GET /conversations/exist': caller => ({
      conversation_exists: caller.world.get(Conversations).of(signedIn(caller)).length > 0,
    }),
  },
};
