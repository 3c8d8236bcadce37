import type { Page } from '@playwright/test';
import { type User, Users } from '../sandbox/accounts/users.ts';
import { Conversations } from '../sandbox/chat/conversations.ts';
import { type Job, Jobs } from '../sandbox/jobs/records.ts';
import { MeetAndGreets } from '../sandbox/meet-and-greets/records.ts';
import { JobDrafts } from '../sandbox/post-jobs/drafts.ts';
import { Calendar } from '../sandbox/scheduling/calendar.ts';
import type { World } from '../sandbox/world.ts';

/** Screens that somebody opens one after the other. */
interface Visit {
  /** What stands before "@example.com"; visitors have no account. */
  as?: string;
  /** What leads to the first of them. */
  begin?: (page: Page) => Promise<unknown>;
  addresses: (world: World) => Iterable<string>;
}

/** They only lead on, each to one of the screens below. */
export const signposts = [
  '/logout',
  '/tabs/jobs',
  '/jobs/view/:id',
  '/onboarding',
  '/post-jobs/service-selection/loading',
  '/post-jobs/add-job/:jobType/next-incomplete-step',
];

/** Nobody goes back from them: they are the first, wait for something, or end what came before. */
export const gates = [
  '/login',
  '/maintenance-downtime',
  '/mandatory-phone-verification',
  '/mandatory-phone-verification/max-attempts-reached',
  '/mandatory-phone-verification/success',
  '/post-jobs/success',
];

/** What a screen needs to be handed by the one before it. */
export const handedOver: Record<string, object> = { '/post-jobs/success': { jobId: '20001' } };

/** Every screen of the app, with somebody who reaches it. */
export const visits: Record<string, Visit> = {
  'the first screens': {
    addresses: () => [
      '/login',
      '/maintenance-downtime',
      ...under('/register/worker', 'worker-expectation-management worker-type'),
    ],
  },
  'signing up as a client': {
    begin: async page => {
      await page.goto('/register/consumer/who');
      await page.getByRole('radio').first().click();
      await page.getByRole('button', { name: 'Continue' }).click();
    },
    addresses: () =>
      under(
        '/register/consumer',
        `who age participant-details support-type funding ndis services hours home-care-package-provider
         request-call-from-quillby consumer-intended-start location details preview registration-successful`,
      ),
  },
  'signing up as a worker': {
    begin: async page => {
      await page.goto('/register/worker/worker-type');
      await page.getByRole('button', { name: 'Continue' }).click();
    },
    addresses: () =>
      under('/register/worker', 'worker-hours worker-intended-start location details preview registration-successful'),
  },
  'the check of a mobile number': {
    as: 'new-client',
    addresses: function* (world) {
      const users = world.get(Users);
      const noor = users.named('new-client@example.com');
      yield '/mandatory-phone-verification';
      users.update(noor, { hasMaxedSmsVerificationRequests: true });
      yield '/mandatory-phone-verification/max-attempts-reached';
      users.update(noor, { contactPhoneVerified: true });
      yield '/mandatory-phone-verification/success';
    },
  },
  'the set-up of a worker': {
    as: 'new-worker',
    addresses: function* (world) {
      const users = world.get(Users);
      yield '/onboarding/verify-mobile';
      users.update(users.named('new-worker@example.com'), { contactPhoneVerified: true });
      yield* under('/onboarding', 'your-name profile-photo');
    },
  },
  'what a client comes back to': {
    as: 'client',
    addresses: world => [
      ...under('/tabs', 'home inbox agreements timesheets jobs/consumer'),
      `/tabs/jobs/consumer/job-posted/${jobOfMara(world, 'public').id}`,
      '/tabs/manage-workers',
      ...under('/tabs/manage-workers', 'workers-application shared-with-workers'),
      ...under('', 'accounts shortlist event-list developer-handbook'),
    ],
  },
  'looking for a worker': {
    as: 'client',
    addresses: world => [
      ...under(
        '/search',
        'worker-search-location worker-search-name byName triage wwcc careType services/social gender',
      ),
      '/search/view/ana-torres',
      `/search/view/ana-torres/share/${jobOfMara(world, 'public').id}`,
    ],
  },
  'working together, as a client': {
    as: 'client',
    addresses: world => [
      ...together(world),
      ...under('/agreement/view', '3005 3007 3008'),
      `/feedback/${people(world).ana.id}`,
    ],
  },
  'the jobs of a client': {
    as: 'client',
    addresses: world => [
      ...under(`/jobs/view/${jobOfMara(world, 'public').id}`, 'consumer review'),
      ...under('/flex/jobs/create', 'info form'),
      `/flex/jobs/open/consumer/${jobOfMara(world, 'flex').id}`,
      `/flex/jobs/booked/consumer/${jobOfMara(world, 'flex', 'fulfilled').id}`,
      `/private-jobs/view/${jobOfMara(world, 'private').id}`,
      `/private-jobs/recommended-workers/${jobOfMara(world, 'private').id}`,
      `/conversation/${talk(world).channelUrl}?attachJobDescriptionMode=true`,
      ...under('/private-jobs/create', 'steps step1 step2 step3 step4 review reviewPostToLocalWorker'),
    ],
  },
  'posting a job': {
    as: 'client',
    addresses: world => [
      '/post-jobs/add-job/public/next-incomplete-step',
      ...under(
        '/post-jobs/service-selection',
        'support-activities daily-living-social-community personal-care job-split-recommendation',
      ),
      `/post-jobs/add-job/public/next-incomplete-step?draftId=${draftOfMara(world).id}`,
      ...under(
        '/post-jobs/add-job/public',
        `social-and-community-support-details transport-details light-housework-details location frequency-dates-times
         support-details preferences review-job`,
      ),
      ...under(`/post-jobs/edit-job/public/${jobOfMara(world, 'public').id}`, 'edit-details-preferences review-job'),
      '/post-jobs/success',
    ],
  },
  'the account of a client': {
    as: 'client',
    addresses: () => [
      ...under('', 'client-account client-account/personal-details client-account/contacts'),
      ...under(
        '/client-account/personal-details',
        `person-receiving-support support-take-place behaviour-support-plan person-managing-account
         restrictive-practices account-holder-removed`,
      ),
      ...under('/client-account', 'contacts/add-contact supportneeds-details about household-details'),
      ...under('/client-account/supportneeds-details', 'support-needs how-to-support medication documents'),
      ...under('/client-account/about', 'support-information interest-hobbies langauges cultural-background'),
      ...under('/client-account/household-details', 'household-information emergency-response pets'),
    ],
  },
  'how a client pays': {
    as: 'client',
    addresses: () => [
      '/client-account/payment-details',
      ...under(
        '/client-account/payment-details',
        `funding-info power-of-attorney-statement upload-authorisation-form debit-card credit-card
         credit-card-confirmation invoice authorization-form ndis-number home-care-package funding-organisation
         add-organization how-to-verify upload-ndis-letter`,
      ),
    ],
  },
  'what a worker comes back to': {
    as: 'worker',
    addresses: () => [
      ...under('/tabs', 'home inbox agreements timesheets jobs/carer manage-clients'),
      ...under('/tabs/manage-clients', 'applied-jobs shared-jobs view-filtered-requests'),
      ...under('', 'jobs/saved-jobs availability accounts accounts/zelvoid accounts/billingpayment'),
      ...under('/accounts/billingpayment', 'radezuvUve supercalculator taxcalculator tax-and-super-sync/landing'),
    ],
  },
  'working together, as a worker': {
    as: 'worker',
    addresses: world => {
      const { mara } = people(world);
      const ofOthers = (kind: string) => world.get(Jobs).all.find(job => job.kind === kind && job.client !== mara)!.id;
      return [
        ...together(world),
        ...under('/agreement/view', '3003 3004'),
        `/agreement/create/${talk(world).id}`,
        '/timesheet/express-pay?id=18002',
        ...under(`/jobs/view/${ofOthers('public')}`, 'carer sorry'),
        `/flex/jobs/open/carer/${ofOthers('flex')}`,
        `/flex/jobs/booked/carer/${jobOfMara(world, 'flex', 'fulfilled').id}`,
      ];
    },
  },
  'the training of a worker': {
    as: 'worker',
    addresses: () => under('/educate-support-worker/sirs', 'step1 step2 step3 step4 step5 step6 step7 task-completed'),
  },
};

function under(folder: string, pages: string): string[] {
  return pages.split(/\s+/).map(page => `${folder}/${page}`);
}

function people(world: World): { mara: User; ana: User } {
  const users = world.get(Users);
  return { mara: users.named('client@example.com'), ana: users.named('worker@example.com') };
}

function jobOfMara(world: World, kind: Job['kind'], outcome?: Job['outcome']): Job {
  const { mara } = people(world);
  return world.get(Jobs).all.find(job => job.client === mara && job.kind === kind && job.outcome === outcome)!;
}

function talk(world: World) {
  const { mara, ana } = people(world);
  return world.get(Conversations).between(mara, ana)!;
}

/** What Mara and Ana both see, each from her side. */
function together(world: World): string[] {
  const { id, channelUrl } = talk(world);
  const { ana } = people(world);
  const tomorrow = new Date(world.now().getTime() + 24 * 60 * 60 * 1000);
  const meeting = world
    .get(MeetAndGreets)
    .add({ conversationId: id, status: 'pending', requestor: ana, scheduledAt: tomorrow });
  const calendar = world.get(Calendar);
  return [
    ...under('/meet-and-greet', `create/${id} view/${meeting.id} learn-more/${id} invite/${meeting.id}`),
    `/conversation/${channelUrl}`, // leads to the invitation, unless one comes from there
    '/agreement/view/3001',
    `/plan-session/plan-session-detail/${calendar.firstOf(calendar.of(ana)[0]!).derivedUniqueId}`,
    ...under('/timesheet', 'view/8003 shift-notes/view/8003'),
  ];
}

/** A job in which all but the last page is filled in, and every page shows. */
function draftOfMara(world: World) {
  const { mara } = people(world);
  const basicSearch = ['basic_transport', 'basic_housework', 'basic_community'];
  const suburb = { idx: mara.postCodeGeoId, txt: 'Newtown NSW 2042' };
  const content = JSON.stringify({
    jobObj: { basicSocial: true, title: 'A lift to the pool', searchFilter: { basicSearch, suburb } },
    navigationTracker: { navigationValue: 'details', subNavigationValue: 'preferences' },
  });
  return world.get(JobDrafts).add({ client: mara, kind: 'postedJobPublic', content });
}
