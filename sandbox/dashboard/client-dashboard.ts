/*
 * Builds the whole Home tab of a client as one object, computed anew from agreements, jobs,
 * assessments, conversations and invitations. clientDashboard gathers the records first, and from
 * them follow the phase, the headline and which sections show. Sections that do not apply are set
 * to hidden rather than left out. The prompt to complete the account depends on the NDIS number
 * alone, not on the onboarding percentage.
 */
import { shortName } from '../accounts/user-fields.ts';
import { type User, Users } from '../accounts/users.ts';
import { type Agreement, Agreements } from '../agreements/records.ts';
import { type Assessment, Assessments } from '../assessments/records.ts';
import { Conversations } from '../chat/conversations.ts';
import { Invitations } from '../invitations/invitations.ts';
import { Jobs } from '../jobs/records.ts';
import type { World } from '../world.ts';
import { greeting, helpfulLinks, hidden, listed, news } from './sections.ts';

/**
 * The fields of a button that leads to a place within the app, spread into tiles or used alone as
 * in the checklist. News items set their own type, external.
 */
const internal = (ctaText: string, ctaLink: string, ctaAction = 'primary') => ({
  ctaText,
  ctaLink,
  ctaType: 'internal',
  ctaAction,
});

const bookACall = {
  visible: true,
  heading: 'Talk to us',
  subheading: 'We help you to get started.',
  body: 'Choose a time that suits you, and we will call.',
  ctaText: 'Book a call',
};

/**
 * Shown once there is an agreement. Evaluation tiles are numbered from 1, so 9 places this after
 * the first eight.
 */
const planASession = {
  title: 'Plan your next session',
  body: 'Your worker gets a reminder, and so do you.',
  order: 9,
  ...internal('See your workers', 'workers', 'secondary'),
};

/**
 * Keyed by the kind of an assessment. Each kind needs an entry, or unpacking it in
 * asEvaluationTile throws. The link names are spelled in their own way: once_off leads to
 * oneoffReliability.
 */
const evaluations = {
  weekly: { about: 'last week', link: 'weeklyReliability' },
  monthly: { about: 'last month', link: 'monthlyReliability' },
  once_off: { about: 'your last session', link: 'oneoffReliability' },
};

/**
 * Used directly as a map callback, so index starts at 0 and the first tile gets order 1. A weekly
 * assessment reads "How was last week with" and the worker's first name. The id in ctaData tells
 * which assessment the button opens.
 */
function asEvaluationTile({ id, kind, agreement }: Assessment, index: number) {
  const { about, link } = evaluations[kind];
  return {
    title: `How was ${about} with ${agreement.worker.firstName}?`,
    body: 'Your answers are anonymous, and take a minute.',
    order: index + 1,
    ctaData: { id },
    ...internal('Evaluate', link),
  };
}

/**
 * The first match wins: an open offer, then replies, then any agreement, then the line for
 * somebody who has none of these. With several offers only the first in the list is named. One
 * reply gives "1 worker replied", three give "3 workers replied".
 */
function newsFor(agreements: Agreement[], replies: number): string {
  const offer = agreements.find(({ status }) => status === 'initiated');
  if (offer) return `${offer.worker.firstName} offers you an agreement.`;
  if (replies) return `${replies} ${replies === 1 ? 'worker' : 'workers'} replied to your jobs.`;
  return agreements.length ? 'Here is what comes next.' : 'Find somebody who suits you.';
}

/** What the Home tab shows a client: the way to the first worker, then what is new with those who are there. */
export function clientDashboard(world: World, client: User) {
  const agreements = world.get(Agreements).of(client);
  // Compares the objects themselves, so client has to be the stored user; a copy would find no
  // jobs. The order of Jobs.all is kept, and the recent jobs are the first three of it.
  const jobs = world.get(Jobs).all.filter(job => job.client === client);
  // Sums over all the client's jobs, not just the three shown: two replies to one job and one to
  // another make 3.
  const replies = jobs.reduce((sum, job) => sum + world.get(Jobs).repliesTo(job).length, 0);
  // New means neither an agreement nor a job, and brings up the checklist and the offer of a call.
  // The first job or agreement hides both. For the phase an agreement counts before a job, so a
  // client with both is with_agreement.
  const isNew = !agreements.length && !jobs.length;
  return {
    id: client.id,
    phase: isNew ? 'new' : agreements.length ? 'with_agreement' : 'with_job',
    heroImage: {
      visible: true,
      heading: greeting(world, client),
      subheading: newsFor(agreements, replies),
    },
    callToActions: listed('Find support', [
      {
        title: 'Search for workers',
        body: 'See who works near you, and send a message.',
        order: 1,
        ...internal('Search workers', 'searchWorkers'),
      },
      {
        title: 'Post a job',
        body: 'Say what you need, and let workers come to you.',
        order: 2,
        ...internal('Post a job', 'postAJob'),
      },
    ]),
    completeProfile: client.client?.ndisNumber
      ? hidden
      : {
          visible: true,
          heading: 'Your account',
          data: {
            title: 'Complete your account',
            body: 'Workers can start sooner when your details are there.',
            alert: 'Your details are only shared with workers whom you choose.',
            order: 1,
            ...internal('Add details', 'clientAccount'),
          },
        },
    zelvoNews: listed(
      'News',
      news.map(item => ({ ...item, ctaType: 'external', ctaAction: 'primary' })),
    ),
    dashboardChecklist: isNew ? checklist(client) : hidden,
    dashboardTiles: {
      helpfulLinks: { ...listed('Helpful links', helpfulLinks), subheading: 'Answers and people' },
      recentJobs: listed(
        'Recent jobs',
        jobs.slice(0, 3).map(job => ({
          id: job.id,
          title: job.title,
          isLastMinuteJob: job.kind === 'flex',
          isPrivateJob: job.kind === 'private',
          totalReplies: world.get(Jobs).repliesTo(job).length,
        })),
      ),
      agreements: listed(
        'Agreements',
        agreements.map(({ worker, status }) => ({
          otherUserAvatar: worker.avatar,
          nameOfOtherParticipant: shortName(worker),
          otherUserId: worker.id,
          conversationId: world.get(Conversations).between(client, worker)?.id,
          status,
        })),
      ),
      messages: hidden,
      invitations: listed('Invitations', invitationsFrom(world, client), { subheading: 'Workers whom you invited' }),
    },
    dismissableTiles: listed('Good to know', [
      ...world.get(Assessments).openFor(client).map(asEvaluationTile),
      ...(agreements.length ? [planASession] : []),
    ]),
    flags: { showDownloadApp: false },
    bookACall: isNew ? bookACall : hidden,
  };
}

/**
 * Only the phone step can show as completed. The other two are fixed as open, and the list goes
 * away as a whole when the client is no longer new.
 */
function checklist({ contactPhoneVerified }: User) {
  const steps = [
    { title: 'Verify your mobile number', completed: contactPhoneVerified, buttons: [] },
    {
      title: 'Tell workers about yourself',
      body: '<p>A few words are enough.</p>',
      completed: false,
      buttons: [internal('Write', 'clientAbout')],
    },
    {
      title: 'Find a worker',
      body: '<p>Search near you, or post a job.</p>',
      completed: false,
      buttons: [internal('Search workers', 'searchWorkers'), internal('Post a job', 'postAJob', 'secondary')],
    },
  ];
  // Numbers follow from the position, so steps can be moved or added without renumbering.
  return { visible: true, data: { steps: steps.map((step, index) => ({ ...step, stepNumber: index + 1 })) } };
}

/**
 * The invited person is looked up by email among the users, so the avatar stays undefined while
 * nobody has that email. Name and status come from the invitation itself and are there either way.
 */
const invitationsFrom = (world: World, client: User) =>
  world
    .get(Invitations)
    .all.filter(invitation => invitation.client === client)
    .map(invitation => ({
      receiverFullName: `${invitation.first_name} ${invitation.last_name}`,
      receiverAvatarUrl: world.get(Users).byEmail(invitation.email)?.avatar,
      createdAt: invitation.created_at,
      status: invitation.status,
    }));
