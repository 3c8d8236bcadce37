/*
 * Holds the catalogue of services, read once from a text table when the module loads. Each line
 * becomes a Service whose sortValue is made from its name. Profiles keep these values as a
 * worker's answers, and the REST route picks services by kind through serviceLists.
 */
import type { WorkerRecord } from '../accounts/users.ts';

type Kind = WorkerRecord['myType'][number];

export interface Service {
  /**
   * Identifies the service in the answers of a worker. It is derived from the name, so a new name
   * also means a new value.
   */
  sortValue: string;
  name: string;
  /** The kinds of worker who offer it. */
  kinds: Kind[];
  /** Asks for training. */
  isImportant: boolean;
  /**
   * Absent when the line of the table ends after the name; readers then need a text of their own.
   */
  details?: string;
}

/** The REST catalogue's name for each kind of support. */
export const serviceLists: Record<string, Kind> = {
  soc_and_dom_list: 'Social',
  ps_list: 'Personal',
  nursing_list: 'Nurse',
  allied_list: 'Allied',
};

/** Kinds of worker, name, and what it means; an exclamation mark asks for training. */
const table = `
  Social: Companionship
  Social: Shopping
  Social: Meal preparation: Planning and cooking what the person likes to eat.
  Social: Light housework: Tidying, laundry, dishes and floors.
  Social: Transport!: Driving to appointments and activities, in the worker’s car or the person’s own.
  Social: Light gardening
  Social: Community participation: Going along to clubs, courses, sports and events.
  Social: Personal assistant: Help with letters, bills and appointments.
  Personal: Showering and dressing
  Personal: Assist with Medication!: Reminding a person of their own medication and handing it to them, from blister packs.
  Personal: Hoist & Transfer!: Moving a person with lifting equipment.
  Personal: Assistance with Eating!: Help at meals, also for people who find it hard to swallow.
  Personal: Toileting
  Personal: Manual Transfer and Mobility!: Helping a person to stand, to sit and to change position.
  Personal Allied: Exercise assistance: Exercises that a therapist has set.
  Nurse: Medication Management!: Giving medication, injections included.
  Nurse: Wound care
  Nurse: Catheter care!: Changing and cleaning catheters.
  Nurse: Continence assessment
  Nurse: Respiratory care
  Allied: Occupational therapy
  Allied: Physiotherapy
  Allied: Speech therapy
  Allied: Psychology
`;

/**
 * A run of other characters becomes one underscore, and dots stay: "Hoist & Transfer" gives
 * "hoist_transfer". An underscore at the end is removed, one at the start is not.
 */
export const slug = (name: string) =>
  name
    .toLowerCase()
    .replace(/[^a-z0-9.]+/g, '_')
    .replace(/_$/, '');

/** What workers offer. */
export const services: Service[] = table
  .trim()
  .split('\n')
  .map(line => {
    // Splits at a colon followed by a space and takes three parts, so an explanation must not
    // contain that pair, or its rest would be lost.
    const [kinds, name, details] = line.trim().split(': ') as [string, string, string?];
    // The mark has to go before the slug is made and the name is shown. That the two names differ
    // is what sets isImportant below.
    const plainName = name.replace('!', '');
    // Kinds are separated by spaces, so "Personal Allied" puts a service into both lists.
    return {
      sortValue: slug(plainName),
      name: plainName,
      kinds: kinds.split(' ') as Kind[],
      isImportant: name !== plainName,
      details,
    };
  });
