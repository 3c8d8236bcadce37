import { tellAll } from '../client-account/details.ts';
import { addCrowd } from '../workers/crowd.ts';
import { faceOf } from '../workers/faces.ts';
import type { World } from '../world.ts';
import type { ClientRecord, User, Users, WorkerRecord } from './users.ts';

/** Worker, suburb, kinds of work, and the stars of each rating. */
const workers = `
  Priya Nair, Newtown, Personal Social, 5 5 5 4
  Tom Becker, Enmore, Social, 4 5
  Lucia Romano, Marrickville, Personal Social, 5
  Wei Zhang, Ashfield, Nurse Personal, 5 5 4
  Hannah Doyle, Leichhardt, Social, 3 4 4
  Samir Aziz, Newtown, Allied,
  Grace Okafor, Enmore, Personal, 5 5
  Jack Mulligan, Marrickville, Social,
  Mei Tanaka, Sydney, Nurse, 4 4 5 5 5
  Olivia Hart, Bondi Beach, Personal Social, 5
  Dan Petrov, Parramatta, Personal, 4
  Ruth Coleman, Manly, Social Allied, 5 4
  Ben Walker, Penrith, Personal Social, 3
  Aisha Khan, The Rocks, Nurse, 5
`;

/** Client, suburb, care, who pays, and the person who receives support: relationship, first name, age, gender. */
const clients = `
  Joan Avery, Newtown, Aged Care, home_care_package, Self Joan 82 female
  Peter Lam, Enmore, Disability Support, ndis_plan_managed, Self Peter 34 male
  Rosa Silva, Marrickville, Disability Support, ndis_self_managed, ImmediateFamily Mateo 9 male
  Colin Frost, Newtown, Aged Care, other, PartnerSpouse Edith 77 female
  Nadia Haidar, Ashfield, Mental Health, ndis_plan_managed, Self Nadia 27 female
  Ivy Chen, Leichhardt, Disability Support, ndis_agency_managed, ImmediateFamily Lily 15 female
  Frank Moore, Sydney, Aged Care, home_care_package, Self Frank 68 male
  Tess Byrne, Enmore, Disability Support, ndis_plan_managed, ExtendedFamily Owen 22 male
`;

const noFilters = Object.fromEntries(
  `availableDays careKnowledge culturalBackgrounds gender interests languages myType properties qualifications
   religions reviewChildrenCheckVerified services`
    .split(/\s+/)
    .map((name): [string, string[]] => [name, []]),
);

const table = (text: string) =>
  text
    .trim()
    .split('\n')
    .map(line => line.split(',').map(part => part.trim()));

/** Looks after the clients with a Home Care Package. */
const bluegum = { id: '71', businessName: 'Bluegum Home Care' };

const men = ['Tom', 'Samir', 'Jack', 'Dan', 'Ben', 'Peter', 'Colin', 'Frank'];
const genderOf = (name: string) => (men.includes(name.split(' ')[0]!) ? 'male' : 'female');
const emailOf = (name: string) => `${name.toLowerCase().replace(' ', '.')}@example.com`;

/** Everybody whom the sandbox knows at its start: the accounts to sign in with, then the people around them. */
export function people(users: Users, world: World): void {
  const self = (firstName: string, lastName: string, age: number, gender = 'female') => ({
    participants: [{ id: `${age}01`, firstName, lastName, age, gender }],
  });
  const mara = users.add('client@example.com', 'Mara Kemp', 'Consumer', self('Mara', 'Kemp', 41));
  mara.previousSearch = 'Newtown NSW 2042, Social support';
  mara.previousSearchStructured = {
    suburb: { idx: mara.postCodeGeoId, txt: 'Newtown NSW 2042' },
    advanced: { ...noFilters, myType: ['Social'], gender: ['Nopref'] },
  };
  users.add('worker@example.com', 'Ana Torres', 'Carer', {
    id: '12933', // the catalogue of the kit leads to her profile
    worker: withStars([5, 5, 4], {
      postalAddressLine1: 'PO Box 614',
      postalAddressLine2: 'Marrickville NSW 2204',
      emergencyContactsName: 'Luis Torres',
      emergencyContactsPhone: '0298765432',
      emergencyContactsRelationship: 'PartnerSpouse',
    }),
    radezuvUveOffer: { id: '61', status: 'opted_in' },
  });
  users.add('new-client@example.com', 'Noor Haddad', 'Consumer', {
    ...self('Noor', 'Haddad', 36),
    approved: false,
    contactPhoneVerified: false,
    viewedPostNewJobPrompt: false,
  });
  users.add('starting-client@example.com', 'Kerry Walsh', 'Consumer', {
    approved: false,
    addressLine1: '',
    client: {
      typeOfCare: 'Aged Care',
      participantRelationship: 'ImmediateFamily',
      fundingSourceCode: '',
      ndisNumber: undefined,
    } as ClientRecord,
    participants: [{ id: '8201', firstName: 'Ruth', lastName: 'Walsh', age: 82, gender: 'female' }],
  });
  users.add('new-worker@example.com', 'Kofi Mensah', 'Carer', {
    approved: false,
    contactPhoneVerified: false,
    gender: 'male',
  });
  users.add('restricted@example.com', 'Rob Ives', 'Consumer', {
    ...self('Rob', 'Ives', 52, 'male'),
    hasActiveSoftBan: true,
    gender: 'male',
  });
  users.add('restricted-worker@example.com', 'Vera Stone', 'Carer', { hasActiveSoftBan: true });
  users.add('reminded-worker@example.com', 'Iris Novak', 'Carer', { worker: withStars([], { isBoosterDue: true }) });
  users.add('staff@example.com', 'Sam Osei', 'Admin');
  const coordinator = users.add('coordinator@example.com', 'Coral Lind', 'coordinator');
  users.add('organisation@example.com', 'Harbour Care', 'organisation');

  for (const [name, suburb, myType, stars] of table(workers)) {
    users.add(emailOf(name!), name!, 'Carer', {
      suburb,
      gender: genderOf(name!),
      worker: withStars(stars!.split(' ').filter(Boolean).map(Number), {
        myType: myType!.split(' ') as WorkerRecord['myType'],
      }),
    });
  }
  for (const [index, [name, suburb, typeOfCare, fundingSourceCode, participant]] of table(clients).entries()) {
    const [participantRelationship, firstName, age, gender] = participant!.split(' ');
    users.add(emailOf(name!), name!, 'Consumer', {
      suburb,
      gender: genderOf(name!),
      coordinator: index === 5 ? coordinator : undefined,
      organisation: fundingSourceCode === 'home_care_package' ? bluegum : undefined,
      client: { typeOfCare, participantRelationship, fundingSourceCode } as ClientRecord,
      participants: [
        {
          id: String(500 + index),
          firstName: firstName!,
          lastName: name!.split(' ')[1]!,
          age: Number(age),
          gender: gender!,
          contactPhone: '0412345678',
        },
      ],
    });
  }
  chooseHowToBePaid(users);
  for (const user of users.all.filter(({ approved }) => approved)) {
    if (user.worker || user.client) user.avatar = faceOf(user);
    tellAll(user, world);
  }
  addCrowd(users);
}

/** Two put money aside on the day of each payment; of three, the offer of payment within ten days stands differently. */
function chooseHowToBePaid(users: Users): void {
  for (const name of ['wei.zhang', 'hannah.doyle']) {
    users.named(`${name}@example.com`).worker!.eligibleForTaxAndSuperSyncSameDayPayout = true;
  }
  const samir = users.named('samir.aziz@example.com');
  samir.worker!.eligibleForTaxAndSuperSync = false;
  const suspendedClients = ['colin.frost', 'nadia.haidar'].map(name => users.named(`${name}@example.com`));
  samir.radezuvUveOffer = { id: '62', status: 'opted_in', showModal: true, suspendedClients };
  users.named('wei.zhang@example.com').radezuvUveOffer = { id: '63', status: 'offered', showModal: true };
  users.named('ben.walker@example.com').radezuvUveOffer = {
    id: '64',
    status: 'suspended',
    showModal: true,
    suspensionStatus: 'suspended',
    suspensionReason: 'client_unresponsive_to_zelvo_communication',
  };
}

const withStars = (stars: number[], more: Partial<WorkerRecord>) =>
  ({ ...more, ratings: stars.map((value, index) => ({ id: String(index + 1), value })) }) as User['worker'];
