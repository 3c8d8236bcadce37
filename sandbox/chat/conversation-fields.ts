/*
 * Works out, for the person who asks, what a conversation allows and shows: who the others are,
 * which calls, meetings and agreements are open, and which banners appear. Nothing is stored here;
 * each field is computed anew from the records of users, agreements, blocks, jobs and meetings and
 * from the messages of the channel. Most rules rest on the other person of a one-to-one
 * conversation. A group has no such person, so there the blocks, the agreement and the allowed
 * actions come out as false or absent.
 */
import { type User, Users } from '../accounts/users.ts';
import { activeStatuses, Agreements } from '../agreements/records.ts';
import { Blocks } from '../blocks/records.ts';
import { type Caller, type Domain, signedIn } from '../domain.ts';
import { stateOf } from '../jobs/job-fields.ts';
import { Jobs } from '../jobs/records.ts';
import { MeetAndGreets } from '../meet-and-greets/records.ts';
import { type Conversation, Conversations } from './conversations.ts';

const dayMs = 24 * 60 * 60 * 1000;

/**
 * The order is that of the list of users, not of joining. Whoever has left the channel is no
 * longer in userIds and drops out here too.
 */
function othersOf({ userIds }: Conversation, caller: Caller): User[] {
  const me = signedIn(caller);
  return caller.world.get(Users).all.filter(({ id }) => id !== me.id && userIds.includes(id));
}

const typeOf = (conversation: Conversation, { world }: Caller) =>
  world.get(Conversations).channelOf(conversation).customType;

/** The other of two; a group has none. */
const otherOf = (conversation: Conversation, caller: Caller) =>
  typeOf(conversation, caller) === 'one_on_one' ? othersOf(conversation, caller)[0] : undefined;

/**
 * Either side may be asking, so the other is looked for as worker and as client. Of several
 * agreements the last in the list wins; in a group other is undefined and matches none.
 */
function agreementOf(conversation: Conversation, caller: Caller) {
  const other = otherOf(conversation, caller);
  const agreements = caller.world.get(Agreements).of(signedIn(caller));
  return agreements.findLast(({ worker, client }) => worker === other || client === other);
}

/**
 * Only the very last message counts. If its data is {"posted_job_id":12}, job 12 is found; once
 * anybody writes "Thanks" after it, the result is undefined. A channel without messages gives
 * undefined as well, thanks to the empty object.
 */
function lastJobOf(conversation: Conversation, { world }: Caller) {
  const { customType, data } = world.get(Conversations).channelOf(conversation).messages.at(-1) ?? {};
  return customType === 'job' ? world.get(Jobs).byId(String(JSON.parse(data!).posted_job_id)) : undefined;
}

function blocksIn(conversation: Conversation, caller: Caller) {
  const [me, other, blocks] = [signedIn(caller), otherOf(conversation, caller), caller.world.get(Blocks)];
  return {
    userHasBlocked: !!other && blocks.has(me, other),
    userIsBlocked: !!other && blocks.has(other, me),
  };
}

/** Only who has been checked may offer work. */
function agreementRule({ worker, approved }: User, isOpen: boolean) {
  // All three must hold: a worker, a one-to-one conversation without blocks, and an approved
  // account. Whichever is missing, the same error is given.
  if (worker && isOpen && approved) return { isAllowed: true, errors: [] };
  const errorMessage = 'To send an agreement your account has to be approved.';
  return { isAllowed: false, errors: [{ category: 'approval', errorMessage, moreInfoLink: '/account/checklist' }] };
}

/** What the back end works out of a conversation, for whoever asks. */
export const conversationFields: NonNullable<Domain['resolvers']> = {
  Conversation: {
    currentUser: (_, __, caller) => signedIn(caller),
    otherUser: (conversation: Conversation, _, caller) => otherOf(conversation, caller),
    otherUsers: (conversation: Conversation, _, caller) => othersOf(conversation, caller),
    // The same record stands for both types, so it is handed on as it is, and the resolvers of
    // SendbirdChannelDetail below receive a Conversation.
    sendbirdChannelDetail: (conversation: Conversation) => conversation,
    isHcpManagedOrOtherManagedClient: (conversation: Conversation, _, caller) => {
      // The asker comes first in the list, so a client who asks is judged by their own funding.
      const client = [signedIn(caller), ...othersOf(conversation, caller)].find(user => user.client);
      return client?.client?.fundingSourceCode === 'home_care_package' || !!client?.coordinator;
    },
    allowedActions: (conversation: Conversation, _, caller) => {
      const { userHasBlocked, userIsBlocked } = blocksIn(conversation, caller);
      const other = otherOf(conversation, caller);
      // False in a group, where there is no other, and so every action below is refused there.
      const isOpen = !!other && !userHasBlocked && !userIsBlocked;
      const isMeeting = ['pending', 'accepted'].includes(
        caller.world.get(MeetAndGreets).in(conversation.id)?.status ?? '',
      );
      const { dismissedMeetingBannerAt } = conversation;
      // A banner that was never dismissed counts from 1970, far more than a day, and gives false.
      // Dismissed three hours ago it is 10,800,000 ms, less than the 86,400,000 of a day, and
      // gives true.
      const sinceDismissal = caller.world.now().getTime() - (dismissedMeetingBannerAt?.getTime() ?? 0);
      // Phone calls close for both as soon as either has blocked them; video calls don't depend on
      // that.
      return {
        meetAndGreet: {
          isAllowed: isOpen && !isMeeting && !agreementOf(conversation, caller),
          bannerDismissed24HoursAgo: sinceDismissal < dayMs,
        },
        videoCall: { isAllowed: isOpen },
        phoneCall: { isAllowed: isOpen && !conversation.blockedCalls.size },
        createAgreement: agreementRule(signedIn(caller), isOpen),
      };
    },
    meetAndGreet: ({ id }: Conversation, _, { world }) => world.get(MeetAndGreets).in(id),
    status: (conversation: Conversation, _, caller) => {
      const me = signedIn(caller);
      const agreement = agreementOf(conversation, caller);
      const job = lastJobOf(conversation, caller);
      const { messages, members } = caller.world.get(Conversations).channelOf(conversation);
      // Searches the raw text, so it relies on JSON without spaces, as JSON.stringify writes it.
      // Conversations looks for the same text when a message is sent.
      const hasSharedNumber = messages.some(({ data }) => data.includes('"can_mask_phone_number":true'));
      return {
        archived: !!members.find(({ user }) => user === me)?.isHidden,
        ...blocksIn(conversation, caller),
        userHasBlockedCalls: conversation.blockedCalls.has(me.id),
        showCircumventionBanner: !!me.client && hasSharedNumber && !conversation.hasDismissedWarning,
        showShareYourJobBanner: !!me.client && !!job && stateOf(job, caller) === 'open',
        hasReviewableAgreement: !!agreement && activeStatuses.includes(agreement.status),
      };
    },
    clientFields: (conversation: Conversation, _, caller) => {
      const agreement = agreementOf(conversation, caller);
      return { hasReviewableAgreement: !!agreement && activeStatuses.includes(agreement.status) };
    },
    hasAgreement: (conversation: Conversation, _, caller) => !!agreementOf(conversation, caller),
    agreement: (conversation: Conversation, _, caller) => agreementOf(conversation, caller),
    offeredFlexMatch: (conversation: Conversation, _, caller) => {
      // An offer shows only to the client whose job it is, and goes away once it is accepted or
      // the job is no longer open.
      const [me, worker] = [signedIn(caller), otherOf(conversation, caller)];
      const offer = caller.world
        .get(Jobs)
        .requests.find(
          ({ job, worker: by, isAccepted }) =>
            job.kind === 'flex' && job.client === me && by === worker && !isAccepted && stateOf(job, caller) === 'open',
        );
      return offer && { user: worker, postedJob: offer.job };
    },
    // Workers who answer soon, and with whom nothing is agreed yet.
    recommendedLabel: (conversation: Conversation, _, caller) => {
      const worker = otherOf(conversation, caller)?.worker;
      // Needs at least four ratings: a worker with three isn't recommended yet.
      const enabled = !!worker && worker.ratings.length > 3 && !agreementOf(conversation, caller);
      return { enabled, text: enabled ? 'Recommended for you' : null };
    },
  },
  SendbirdChannelDetail: {
    channelType: (conversation: Conversation, _, caller) => typeOf(conversation, caller),
    conversation: (conversation: Conversation) => conversation,
  },
};
