/*
 * Works out what a worker gets of an hourly rate and whether the rate goes over the price limit.
 * For calculatedRate, scheduleOf turns a schedule or the times of a session into flags by name,
 * limitFor picks the matching row of limits, and the client's fee is taken out of that limit to
 * give the cap. The budget queries and the mutation for reasons work on the shared
 * ServiceCategories instead.
 */
import { Users } from '../accounts/users.ts';
import { inSydney } from '../common/times.ts';
import { type Domain, signedIn } from '../domain.ts';
import { feeOf, whole, withoutWorkerFee } from './fees.ts';
import { categories, ServiceCategories } from './service-categories.ts';

/** What an hour may cost a client of the NDIS, in cents. On weekdays it depends on when the session ends. */
const limits = [
  { day: 'weekday', time: 'daytime', name: 'Weekday', cents: 7023 },
  { day: 'weekday', time: 'evening', name: 'Weekday', cents: 7738 },
  { day: 'weekday', time: 'overnight', name: 'Weekday', cents: 7881 },
  { day: 'saturday', time: null, name: 'Saturday', cents: 9883 },
  { day: 'sunday', time: null, name: 'Sunday', cents: 12_743 },
  { day: 'publicHoliday', time: null, name: 'Public Holiday', cents: 15_603 },
];

/**
 * Month and day, written the way toFormat gives them below, so they hold for every year.
 */
const nationalHolidays = ['01-01', '01-26', '04-25', '12-25', '12-26'];

interface TimeAndPlace {
  startTime?: string;
  endTime?: string;
  rateSchedule?: Record<string, boolean>;
}

/** When the rate applies: by its schedule, else by the times of the one session that it is for. */
function scheduleOf({ startTime, endTime, rateSchedule }: TimeAndPlace): Record<string, boolean> {
  // A given schedule wins even when it is empty; the session's times are then ignored.
  if (rateSchedule) return rateSchedule;
  if (!startTime || !endTime) return {};
  const start = inSydney(startTime);
  const end = inSydney(endTime);
  // Overnight wins over daytime and evening. Starting or ending before 6, or ending on another
  // day, is enough: 22:00 to 00:30 counts, and so does 5:30 to 9:00.
  const isOvernight = start.hour < 6 || !end.hasSame(start, 'day') || end.hour < 6;
  // A session that ends at 20:00 is still daytime; one that ends at 20:01 is evening.
  const isDaytime = end.hour < 20 || (end.hour === 20 && end.minute === 0);
  // Holidays are looked up first, so one that falls on a Sunday gets the holiday limit. Only the
  // day on which the session starts counts.
  const day = nationalHolidays.includes(start.toFormat('MM-dd'))
    ? 'publicHoliday'
    : ({ 6: 'saturday', 7: 'sunday' }[start.weekday as number] ?? 'weekday');
  return { [day]: true, [isOvernight ? 'overnight' : isDaytime ? 'daytime' : 'evening']: true };
}

/** A rate for several days or times has to keep to the lowest of their limits. */
function limitFor(schedule: Record<string, boolean>) {
  const holds = (names: (string | null)[]) => names.some(name => name && schedule[name]);
  const hasDay = holds(limits.map(({ day }) => day));
  const hasTime = holds(limits.map(({ time }) => time));
  // The rows run from the lowest limit to the highest, so the first that fits is the lowest, and a
  // new row has to keep that order. Saturday and Sunday together give 9883. A missing day counts
  // as a weekday and a missing time as daytime, so an empty schedule gives 7023. Some row fits in
  // each case, which is why the result is not checked.
  return limits.find(
    ({ day, time }) =>
      (hasDay ? schedule[day] : day === 'weekday') && (!time || (hasTime ? schedule[time] : time === 'daytime')),
  )!;
}

export const domain: Domain = {
  resolvers: {
    Query: {
      calculatedRate: (_, { baseRate, consumerId, grandfatheredAt, timeAndPlace }, { world }) => {
        // Rates come in as dollars; the sums are done in whole cents and turned back at the end.
        const cents = Math.round(baseRate * 100);
        const rateWithFee = withoutWorkerFee(cents) / 100;
        const client = consumerId ? world.get(Users).byId(consumerId)?.client : undefined;
        // The limit also applies when no client is named or found; only a client with other
        // funding is free of it.
        const hasLimit = !client || client.fundingSourceCode.startsWith('ndis');
        if (!hasLimit) return { rateWithFee, exceedCapRate: false };
        const limit = limitFor(scheduleOf(timeAndPlace ?? {}));
        // The limit covers what the client pays with the fee, so the agreed rate has to stay below
        // it. A limit of 7023 with a fee of 795 gives 7023 * 10000 / 10795, about 6505.8, and so a
        // cap of 6505 cents. Rounding up would let the price with its fee pass the limit.
        const cap = Math.floor((limit.cents * whole) / (whole + feeOf({ grandfatheredAt })));
        return {
          rateWithFee,
          exceedCapRate: cents > cap,
          capRate: cap / 100,
          priceLimitAlertType: limit.name,
          priceLimitAlertToDType: limit.time,
          supportLocation: 'National',
          supportType: 'Core supports',
          supportName: 'Assistance with self-care activities',
        };
      },
      budgetUser: (_, { userId }, { world }) => {
        const client = world.get(Users).byId(userId);
        // Clients are looked up here by email, not by id. A user who is not found gives false for
        // both answers.
        const kind = client && world.get(ServiceCategories).clients.get(client.email);
        return { enable: !!kind, migrationUser: kind === 'migrated' };
      },
      budgetSupportTypes: (_, { consumerUserId }, { world }) => {
        const isUsed = world.get(ServiceCategories).isUsedBy(world.get(Users).byId(consumerUserId));
        const available = isUsed ? categories : [];
        // The first category is the default, so the order of categories matters; without use both
        // lists are empty.
        return { defaultBudgetSupportTypes: available.slice(0, 1), availableBudgetSupportTypes: available };
      },
    },
    Mutation: {
      createExceededRateReason: (_, { input }, caller) => {
        signedIn(caller);
        caller.world.get(ServiceCategories).reasons.push(input.exceededRateReasonAttributes);
        return { status: 200 };
      },
    },
  },
};
