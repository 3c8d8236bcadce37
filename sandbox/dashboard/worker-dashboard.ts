/*
 * Builds a worker's whole Home tab as one object, read afresh from the world on each call. Three
 * things decide what shows: whether the account is approved, whether a setup step is still open,
 * and whether an approved worker has had contact with a client yet. The small functions below turn
 * jobs, invitations and agreements into flat rows for the tiles. Sections with nothing to show
 * stay in the result with `visible: false`, so the shape at the top level is the same for
 * everybody.
 */
import { fullName, shortName } from '../accounts/user-fields.ts';
import type { User } from '../accounts/users.ts';
import { type Agreement, Agreements } from '../agreements/records.ts';
import { Conversations } from '../chat/conversations.ts';
import { Invitations } from '../invitations/invitations.ts';
import { Jobs } from '../jobs/records.ts';
import { setupPercentage, setupSteps } from '../onboarding/setup-steps.ts';
import type { World } from '../world.ts';
import { greeting, helpfulLinks, hidden, listed, news } from './sections.ts';
import { Trainings } from './trainings.ts';

const webApp = 'https://web.zelvo.example';

const calculators = {
  title: 'Tax and Super Calculators',
  body: '<p>See what to put aside from your earnings.</p>',
  ctaText: 'Open the calculators',
  ctaLink: `${webApp}/tax-calculator`,
  order: 1,
};

const businessCards = {
  visible: true,
  heading: 'Business cards and flyers',
  data: {
    description: 'Tell people around you about your work.',
    ctaText: 'Order yours',
    ctaLink: `${webApp}/business-cards`,
  },
};

const promotion = {
  visible: true,
  heading: 'Earn more with Last Minute jobs',
  data: { descriptions: ['Clients near you need support today and tomorrow.', 'Offer your own rate.'] },
};

/** What the Home tab shows a worker: first the way to an approved account, then the way to the first client. */
export function workerDashboard(world: World, worker: User) {
  // Approval is a switch for many sections at once. Without it the calculators, business cards,
  // recent jobs and promotion stay hidden and the account progress shows; with it the progress
  // goes away.
  const { approved } = worker;
  // Fetched once and used twice: for the agreements tile, and to tell whether the worker is new.
  const agreements = world.get(Agreements).of(worker);
  // True only for an approved worker with neither an agreement nor a conversation. The first of
  // either ends it, and with it go the checklist, the hint to say hello and the phase
  // `approved_without_message_or_agreement`.
  const isNew = approved && !agreements.length && !world.get(Conversations).of(worker).length;
  // The first open step in the order of `setupSteps`. When every step is done this is undefined,
  // which hides the call to action and leaves "What you will need" empty and so invisible.
  // Approval plays no part here, so an approved worker with an open step still sees both. A step
  // with its own link opens inside the app; one without falls back to the bio page on the web and
  // is marked external.
  const nextStep = setupSteps(worker).find(({ isDone }) => !isDone);
  return {
    heroImage: {
      visible: true,
      heading: greeting(world, worker),
      subheading: approved ? 'Here is what is new for you.' : 'A few steps, and clients can find you.',
      phase: !approved ? 'not_approved' : isNew ? 'approved_without_message_or_agreement' : 'approved',
      body: isNew
        ? '<p>Say hello to a client near you. A <strong>short, friendly message</strong> is enough.</p>'
        : null,
    },
    urgentCallToAction: nextStep
      ? {
          visible: true,
          heading: 'Finish setting up your account',
          data: {
            description: `Next: ${nextStep.text.toLowerCase()}.`,
            ctaText: 'Continue',
            ctaLink: nextStep.link ?? `${webApp}/onboarding/your-bio`,
            ctaType: nextStep.link ? 'internal' : 'external',
            ctaAction: 'primary',
          },
        }
      : hidden,
    updatesDue: listed('Updates', approved ? [calculators] : []),
    zelvoNews: listed('News', news),
    dashboardTiles: {
      businessCardsAndFlyers: approved ? businessCards : hidden,
      helpfulLinks: { visible: true, heading: 'Helpful links', dataMobile: helpfulLinks },
      recentJobs: listed('Recent jobs', approved ? recentJobs(world) : []),
      agreements: listed(
        'Agreements',
        agreements.map(agreement => agreementOf(world, agreement)),
      ),
      references: hidden,
      invitations: listed('Invitations', invitationsTo(world, worker)),
      expiredDocuments: listed('Documents due', world.get(Trainings).itemsOf(worker)),
    },
    flags: { showDownloadApp: false, showStatDecModal: false },
    whatYouWillNeed: listed(
      'What you will need',
      nextStep ? setupSteps(worker).map(({ text, isDone }) => ({ text, done: isDone })) : [],
    ),
    accountProgress: { visible: !approved, percent: setupPercentage(worker) },
    buildYourProfile: hidden,
    dashboardChecklist: isNew ? checklist(worker) : hidden,
    lmjPromotion: approved && !worker.flexEnabledAt ? promotion : hidden,
  };
}

/**
 * Steps to a first client, shown only while the worker is new. The photo and the text about
 * oneself are read from the user; replying to a job stays open, because the whole checklist
 * disappears once there is a conversation. The step numbers come from the place in the array, so
 * moving a step renumbers it.
 */
function checklist({ avatar, worker }: User) {
  const steps = [
    {
      title: 'Add a profile photo',
      body: '<p>Profiles with a photo get <strong>more messages</strong>.</p>',
      completed: !!avatar,
      buttons: [{ ctaText: 'Add a photo', ctaAction: 'primary', ctaType: 'external', ctaLink: `${webApp}/photo` }],
    },
    { title: 'Write about yourself', body: null, completed: !!worker?.about, buttons: [] },
    {
      title: 'Reply to a job',
      body: '<p>Look for jobs near you, and tell the client why you are a good match.</p>',
      completed: false,
      buttons: [{ ctaText: 'Find jobs', ctaAction: 'primary', ctaType: 'internal', ctaLink: 'jobs' }],
    },
  ].map((step, index) => ({ ...step, stepNumber: index + 1 }));
  const done = steps.filter(({ completed }) => completed).length;
  // With three steps, one done gives 33 and two give 67. The array is fixed and never empty, so
  // there is no division by zero.
  const percentage = Math.round((100 * done) / steps.length);
  return {
    visible: true,
    data: { progress: { message: `${done} of ${steps.length} done`, percentage }, steps },
  };
}

/**
 * Filters before it cuts, so up to three suitable jobs come back even when unsuitable ones stand
 * first in the store. They keep the store's order; nothing sorts them by date.
 */
const recentJobs = (world: World) =>
  world
    .get(Jobs)
    .all.filter(({ kind, approved, outcome, closes }) => {
      // A job must be public and approved, have no outcome, and close later than now; one that
      // closes at this very moment is already left out.
      return kind === 'public' && approved && !outcome && closes > world.now();
    })
    .slice(0, 3)
    .map(({ id, title, client }) => ({ id, title, jobLocation: client.suburb }));

/**
 * Finds invitations by email address, as they may have been sent before the worker had an account.
 * Only the invitation's address is lowercased, so the worker's must be in lower case already.
 * Answered invitations drop out because their status is no longer `sent`, and `conversationId` is
 * undefined while the two have no conversation.
 */
const invitationsTo = (world: World, worker: User) =>
  world
    .get(Invitations)
    .all.filter(({ email, status }) => email.toLowerCase() === worker.email && status === 'sent')
    .map(({ uuid, client, created_at, status }) => ({
      uuid,
      conversationId: world.get(Conversations).between(client, worker)?.id,
      senderFullName: fullName(client),
      senderEmail: client.email,
      senderAvatarUrl: client.avatar,
      createdAt: created_at,
      status,
    }));

/** Like the agreements list, with the client as the other one. */
function agreementOf(world: World, { id, client, worker, status }: Agreement) {
  // Only the first participant supplies the age and gender. A client with an empty list gives
  // undefined here, and then both fields are undefined too.
  const [participant] = client.participants;
  return {
    id,
    status,
    conversationId: world.get(Conversations).between(client, worker)?.id,
    otherUserId: client.id,
    otherUserAvatar: client.avatar,
    nameOfOtherParticipant: shortName(client),
    firstNameOfOtherParticipant: client.firstName,
    otherParticipantsPermalink: client.permalink,
    consumerRelationship: client.client?.participantRelationship,
    consumerIsParticipant: client.client?.participantRelationship === 'Self',
    consumerAge: participant?.age,
    consumerGender: participant?.gender,
    otherUserAddress: `${client.suburb} ${client.postcode}`,
  };
}
