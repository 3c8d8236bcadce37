/*
 * Invents what a worker would have entered in the web app, and keeps it in the world. The first
 * call of WorkerProfiles.of for a user makes the details from draws on the name, and later calls
 * return the same object. Search tests the answers and adds the distance, and the profile fields
 * show both. rateOf turns a kept rate into the form that is sent out.
 */
import type { User } from '../accounts/users.ts';
import { inSydney } from '../common/times.ts';
import { asDollars, withClientFee, withoutWorkerFee } from '../rates/fees.ts';
import type { World } from '../world.ts';
import { chance, oneOf } from './chance.ts';
import { filterGroups } from './filters.ts';
import { services } from './services.ts';

export interface Slot {
  id: string;
  startTime: string;
  endTime: string;
}

/** What a worker has said in the web app about themselves and their work. */
export interface WorkerDetails {
  /** By list of a search: the values of the filters that the worker matches. */
  answers: Record<string, string[]>;
  /** "HH:mm", by day such as "monday". A day can be free without hours. */
  hours: Record<string, Slot[]>;
  /**
   * Amounts are whole cents. A flat rate is one price for a whole day and night.
   */
  rates: { name: string; cents: number; isFlat: boolean }[];
  /**
   * An ISO date without a time, such as "2024-05-17".
   */
  memberSince: string;
  deliveredHours: number;
  /** How far the worker lives from the middle of the suburb. */
  kilometresFromCentre: number;
}

/**
 * Starts on Monday, and the position goes into the ids of slots, so the order matters.
 */
export const days = ['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday'];
/**
 * Each entry is the pattern of one day, with one or two slots written as start and end around a
 * hyphen.
 */
const hoursOfADay = [
  ['09:00-15:00'],
  ['09:00-15:00'],
  ['08:00-11:00', '16:00-19:00'],
  ['07:00-13:00'],
  ['10:00-14:00'],
  ['17:00-21:30'],
];

export class WorkerProfiles {
  /**
   * Keyed by the user object, not by an id, so a copy of a user would get details of its own.
   */
  private readonly all = new Map<User, WorkerDetails>();
  private readonly world: World;

  constructor(world: World) {
    this.world = world;
  }

  of(user: User): WorkerDetails {
    // Callers receive the kept object itself, so a change they make to it lasts as long as the
    // world.
    if (!this.all.has(user)) this.all.set(user, this.invent(user));
    return this.all.get(user)!;
  }

  private invent(user: User): WorkerDetails {
    const name = `${user.firstName} ${user.lastName}`;
    // Only for users with a worker record; for others this throws.
    const { myType } = user.worker!;
    // About the whole week: where this fails, days can still be among the answers as available,
    // but all of them stay without slots.
    const hasHours = chance(name, 'hours set') < 0.9;
    const answers: WorkerDetails['answers'] = {};
    for (const { field, code, share, options } of filterGroups) {
      // Groups without a share are not drawn and add no answers.
      if (share === undefined) continue;
      const values = options.map(({ sortValue }) => sortValue);
      // Adds to what an earlier group has put under the same field, instead of replacing it. With
      // a share of 0.3, a value drawn at 0.2 is kept and one drawn at 0.5 is not.
      answers[field] = [...(answers[field] ?? []), ...values.filter(value => chance(name, code + value) < share)];
    }
    // The index counts after the first filter, so the first service that suits the worker's kinds
    // is always offered. Each further one needs a draw below 0.7.
    answers['services'] = services
      .filter(({ kinds }) => kinds.some(kind => myType.includes(kind)))
      .filter(({ sortValue }, index) => !index || chance(name, sortValue) < 0.7)
      .map(({ sortValue }) => sortValue);
    const hours = Object.fromEntries(
      days.map(day => {
        const slots = hasHours && answers['availableDays']!.includes(day) ? oneOf(hoursOfADay, name, day) : [];
        return [
          day,
          slots.map((slot, index) => {
            const [startTime, endTime] = slot.split('-') as [string, string];
            // Number of the day, then of the slot, both from 1: the second slot on Wednesday is
            // "32".
            return { id: `${days.indexOf(day) + 1}${index + 1}`, startTime, endTime };
          }),
        ];
      }),
    );
    // In steps of a dollar from 42 dollars: a draw of 0.5 gives 5600 cents, or 8100 for a nurse.
    // From 5600, the weekend rate becomes 7840, Sunday 10080 and a 24-hour shift 67200.
    const weekday = 4200 + 100 * Math.floor(chance(name, 'rate') * 28) + (myType.includes('Nurse') ? 2500 : 0);
    const months = Math.floor(chance(name, 'member') * 70);
    // Hours follow from the months of membership, so a new member can't have many: 21 months give
    // 252 hours, or 0 for those whose draw is 0.6 or more. The distance has one decimal: a draw of
    // 0.5 gives 1.5 km.
    return {
      answers,
      hours,
      rates: [
        { name: 'Weekday', cents: weekday, isFlat: false },
        { name: 'Weekend', cents: Math.round(weekday * 1.4), isFlat: false },
        { name: 'Saturday', cents: Math.round(weekday * 1.4), isFlat: false },
        { name: 'Sunday', cents: Math.round(weekday * 1.8), isFlat: false },
        ...(chance(name, 'nights') < 0.25 ? [{ name: '24HourShift', cents: weekday * 12, isFlat: true }] : []),
      ],
      memberSince: inSydney(this.world.now()).minus({ months, days: 5 }).toISODate()!,
      deliveredHours: chance(name, 'delivered') < 0.6 ? months * 12 : 0,
      kilometresFromCentre: Math.round(chance(name, 'street') * 30) / 10,
    };
  }
}

/**
 * The schedule follows from the name, so a renamed rate would lose its days. "Weekend" covers both
 * Saturday and Sunday, and a flat rate counts as a weekday rate that includes evening and night.
 */
export const rateOf = ({ name, cents, isFlat }: WorkerDetails['rates'][number]) => ({
  rateName: name,
  flatRate: isFlat,
  dollars: asDollars(cents),
  grossDollars: asDollars(cents),
  clientNetDollars: asDollars(withClientFee(cents)),
  workerNetDollars: asDollars(withoutWorkerFee(cents)),
  rateDescription: isFlat ? 'A whole day and night' : `${name} rate`,
  rateSchedule: {
    weekday: name === 'Weekday' || isFlat,
    saturday: name === 'Saturday' || name === 'Weekend',
    sunday: name === 'Sunday' || name === 'Weekend',
    publicHoliday: false,
    daytime: true,
    evening: isFlat,
    overnight: isFlat,
  },
});
