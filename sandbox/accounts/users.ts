import { createHash } from 'node:crypto';
import type { ClientDetails, ParticipantDetails } from '../client-account/details.ts';
import { changeOfNumber, storedNumber } from '../phone-numbers/numbers.ts';
import { suburbNamed } from '../places/suburbs.ts';
import type { World } from '../world.ts';
import { people } from './people.ts';

export type AccountType = 'Carer' | 'Consumer' | 'coordinator' | 'organisation' | 'Admin';

export interface Participant extends ParticipantDetails {
  id: string;
  firstName: string;
  lastName: string;
  age?: number;
  gender: string;
  contactPhone?: string;
}

export interface Review {
  id: string;
  /** 1 to 5 stars. */
  value: number;
  description?: string;
  createdAt?: string;
  sender?: User;
  receiver?: User;
  anonymous?: boolean;
}

/** What only a worker's account has. */
export interface WorkerRecord {
  id: string;
  about: string;
  myType: ('Personal' | 'Social' | 'Nurse' | 'Allied')[];
  ratings: Review[];
  workingWithChildren: boolean;
  currentWorkingWithChildrenCheck: boolean;
  emergencyContactsName?: string;
  emergencyContactsLastName?: string;
  emergencyContactsPhone?: string;
  emergencyContactsRelationship?: string;
  postalAddressLine1?: string;
  postalAddressLine2?: string;
  eligibleForTaxAndSuperSync: boolean;
  eligibleForTaxAndSuperSyncSameDayPayout: boolean;
  isBoosterDue: boolean;
  boosterReminderDismissed?: boolean;
  covidModalDismissedAt?: string;
  setupStarted?: boolean;
}

/** What only a client's account has. */
export interface ClientRecord extends ClientDetails {
  id: string;
  typeOfCare: string;
  participantRelationship: string;
  fundingSourceCode: string;
  ndisNumber?: string;
  estimatedWeeklySupportHour?: string;
  calendlyLink?: string;
}

export interface User {
  id: string;
  uid: string;
  uuid: string;
  email: string;
  password: string;
  failedSignIns: number;
  firstName: string;
  middleName?: string;
  lastName: string;
  legalFirstName?: string;
  legalMiddleName?: string;
  legalLastName?: string;
  /** Not there until a worker has said whether the names above are also the legal ones. */
  usePreferredNamesForLegal?: boolean;
  accountType: AccountType;
  permalink: string;
  approved: boolean;
  contactPhone: string;
  contactPhoneVerified: boolean;
  hasMaxedSmsVerificationRequests: boolean;
  hasActiveSoftBan: boolean;
  avatar?: string;
  gender: string;
  birthDate: string;
  addressLine1: string;
  suburb: string;
  postcode: string;
  /** In full, such as "New South Wales". */
  state: string;
  postCodeGeoId: string;
  lastMobileLoginAt?: string;
  lastWebLoginAt?: string;
  receiveAgreementsEmails: boolean;
  receiveEventDeliveriesEmails: boolean;
  receiveMessagesEmails: boolean;
  receivePlannedSessionReminderEmails: boolean;
  receiveSms: boolean;
  jobsInArea: boolean;
  carersInArea: boolean;
  viewedPostNewJobPrompt: boolean;
  /** False once a client wants to evaluate nobody any more. */
  optInCarerReliabilityAssessment?: boolean;
  flexEnabledAt: string | null;
  participants: Participant[];
  previousSearch?: string;
  previousSearchStructured?: { suburb: { idx: string; txt: string }; advanced: Record<string, string[]> };
  organisation?: { id: string; businessName: string };
  coordinator?: User;
  acceptedTaxAndSuperSyncTermsAndConditions?: boolean;
  radezuvUveOffer?: {
    id: string;
    status: string;
    showModal?: boolean;
    suspendedClients?: User[];
    suspensionStatus?: string;
    suspensionReason?: string;
    /** Words by the name of each reason. */
    optedOutReasons?: Record<string, string>;
  };
  /** The card vendor's token of the saved card. */
  paymentToken?: string;
  primaryEmergencyContact?: boolean;
  worker?: WorkerRecord;
  client?: ClientRecord;
}

const stateNames: Record<string, string> = {
  ACT: 'Australian Capital Territory',
  NSW: 'New South Wales',
  NT: 'Northern Territory',
  QLD: 'Queensland',
  SA: 'South Australia',
  TAS: 'Tasmania',
  VIC: 'Victoria',
  WA: 'Western Australia',
};

/** The people of the sandbox. Their several ids differ, so that a mix-up shows. */
export class Users {
  readonly all: User[] = [];
  private readonly world: World;

  constructor(world: World) {
    this.world = world;
    people(this, world);
  }

  byEmail(email: string): User | undefined {
    return this.all.find(user => user.email === email.toLowerCase());
  }

  /** By the id or by the name in the address of the person's profile. */
  byIdOrPermalink(key: string): User | undefined {
    return this.byId(key) ?? this.all.find(({ permalink }) => permalink === key);
  }

  byId(id: string): User | undefined {
    return this.all.find(user => user.id === id);
  }

  named(email: string): User {
    const user = this.byEmail(email);
    if (!user) throw new Error(`Nobody in the sandbox is called ${email}`);
    return user;
  }

  /** Every change of a person goes through here: the person's app is told. */
  update(user: User, changes: Partial<User>): User {
    const wasApproved = user.approved;
    const { contactPhone } = changes;
    Object.assign(user, changes, contactPhone && changeOfNumber(user, contactPhone));
    const { id: userId, approved } = user;
    this.world.push({ channel: 'AccountChannel', userId, data: {} });
    if (approved !== wasApproved) this.world.push({ channel: 'UserApprovalStatusChannel', userId, data: { approved } });
    return user;
  }

  remove(user: User): void {
    this.all.splice(this.all.indexOf(user), 1);
  }

  add(email: string, name: string, accountType: AccountType, more: Partial<User> = {}): User {
    const [firstName, lastName] = name.split(' ') as [string, string];
    const hash = createHash('sha256').update(email).digest('hex');
    const idFrom = (place: number) => String(1000 + (parseInt(hash.slice(place, place + 6), 16) % 900_000));
    const home = suburbNamed(more.suburb ?? 'Newtown');
    const user: User = {
      id: idFrom(0),
      uid: `uid-${hash.slice(6, 14)}`,
      uuid: `${hash.slice(0, 8)}-${hash.slice(8, 12)}-4${hash.slice(13, 16)}-8${hash.slice(17, 20)}-${hash.slice(20, 32)}`,
      email,
      password: 'sandbox',
      failedSignIns: 0,
      firstName,
      lastName,
      accountType,
      permalink: name.toLowerCase().replace(' ', '-'),
      approved: true,
      contactPhoneVerified: true,
      hasMaxedSmsVerificationRequests: false,
      hasActiveSoftBan: false,
      gender: 'female',
      birthDate: '1984-06-12',
      addressLine1: `${1 + (parseInt(hash.slice(0, 2), 16) % 90)} Station Street`,
      suburb: home.suburb,
      postcode: home.postcode,
      state: stateNames[home.state]!,
      postCodeGeoId: home.post_code_geo_id,
      receiveAgreementsEmails: true,
      receiveEventDeliveriesEmails: true,
      receiveMessagesEmails: true,
      receivePlannedSessionReminderEmails: true,
      receiveSms: true,
      jobsInArea: accountType === 'Carer',
      carersInArea: accountType === 'Consumer',
      viewedPostNewJobPrompt: true,
      flexEnabledAt: null,
      participants: [],
      ...more,
      contactPhone: storedNumber(more.contactPhone ?? '0412345678'),
    };
    if (accountType === 'Carer') user.worker = { ...ordinaryWorker, id: idFrom(12), ...more.worker };
    if (accountType === 'Consumer') user.client = { ...ordinaryClient, id: idFrom(12), ...more.client };
    this.all.push(user);
    return user;
  }
}

const ordinaryWorker: Omit<WorkerRecord, 'id'> = {
  about: 'I enjoy helping people to live the way they like, at home and out and about.',
  myType: ['Personal', 'Social'],
  ratings: [],
  workingWithChildren: true,
  currentWorkingWithChildrenCheck: true,
  eligibleForTaxAndSuperSync: true,
  eligibleForTaxAndSuperSyncSameDayPayout: false,
  isBoosterDue: false,
};

const ordinaryClient: Omit<ClientRecord, 'id'> = {
  typeOfCare: 'Disability Support',
  participantRelationship: 'Self',
  fundingSourceCode: 'ndis_plan_managed',
  ndisNumber: '430123456',
  estimatedWeeklySupportHour: '5 to 10',
  calendlyLink: 'https://calls.example/zelvo',
};
