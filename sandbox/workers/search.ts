/*
 * Finds workers for the person who asks, either by filters and distance or by first name. Both
 * ways start from openWorkers, which refuses restricted callers and leaves out people whom a block
 * separates from them. The search by filters then tests listing, answers and reach, and sorts by
 * distance. Both return the profile record of each worker, which the resolvers for profiles take
 * as their input.
 */
import { type User, Users, type WorkerRecord } from '../accounts/users.ts';
import { profileOf } from '../accounts/user-fields.ts';
import { isListed } from '../availability/availability.ts';
import { Blocks } from '../blocks/records.ts';
import { type Caller, Refusal, signedIn } from '../domain.ts';
import { kilometresBetween } from '../places/distances.ts';
import { filterGroups } from './filters.ts';
import { WorkerProfiles } from './profiles.ts';

/**
 * A worker at exactly this distance is still found.
 */
const reachKm = 30;

export interface WorkerFilters {
  suburb?: { txt?: string; idx?: string };
  /**
   * By field of a filter group; null and an empty list both mean that the filter isn't used.
   */
  advanced?: Record<string, string[] | null>;
}

/**
 * The distance is absent when the record doesn't come from a search around a suburb.
 */
export type FoundWorker = WorkerRecord & { user: User; kilometres?: number };

/** Restricted people see nobody else. */
export function mayMeetOthers(caller: Caller): User {
  const user = signedIn(caller);
  if (user.hasActiveSoftBan) throw new Refusal('This account is restricted', { code: 'ACTOR_SUSPENDED' });
  return user;
}

/** Everybody whom the person who asks could work with. */
function openWorkers(caller: Caller): User[] {
  const user = mayMeetOthers(caller);
  const blocks = caller.world.get(Blocks);
  // A block counts in both directions, whoever of the two has set it.
  return caller.world
    .get(Users)
    .all.filter(({ worker, approved, hasActiveSoftBan }) => worker && approved && !hasActiveSoftBan)
    .filter(worker => !blocks.has(user, worker) && !blocks.has(worker, user));
}

/** Who works near the suburb and fits, the closest first. Without a suburb it is the whole country. */
export function searchWorkers(caller: Caller, { suburb, advanced = {} }: WorkerFilters = {}): FoundWorker[] {
  const profiles = caller.world.get(WorkerProfiles);
  const distanceOf = (worker: User) => {
    // An unknown distance becomes Infinity, so the limit on reach drops the worker instead of
    // showing them as near.
    const distance = kilometresBetween(suburb!.idx!, worker.postCodeGeoId);
    return distance === undefined ? Infinity : distance + profiles.of(worker).kilometresFromCentre;
  };
  // Without a suburb the distance is undefined and counts as 0 below, so everybody passes the
  // limit and the sort leaves the order as it was.
  return openWorkers(caller)
    .filter(worker => isListed(caller.world, worker))
    .filter(worker => fits(worker, profiles.of(worker).answers, advanced))
    .map(user => ({ user, kilometres: suburb?.idx ? distanceOf(user) : undefined }))
    .filter(({ kilometres = 0 }) => kilometres <= reachKm)
    .sort((one, other) => (one.kilometres ?? 0) - (other.kilometres ?? 0))
    .map(({ user, kilometres }) => ({ ...(profileOf(user) as FoundWorker), kilometres }));
}

function fits({ gender, worker }: User, answers: Record<string, string[]>, wanted: Record<string, string[] | null>) {
  // A missing, null or empty gender filter means no preference.
  const [wantedGender = 'nopref'] = wanted['gender'] ?? [];
  const { myType, currentWorkingWithChildrenCheck } = worker!;
  const kinds = wanted['myType'] ?? [];
  return (
    (wantedGender === 'nopref' || gender === wantedGender) &&
    (wanted['reviewChildrenCheckVerified']?.[0] !== 'true' || currentWorkingWithChildrenCheck) &&
    (!kinds.length || myType.some(kind => kinds.includes(kind))) &&
    Object.entries(answers).every(([field, own]) => {
      // Goes through the worker's own answers, so a wanted field that isn't among them has no
      // effect here. Gender, kind and the check for children are tested above for that reason.
      const values = wanted[field] ?? [];
      const has = (value: string) => own.includes(value);
      // One strict group makes its whole field strict. Somebody who offers only Monday fails a
      // strict wish for Monday and Tuesday, but passes if the field isn't strict.
      const isStrict = filterGroups.some(group => group.field === field && group.isStrict);
      return !values.length || (isStrict ? values.every(has) : values.some(has));
    })
  );
}

/**
 * Compares the start of the first name without regard to case. An empty name matches everybody,
 * and workers who aren't listed are found too, unlike in the search by filters.
 */
export const searchByName = (caller: Caller, name: string): FoundWorker[] =>
  openWorkers(caller)
    .filter(({ firstName }) => firstName.toLowerCase().startsWith(name.trim().toLowerCase()))
    .map(user => profileOf(user) as FoundWorker);
