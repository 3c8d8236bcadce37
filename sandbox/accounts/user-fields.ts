import { Agreements } from '../agreements/records.ts';
import { Blocks } from '../blocks/records.ts';
import { type Domain, signedIn } from '../domain.ts';
import { Timesheets } from '../timesheets/records.ts';
import { type ClientRecord, type Participant, type User, Users, type WorkerRecord } from './users.ts';

const yearMs = 365.25 * 24 * 60 * 60 * 1000;
const kindsOfAccount = { Consumer: 'Client', coordinator: 'Coordinator', organisation: 'Organisation', Admin: 'Staff' };
const kindsOfWork = {
  Nurse: 'Registered Nurse',
  Personal: 'Personal Carer',
  Social: 'Social Support & Domestic Assistant',
  Allied: 'Allied Health Professional',
};

const boosterReminder = {
  title: 'Is your booster up to date?',
  body: '<p>A booster is recommended for everybody who works with <strong>older people</strong>.</p>',
  closeCta: 'Not now',
  confirmCta: 'Read more',
  confirmCtaLink: 'https://www.zelvo.example/booster',
};

export const fullName = ({ firstName, lastName }: User | Participant) => `${firstName} ${lastName}`;
export const shortName = ({ firstName, lastName }: User) => `${firstName} ${lastName[0]}.`;
export const workInWords = ({ myType }: Pick<WorkerRecord, 'myType'>) =>
  myType.map(kind => kindsOfWork[kind]).join(' / ');

/** To one decimal; null without a rating. */
export const averageOf = (ratings: WorkerRecord['ratings']) =>
  ratings.length ? Math.round((10 * ratings.reduce((sum, { value }) => sum + value, 0)) / ratings.length) / 10 : null;

export function profileOf(user?: User) {
  if (user?.worker) return { __typename: 'WorkerProfile', user, ...user.worker };
  return user?.client && { __typename: 'ClientProfile', user, ...user.client };
}

function stepsOf({ contactPhoneVerified, approved }: User) {
  return [
    { name: 'verify_mobile', value: 'Verify your mobile', isComplete: contactPhoneVerified },
    { name: 'approval', value: 'Get your profile approved', isComplete: approved },
  ];
}

const planOf = ({ id, ndisNumber }: ClientRecord) => ({
  id,
  ndisNumber,
  startDate: '2026-07-01',
  reviewDate: '2027-06-30',
  supportAreasAttributes: [
    {
      id: '1',
      name: 'Core supports',
      supportItemsAttributes: [
        { id: '11', name: 'Assistance with self-care' },
        { id: '12', name: 'Access to community, social and recreational activities' },
      ],
    },
  ],
});

/** What the back end works out of a person's record, for whoever asks. */
export const userFields: Domain['resolvers'] = {
  User: {
    fullName,
    displayName: shortName,
    truncatedName: shortName,
    avatar: ({ avatar }: User) => ({ small: avatar, medium: avatar, big: avatar }),
    normalizedType: ({ accountType, worker }: User) =>
      worker ? workInWords(worker) : kindsOfAccount[accountType as keyof typeof kindsOfAccount],
    calendlyLink: ({ client }: User) => client?.calendlyLink,
    clientTypeName: ({ client }: User) => client?.typeOfCare,
    roles: ({ accountType }: User) => [accountType.toLowerCase()],
    age: ({ birthDate }: User, _, { world }) => Math.floor((world.now().getTime() - Date.parse(birthDate)) / yearMs),
    profile: profileOf,
    address: ({ suburb, state, postcode }: User) => `${suburb} ${state} ${postcode}`,
    addressLine2: ({ suburb }: User) => suburb,
    timezone: () => 'Australia/Sydney',
    smsVerified: ({ contactPhoneVerified }: User) => contactPhoneVerified,
    isOnboardingComplete: ({ approved }: User) => approved,
    completedProfilePercent: user => 50 * stepsOf(user).filter(({ isComplete }) => isComplete).length,
    profileSteps: stepsOf,
    userHasBlocked: (user, _, caller) => caller.world.get(Blocks).has(signedIn(caller), user),
    userIsBlocked: (user, _, caller) => caller.world.get(Blocks).has(user, signedIn(caller)),
    learningHubAccessUrl: () => 'https://learning.zelvo.example',
    hasActiveAgreement: (user, _, { world }) => world.get(Agreements).isActive(user),
    hasFirstAgreement: (user, _, { world }) => world.get(Agreements).of(user).length > 0,
    hasApprovedTimesheet: (user, _, { world }) => world.get(Timesheets).count(user, 'approved') > 0,
    hasPendingTimesheetsWithAutoApprovalOff: (user: User, _, { world }) =>
      !!user.client && world.get(Timesheets).count(user, 'pending') > 0,
    canCreateLmj: ({ approved, client }: User) => !!client && approved,
    isHcpFunded: ({ client }: User) => client?.fundingSourceCode === 'home_care_package',
    ndisAgencyManaged: ({ client }: User) => client?.fundingSourceCode === 'ndis_agency_managed',
    ndisNonNdia: ({ client }: User) => /^ndis_(self|plan)/.test(client?.fundingSourceCode ?? ''),
    ndisFunded: ({ client }: User) => !!client?.fundingSourceCode.startsWith('ndis'),
    privatlyFunded: ({ client }: User) => client?.fundingSourceCode === 'other',
    clientAccountType: ({ client, coordinator, organisation }: User) => {
      if (client && coordinator) return 'Coordinator Managed';
      return client && (organisation ? 'Client Managed' : 'Independent');
    },
    disablePerKmTravel: ({ client }: User) => client?.fundingSourceCode === 'home_care_package',
    ndisPlan: ({ client }: User) => (client?.fundingSourceCode.startsWith('ndis') ? planOf(client) : null),
    radezuvUveOffer: ({ radezuvUveOffer }: User) =>
      radezuvUveOffer && { eligibility: true, showModal: false, suspendedClients: [], ...radezuvUveOffer },
  },
  WorkerProfile: {
    normalizedType: workInWords,
    combinedFeedback: ({ ratings }: WorkerRecord) => averageOf(ratings),
    boosterReminder: ({ isBoosterDue, boosterReminderDismissed }: WorkerRecord) =>
      isBoosterDue && !boosterReminderDismissed ? boosterReminder : null,
  },
  ClientProfile: {
    enoughCarersInSuburb: ({ user }: { user: User }, _, { world }) =>
      world.get(Users).all.filter(({ worker, suburb }) => worker && suburb === user.suburb).length > 2,
  },
  Participant: { fullName, displayName: fullName },
  PreviousSearch: { __resolveType: () => 'PreviousSearchForWorker' },
};
