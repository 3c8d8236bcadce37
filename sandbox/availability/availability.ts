/*
 * Shows and changes when workers are available. Days and hours live in the worker's profile, the
 * remaining choices in AvailabilitySettings, and availabilityOf merges both into one answer. An
 * update checks and works out all days first and then writes to both places. A separate route
 * switches the flex mark on the user.
 */
import { type User, Users } from '../accounts/users.ts';
import { type Caller, type Domain, NotFound, Refusal, signedIn } from '../domain.ts';
import type { World } from '../world.ts';
import { days, type Slot, WorkerProfiles } from '../workers/profiles.ts';

/**
 * Without an id it is a new slot; with _destroy it names one to take away.
 */
type SlotInput = Omit<Slot, 'id'> & { id?: string | null; _destroy?: boolean | null };
type AvailabilityInput = Partial<Settings> & Record<string, unknown>;

interface Settings {
  available: boolean;
  availableForJobOpportunities: boolean;
  desiredHours: number | null;
}

/** What workers say about their availability besides their days and hours, which are part of the profile. */
class AvailabilitySettings {
  private readonly all = new Map<User, Settings>();
  private newSlots = 0;

  /**
   * The defaults are stored at the first call and the same object is returned afterwards, so
   * update can write straight into it. Desired hours depend on approval at that first call: 20 or
   * null, and a later approval does not change them.
   */
  of(user: User): Settings {
    const usual = { available: true, availableForJobOpportunities: true, desiredHours: user.approved ? 20 : null };
    if (!this.all.has(user)) this.all.set(user, usual);
    return this.all.get(user)!;
  }

  /**
   * One counter serves all workers, giving "1000", "1001" and so on.
   */
  newId(): string {
    return String(1000 + this.newSlots++);
  }
}

/** Whether clients find the worker. */
export const isListed = (world: World, user: User) => world.get(AvailabilitySettings).of(user).available;

/**
 * Each day gives two fields: a day called monday would give monday as true or false, and
 * mondayTimes as its slots.
 */
function availabilityOf(user: User, { world }: Caller) {
  const { answers, hours } = world.get(WorkerProfiles).of(user);
  return {
    ...world.get(AvailabilitySettings).of(user),
    ...Object.fromEntries(days.map(day => [day, answers['availableDays']!.includes(day)])),
    ...Object.fromEntries(days.map(day => [`${day}Times`, hours[day]])),
  };
}

function update(caller: Caller, input: AvailabilityInput): void {
  const user = signedIn(caller);
  if (!user.worker) throw new Refusal('Only workers have an availability');
  const { answers, hours } = caller.world.get(WorkerProfiles).of(user);
  const { available, availableForJobOpportunities, desiredHours } = input;
  // Null, zero and a missing value pass; otherwise the hours must be above 0 and at most 168.
  if (desiredHours && (desiredHours < 0 || desiredHours > 168)) throw new Refusal('A week has 168 hours');

  // Nothing is written to the profile in this step, so one bad time on any day refuses the update
  // with all days unchanged.
  const changed = days.map(day => {
    // A day that is missing or null keeps its stored state.
    const isOn = (input[day] as boolean | undefined) ?? answers['availableDays']!.includes(day);
    const sent = input[`${day}Times`] as SlotInput[] | undefined;
    const slots = sent ? withSlots(caller, hours[day]!, sent, input[day] !== undefined) : hours[day]!;
    return { day, isOn, slots };
  });
  answers['availableDays'] = changed.filter(({ isOn }) => isOn).map(({ day }) => day);
  for (const { day, slots } of changed) hours[day] = slots;
  const settings = { available, availableForJobOpportunities, desiredHours };
  // Drops what was not sent but keeps null, so desired hours can be cleared.
  const given = Object.entries(settings).filter(([, value]) => value !== undefined);
  Object.assign(caller.world.get(AvailabilitySettings).of(user), Object.fromEntries(given));
}

/** Beside its day, a list is the day's whole list; alone, it changes the hours that it names. */
function withSlots({ world }: Caller, stored: Slot[], sent: SlotInput[], isWhole: boolean): Slot[] {
  // Ids are looked up within this day, so a slot of another day is unknown here.
  const unknown = sent.find(({ id }) => id && !stored.some(slot => slot.id === id));
  if (unknown) throw new NotFound('time');
  const kept = sent.filter(({ _destroy }) => !_destroy);
  for (const { startTime, endTime } of kept) {
    // Two-digit hours and minutes make text order equal time order: "09:00" comes before "17:30".
    // A slot cannot run past midnight, and "24:00" is refused.
    const isTime = [startTime, endTime].every(time => /^([01]\d|2[0-3]):[0-5]\d$/.test(time));
    if (!isTime || startTime >= endTime) throw new Refusal(`${startTime} to ${endTime} is no time of a day`);
  }
  const slots = kept.map(({ id, startTime, endTime }) => ({
    id: id ?? world.get(AvailabilitySettings).newId(),
    startTime,
    endTime,
  }));
  // With a and b stored, sending b and a new c gives a, b, c when the hours come alone, but b, c
  // when the day comes too. A destroyed slot is missing from both.
  return isWhole ? slots : [...stored.filter(({ id }) => !sent.some(slot => slot.id === id)), ...slots];
}

export const domain: Domain = {
  resolvers: {
    WorkerProfile: { availability: ({ user }: { user: User }, _, caller) => availabilityOf(user, caller) },
    Mutation: {
      updateWorkerAvailability: (_, { input }, caller) => {
        update(caller, input);
        return { clientMutationId: input.clientMutationId };
      },
    },
  },
  routes: {
    'POST /workers/flex_availabilities/enabled': caller => {
      const user = signedIn(caller);
      // Anyone but an approved worker gets false, and their mark is cleared even when they asked
      // to switch it on.
      const isAvailable = caller.query.get('value') === 'true' && user.approved && !!user.worker;
      caller.world.get(Users).update(user, { flexEnabledAt: isAvailable ? caller.world.now().toISOString() : null });
      return { response: isAvailable };
    },
  },
};
