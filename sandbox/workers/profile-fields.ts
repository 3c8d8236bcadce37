/*
 * Resolves the fields of a worker's profile from the worker's record, from the details that
 * WorkerProfiles keeps for each user, and from draws on the worker's full name and a question.
 * Choices such as languages or qualifications go through chosen, which turns kept answers back
 * into the options of a filter group, so a profile shows the same values that a search tests. The
 * larger answers, such as reviews, badges and visibility, are put together in functions above the
 * resolver table. Nothing is stored here: state and clock come from the caller's world.
 */
import { fullName } from '../accounts/user-fields.ts';
import { type User, Users, type WorkerRecord } from '../accounts/users.ts';
import { activeStatuses, Agreements } from '../agreements/records.ts';
import { inSydney, written } from '../common/times.ts';
import type { Caller, Domain } from '../domain.ts';
import { Jobs } from '../jobs/records.ts';
import { kilometresBetween } from '../places/distances.ts';
import { suburbNamed } from '../places/suburbs.ts';
import { Shortlists } from '../shortlist/records.ts';
import { chance, oneOf } from './chance.ts';
import { filterGroups } from './filters.ts';
import { rateOf, WorkerProfiles } from './profiles.ts';
import type { FoundWorker } from './search.ts';
import { services } from './services.ts';

/**
 * Carries kilometres only when it comes from a search with a suburb; distanceAway depends on that
 * difference.
 */
type Worker = FoundWorker;

const praise = [
  'Always on time, and always kind.',
  'We had such a good day at the beach. My son asked for the next one right away.',
  'Listens well and remembers how Mum likes her tea.',
  'Reliable and gentle.\nWe would ask again at any time.',
];
/**
 * Keys are the names in the answer, values the codes of filter groups. Each code must exist in
 * filterGroups, because chosen looks it up without a fallback.
 */
const areas = {
  agedCare: 'experience_aged',
  chronicMedicalCondition: 'experience_chronic',
  disability: 'experience_disability',
  mentalHealth: 'experience_mental',
};
/**
 * The names must equal the option names of the filter group letter for letter. A chosen background
 * that is in none of these lists is left out of the answer.
 */
const origins = {
  asian: ['Chinese', 'Filipino', 'Indian'],
  general: ['Aboriginal', 'Australian'],
  middleEast: ['Egyptian', 'Lebanese'],
  southEastEurope: ['Croatian', 'Greek'],
  westEurope: ['English', 'Irish', 'Italian'],
};
const settings = ['Private homes', 'Group homes', 'Hospital or clinic', 'Community centres'];

/**
 * The details live in the world, so each resolver sees the same ones for a user until a new world
 * is made.
 */
const detailsOf = ({ user }: Worker, { world }: Caller) => world.get(WorkerProfiles).of(user);
/**
 * The question keeps draws apart: each topic passes its own text along with the worker's full
 * name.
 */
const luck = ({ user }: Worker, question: string) => chance(fullName(user), question);

/** Outside a search, a worker's distance is that from the client's home. */
function kilometresFromHome(worker: Worker, caller: Caller): number | undefined {
  const { user: client } = caller;
  // Somebody who isn't signed in has no home to measure from, so the result stays undefined.
  const between = client?.client && kilometresBetween(client.postCodeGeoId, worker.user.postCodeGeoId);
  // Compares with undefined, because a distance of 0 is a valid one. With 4 km between the
  // postcodes and a worker 1.2 km from the centre, the result is 5.2.
  return between === undefined ? undefined : between + detailsOf(worker, caller).kilometresFromCentre;
}

/** What the worker chose in one group of filters. */
function chosen(worker: Worker, caller: Caller, code: string) {
  // A code without a group fails on the next line, so callers may pass only codes that
  // filterGroups has.
  const group = filterGroups.find(group => group.code === code)!;
  // Answers are kept by field, and several groups can share one field. Filtering the group's own
  // options below leaves out values that belong to its neighbours.
  const values = detailsOf(worker, caller).answers[group.field]!;
  return group.options
    .filter(({ sortValue }) => values.includes(sortValue))
    .map(option => ({ ...option, id: option.sortValue, selected: true }));
}

/**
 * Makes a resolver that compares the option's visible name, not its sortValue, so renaming an
 * option in the filters turns the field false.
 */
const hasProperty = (name: string) => (worker: Worker, _: unknown, caller: Caller) =>
  chosen(worker, caller, 'properties').some(property => property.name === name);

/**
 * Knowledge comes from the worker's kept answers, while the kind and the settings are drawn. The
 * code is part of each question, so the draws for one area are separate from those for another.
 */
function experience(worker: Worker, caller: Caller, code: string) {
  const knowledge = chosen(worker, caller, code);
  const kind = oneOf(['both', 'professional', 'personal'], fullName(worker.user), code);
  // Of the three kinds only "personal" speaks of family; "both" gets the sentence about work. The
  // area counts as selected as soon as one option of its group is chosen.
  return {
    kind,
    selected: knowledge.length > 0,
    description: `I know this from ${kind === 'personal' ? 'my own family' : 'my work'}.\nAsk me about it.`,
    experience: settings
      .filter(setting => luck(worker, code + setting) < 0.4)
      .map(name => ({ id: name, name, selected: true, sortValue: name })),
    knowledge,
  };
}

const badge = (icon: string, name: string) => ({ icon, name, description: name, showIcon: true, value: icon });

function badgesOf(worker: Worker, caller: Caller) {
  // Keys are option names of the properties group, as in hasProperty.
  const badges: Record<string, ReturnType<typeof badge>> = {
    'Non-smoker': badge('non-smoker', 'Non-smoker'),
    'Pet friendly': badge('pet-friendly', 'Pet friendly'),
    'LGBTIQA+ friendly': badge('lgbti-friendly', 'LGBTIQA+ friendly'),
  };
  // A property without a badge, such as "First hour free", yields an empty list, which flatMap
  // drops. The badges keep the order of the group's options.
  return chosen(worker, caller, 'properties').flatMap(({ name }) => badges[name] ?? []);
}

/**
 * Takes the place of the sender in an anonymous review, so that no client's name goes out with it.
 */
const nobody = { firstName: 'A Zelvo', lastName: 'member' };

/** Newest first. What somebody has really written stays, the rest is made up. */
const reviewsOf = ({ ratings, user }: WorkerRecord & { user: User }, { world }: Caller) => {
  // Senders are drawn from approved people with a client record.
  const clients = world.get(Users).all.filter(({ client, approved }) => client && approved);
  return ratings.map((rating, index) => {
    // Built on the rating's id, not its place in the list, so a new review in front doesn't change
    // the questions asked about the older ones.
    const question = `review ${rating.id}`;
    const anonymous = chance(fullName(user), question) < 0.2;
    // The rating is spread last, so its own fields win over the made-up ones. Dates without a
    // value of their own step back by 37 days: index 0 is 9 days ago, index 1 is 46 and index 2 is
    // 83, which keeps the order newest first.
    return {
      anonymous,
      createdAt: written(
        inSydney(world.now())
          .minus({ days: 9 + 37 * index })
          .toISO()!,
      ),
      status: 'approved',
      description: oneOf(praise, fullName(user), question),
      sender: anonymous ? nobody : oneOf(clients, fullName(user), `${question} by`),
      ...rating,
    };
  });
};

function visibility(worker: Worker, caller: Caller) {
  const { memberSince, deliveredHours } = detailsOf(worker, caller);
  // The difference has fractions: 2 months and 5 days count as new, exactly 3 months no longer do.
  const isNew = inSydney(caller.world.now()).diff(inSydney(memberSince), 'months').months < 3;
  // Compares the objects themselves, so both must come from the same list of users.
  const isOwn = caller.user === worker.user;
  // One choice in one of the four areas is enough; general experience doesn't count here.
  const hasExperience = Object.values(areas).some(code => chosen(worker, caller, code).length);
  // The two labels exclude each other: 99 hours show since when the worker is a member, 100 show
  // the hours. Without experience, workers are told to fill it in on their own profile, and other
  // people may ask for it.
  return {
    showNewLabel: isNew,
    showMemberSinceLabel: deliveredHours < 100,
    showDeliveredHoursCombinedLabel: deliveredHours >= 100,
    careExperienceFlags: {
      enabled: true,
      displaySection: true,
      fillProfessionalExperience: isOwn && !hasExperience,
      fillMainExperience: isOwn && !hasExperience,
      askForMoreExperience: !isOwn && !hasExperience,
    },
    applyToJob: worker.user.approved,
    showSubmitAbnCta: false,
  };
}

/** What the back end tells about a worker, for whoever asks. */
export const profileFields: Domain['resolvers'] = {
  WorkerProfile: {
    ratings: (worker: Worker, _, caller) => reviewsOf(worker, caller),
    memberSince: (worker: Worker, _, caller) => detailsOf(worker, caller).memberSince,
    // Rounds down to a full hundred and answers with text: 252 hours become "200", and 99 become
    // "0".
    deliveredHourGroup: (worker: Worker, _, caller) =>
      String(Math.floor(detailsOf(worker, caller).deliveredHours / 100) * 100),
    // Needs at least 5 ratings with none below 4. Then 5 to 9 give silver and 10 or more give
    // gold; a single 3 takes the badge away, however many ratings there are.
    adminBadges: ({ ratings }: Worker) =>
      ratings.length < 5 || ratings.some(({ value }) => value < 4) ? null : ratings.length < 10 ? 'silver' : 'gold',
    // The entry is there for each worker; only whether it is verified differs.
    immunisation: (worker: Worker) => [
      { title: 'COVID-19', verified: luck(worker, 'vaccine') < 0.6, updatedAt: '12/03/2026' },
    ],
    hasCovidVaccine: () => true,
    hasSeasonalFluShot: (worker: Worker) => luck(worker, 'flu') < 0.5,
    badges: (worker: Worker, _, caller) => badgesOf(worker, caller),
    workHistory: (worker: Worker) => [
      {
        company: oneOf(
          ['Harbour Care', 'Sunrise Homes', 'Westside Community Centre'],
          fullName(worker.user),
          'company',
        ),
        title: 'Support worker',
        serviceProvided: 'Support at home',
        startAt: 'Feb 2019',
        endAt: 'Present',
      },
    ],
    // Only certificates count as education here. Other qualifications still appear in the list
    // under verified.
    educationAndTraining: (worker: Worker, _, caller) =>
      chosen(worker, caller, 'qualifications')
        .filter(({ name }) => name.startsWith('Cert.'))
        .map(({ name }) => ({ degree: name, institution: 'TAFE NSW', startAt: '2017', endAt: '2018' })),
    // One list of options for each area, empty where nothing was chosen. General experience is
    // added by hand because areas doesn't contain it.
    experiences: (worker: Worker, _, caller) => ({
      ...Object.fromEntries(Object.entries(areas).map(([area, code]) => [area, chosen(worker, caller, code)])),
      general: chosen(worker, caller, 'experience_general'),
    }),
    // Has the same area keys as experiences, but each holds the object that experience builds
    // instead of a plain list.
    careExperienceAndKnowledge: (worker: Worker, _, caller) => ({
      summary: 'I have supported people of all ages, at home and on the way.',
      ...Object.fromEntries(Object.entries(areas).map(([area, code]) => [area, experience(worker, caller, code)])),
    }),
    interests: (worker: Worker, _, caller) => chosen(worker, caller, 'interests'),
    // Stays a list, with one entry at most, even if several values match.
    religion: (worker: Worker, _, caller) => chosen(worker, caller, 'religions').slice(0, 1),
    personalities: (worker: Worker, _, caller) => chosen(worker, caller, 'personality'),
    languages: (worker: Worker, _, caller) => ({
      firstLanguages: [{ name: 'English' }],
      secondLanguages: chosen(worker, caller, 'languages'),
    }),
    culturalBackgrounds: (worker: Worker, _, caller) => {
      const own = chosen(worker, caller, 'cultural_backgrounds');
      // Each part of the world is present, if need be with an empty list. Greek and Irish give one
      // entry each in southEastEurope and westEurope, and nothing in the other three.
      return Object.fromEntries(
        Object.entries(origins).map(([part, names]) => [part, own.filter(({ name }) => names.includes(name))]),
      );
    },
    nonSmoker: hasProperty('Non-smoker'),
    petFriendly: hasProperty('Pet friendly'),
    lgbtiFriendly: hasProperty('LGBTIQA+ friendly'),
    firstHourForFree: hasProperty('First hour free'),
    locations: ({ user }: Worker) => [{ name: suburbNamed(user.suburb).address }],
    offeredServices: (worker: Worker, _, caller) => {
      // Services are looked up in the catalogue rather than through chosen, because their
      // descriptions are kept there.
      const offered = detailsOf(worker, caller).answers['services']!;
      return services
        .filter(({ sortValue }) => offered.includes(sortValue))
        .map(({ name, sortValue, details }) => ({ name, sortValue, selected: true, description: details }));
    },
    // Rate and veryResponsive ask the same question, so that they fit together: a draw of 0.7
    // gives a rate of 91 and a very responsive worker, 0.5 gives 85 and not.
    response: (worker: Worker) => ({
      rate: 70 + Math.round(30 * luck(worker, 'answers')),
      time: 'within a day',
      veryResponsive: luck(worker, 'answers') > 0.6,
      timePersonal: 'I usually answer within a day',
    }),
    rates: (worker: Worker, _, caller) => detailsOf(worker, caller).rates.map(rateOf),
    sectionVisibility: (worker: Worker, _, caller) => visibility(worker, caller),
    // The check for work with children depends on the worker's record, the same value that the
    // search filter tests. The police check and the ticks are the same for each worker.
    verified: (worker: Worker, _, caller) => ({
      badges: [
        { title: 'Police check', details: 'Valid until 01/03/2028', icon: 'shield-line' },
        ...(worker.currentWorkingWithChildrenCheck
          ? [{ title: 'Working With Children Check', details: 'Valid until 14/08/2029', icon: 'people-line' }]
          : []),
      ],
      ticks: [{ title: 'Identity' }, { title: 'References', details: 'Two checked by phone' }],
      qualifications: chosen(worker, caller, 'qualifications').map(({ name }) => ({ title: name })),
    }),
    shareableReferencesSummary: (worker: Worker) => ({
      heading: 'References',
      data: ['Reliable', 'Good with people', 'Would hire again'],
      visible: luck(worker, 'references') < 0.6,
      pending: false,
    }),
    distanceAway: (worker: Worker, _, caller) => {
      // The distance of a search wins, even if it is 0, since it refers to the suburb that was
      // asked for.
      const kilometres = worker.kilometres ?? kilometresFromHome(worker, caller);
      // Rounds to one decimal, 5.27 to 5.3, and answers null where no distance is known.
      return kilometres === undefined ? null : Math.round(10 * kilometres) / 10;
    },
    // In here worker is the profile's user and user is the one who asks. Without a client record
    // there is no object at all.
    clientFields: ({ user: worker }: Worker, _, { user, world }) =>
      user?.client && {
        hasLmj: world
          .get(Jobs)
          .all.filter(job => job.kind === 'flex' && job.client === user && !job.isArchived && job.closes > world.now())
          .some(job =>
            world
              .get(Jobs)
              .repliesTo(job)
              .some(reply => reply.worker === worker),
          ),
        hasReviewableAgreement: world
          .get(Agreements)
          .of(user)
          .some(agreement => agreement.worker === worker && activeStatuses.includes(agreement.status)),
        shortlisted: world.get(Shortlists).has(user, worker),
        showStatDecInfoPanel: false,
      },
  },
};
