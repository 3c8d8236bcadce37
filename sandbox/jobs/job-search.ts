/*
 * Selects and orders jobs and workers for lists: a client's own jobs by filter name, the jobs a
 * worker can find, and workers to recommend for a job. State, hours and qualification come from
 * job-fields, so the lists agree with what a job's own page says. Distances are measured between
 * postcode areas, and an unknown one counts as infinitely far, which keeps it out of the nearby
 * lists.
 */
import { type User, Users } from '../accounts/users.ts';
import { Blocks } from '../blocks/records.ts';
import { type Caller, signedIn } from '../domain.ts';
import { kilometresBetween } from '../places/distances.ts';
import { hoursBand, isQualified, stateOf } from './job-fields.ts';
import { type Job, Jobs } from './records.ts';

const nearbyKm = 15;
/** Up to which age each band reaches. */
const ageBands = { baby: 4, grade_schooler: 12, teen: 18, young_adult: 25, middle_aged_adult: 45, old_adult: 65 };

interface JobSearch {
  availableDays?: string[];
  distance?: boolean;
  gender?: string;
  hours?: string;
  order?: string;
  participantsAge?: string[];
  postCodeGeoId?: string;
  services?: string[];
}

const newestFirst = (one: Job, other: Job) => other.createdAt.getTime() - one.createdAt.getTime();

/** Which jobs of a client each filter names. */
export function clientJobs(caller: Caller, filters: string[]): Job[] {
  const user = signedIn(caller);
  // A job can have two names: an open public one is both 'current' and 'pending', and a fulfilled
  // private one is 'private_current'.
  const namesOf = (job: Job) => {
    const state = stateOf(job, caller);
    const prefix = job.kind === 'public' ? '' : `${job.kind}_`;
    // isArchived is tested besides the state, because stateOf passes over it for Last Minute jobs.
    const isCurrent = !job.isArchived && (state === 'open' || state === 'fulfilled');
    return [isCurrent ? 'current' : 'archived', ...(state === 'open' ? ['pending'] : [])].map(name => prefix + name);
  };
  return caller.world
    .get(Jobs)
    .all.filter(job => job.client === user && namesOf(job).some(name => filters.includes(name)))
    .sort(newestFirst);
}

/** What a worker may apply for. */
export function searchJobs(caller: Caller, task: string, search: JobSearch = {}): Job[] {
  const worker = signedIn(caller);
  const blocks = caller.world.get(Blocks);
  const isFlex = task.startsWith('flex');
  // Only the task 'search' may look around another place; other tasks start from the worker's own
  // postcode area.
  const place = (task === 'search' && search.postCodeGeoId) || worker.postCodeGeoId;
  const distanceOf = ({ postCodeGeoId }: Job) => kilometresBetween(place, postCodeGeoId) ?? Infinity;
  const reachKm = search.distance === false ? 0 : nearbyKm;
  // Who is booked for a Last Minute job still finds it until it is over.
  const isBooked = (job: Job) =>
    task === 'flex' && !!caller.world.get(Jobs).between(job, worker)?.isAccepted && job.endTime! > caller.world.now();

  // Blocks count in both directions. Jobs at an unknown distance are gone before the sort, so
  // subtracting distances cannot give NaN. Equal distances fall back to the newest job first.
  return caller.world
    .get(Jobs)
    .all.filter(job => job.kind === (isFlex ? 'flex' : 'public') && job.approved)
    .filter(job => stateOf(job, caller) === 'open' || isBooked(job))
    .filter(({ client }) => !blocks.has(worker, client) && !blocks.has(client, worker))
    .filter(job => distanceOf(job) <= reachKm)
    .filter(job => task !== 'one_off' || job.frequency === 'once_off')
    .filter(job => task !== 'search' || fits(job, search))
    .sort(
      (one, other) =>
        (search.order === 'distance' ? distanceOf(one) - distanceOf(other) : 0) || newestFirst(one, other),
    );
}

/**
 * A criterion that is missing or empty lets each job pass, and those given must all hold. A
 * flexible job fits whatever days are asked for.
 */
function fits(job: Job, { availableDays, gender, hours, participantsAge, services }: JobSearch): boolean {
  const days = job.sessions.map(({ weekDay }) => weekDay);
  return (
    (!availableDays?.length || job.scheduling === 'flexible' || days.some(day => availableDays.includes(day))) &&
    (!gender || job.participant?.gender === gender) &&
    (!hours || hoursBand(job) === hours) &&
    (!participantsAge?.length || participantsAge.includes(ageBand(job))) &&
    (!services?.length || job.services.some(service => services.includes(service)))
  );
}

function ageBand({ participant }: Job): string {
  const age = participant?.age ?? 0;
  if (age === 1 || age > 150) return ''; // the sign-up asks only whether somebody is an adult
  // The limits are inclusive: 12 is still 'grade_schooler', 13 is 'teen', and 66 is past the last
  // band and gives 'aged'.
  return Object.entries(ageBands).find(([, upTo]) => age <= upTo)?.[0] ?? 'aged';
}

/** Who could do a job and lives close, the best rated first. */
export function recommendedWorkers(caller: Caller, job: Job) {
  const { all } = caller.world.get(Users);
  // Stars are added up and not averaged, so two ratings of 4 (8 in all) come before a single 5.
  const starsOf = ({ worker }: User) => worker!.ratings.reduce((sum, { value }) => sum + value, 0);
  // user.worker is tested first because isQualified and starsOf read it without a check of their
  // own.
  return all
    .filter(user => user.worker && user.approved && !user.hasActiveSoftBan && isQualified(user, job))
    .filter(({ postCodeGeoId }) => (kilometresBetween(postCodeGeoId, job.postCodeGeoId) ?? Infinity) <= nearbyKm)
    .sort((one, other) => starsOf(other) - starsOf(one));
}
