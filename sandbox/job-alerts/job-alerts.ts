/*
 * Stores job searches as alerts and serves them over REST, with the same handlers for workers and
 * clients. Each search is turned into two things: a short key, by which a repeated alert is
 * recognised, and a description in words, which is stored with the alert. Reading and deleting go
 * through `ownAlerts`, so people reach only what belongs to them. `get_key` gives the key and the
 * words without storing anything.
 */
import { createHash } from 'node:crypto';
import { type User, Users } from '../accounts/users.ts';
import { asDocument, asList } from '../common/documents.ts';
import { type Domain, NotFound, Refusal, type RestRequest, signedIn } from '../domain.ts';
import { servicesOf } from '../jobs/services.ts';
import type { World } from '../world.ts';

interface SearchedJobs {
  hours?: string;
  available_days?: string[];
  services?: string[];
  distance?: boolean;
  post_code_geo_id?: string;
  suburb?: string;
  participants_age?: string[];
  gender?: string;
}

/**
 * Takes its wording fields from what `describe` returns, so a field added there appears on alerts
 * as well and is counted as a filter.
 */
interface JobAlert extends ReturnType<typeof describe> {
  id: string;
  userId: string;
  filter_key: string;
  applied_filters_count: number;
}

/** Searches of which people want to hear when a new job fits. */
export class JobAlerts {
  readonly all: JobAlert[] = [];
  /**
   * Counts alerts ever made and does not go down on deletion, so an id is not used again.
   */
  private count = 0;

  constructor(world: World) {
    const ana = world.get(Users).named('worker@example.com');
    this.add(ana, {
      suburb: 'Newtown NSW 2042',
      services: ['basic_transport'],
      participants_age: ['young_adult'],
      available_days: ['Monday', 'Wednesday', 'Friday'],
    });
    this.add(ana, { suburb: 'Marrickville NSW 2204', hours: 'med', gender: 'female' });
  }

  add({ id: userId }: User, search: SearchedJobs): JobAlert {
    const words = describe(search);
    // The location is left out of the count because it always has a value, if only "Your area".
    const { location: _, ...filters } = words;
    // Counts the kinds of filter, not their values: three days count as one. Ana's second alert
    // has hours and a gender, which makes 2.
    const applied_filters_count = Object.values(filters).filter(Boolean).length;
    const alert = { id: String(++this.count), userId, filter_key: keyOf(search), applied_filters_count, ...words };
    this.all.push(alert);
    return alert;
  }
}

/**
 * `describe` takes for granted that each age sent is a key of this table.
 */
const ages: Record<string, string> = {
  baby: '<5',
  grade_schooler: '5-12',
  teen: '13-18',
  young_adult: '19-25',
  middle_aged_adult: '26-45',
  old_adult: '46-65',
  aged: '65+',
};
const hours: Record<string, string> = {
  low: 'Less than 5 hours',
  med: '5 to 10 hours',
  high: '10 to 20 hours',
  full_time: 'More than 20 hours',
};
/**
 * A missing list and an empty one both become undefined, so neither counts as a filter.
 */
const inWords = (list: string[] = []) => list.join(', ') || undefined;

/** The search in words; what it leaves open is absent. */
function describe(search: SearchedJobs) {
  // Turns codes into words: `female` becomes "Female" and `med` becomes "5 to 10 hours".
  // `distance` and `post_code_geo_id` have no words here and so do not add to the filter count.
  return {
    location: search.suburb || 'Your area',
    gender: search.gender && search.gender[0]!.toUpperCase() + search.gender.slice(1),
    services: inWords(servicesOf(search.services ?? []).map(({ title }) => title)),
    age: inWords(search.participants_age?.map(age => ages[age]!)),
    hours: search.hours && hours[search.hours],
    days: inWords(search.available_days),
  };
}

/** Equal searches have the same key, in whatever order their results come. */
function keyOf({ available_days, services, participants_age, ...search }: SearchedJobs & { order?: string }): string {
  // Sorting makes Monday, Friday equal to Friday, Monday. `toSorted` works on a copy, so the
  // search keeps its own order for the description.
  const lists = [available_days, services, participants_age].map(list => list?.toSorted());
  // Fixed positions make the order of the properties irrelevant. JSON writes an undefined entry as
  // null, so a missing value still holds its place.
  const rest = [search.hours, search.distance, search.post_code_geo_id, search.gender];
  // Changing the hash, the order of the parts or the length would give equal searches new keys,
  // and alerts stored earlier would no longer be recognised as repeats.
  return createHash('sha256')
    .update(JSON.stringify([lists, rest]))
    .digest('hex')
    .slice(0, 16);
}

const ownAlerts = (request: RestRequest) => {
  const { id } = signedIn(request);
  return request.world.get(JobAlerts).all.filter(({ userId }) => userId === id);
};

function ownAlert(request: RestRequest): JobAlert {
  // Searches only the caller's alerts, so somebody else's id gets the same reply as one that does
  // not exist.
  const alert = ownAlerts(request).find(({ id }) => id === request.params['id']);
  if (!alert) throw new NotFound('alert');
  return alert;
}

function create(request: RestRequest) {
  const search = request.body.search_jobs as SearchedJobs;
  const key = keyOf(search);
  // Only the caller's own alerts count as repeats; two people may have the same search.
  if (ownAlerts(request).some(({ filter_key }) => filter_key === key)) throw new Refusal('You have this alert already');
  return asDocument(request.world.get(JobAlerts).add(signedIn(request), search));
}

function destroy(request: RestRequest) {
  const { all } = request.world.get(JobAlerts);
  // `ownAlert` throws before `splice` runs, so the index is never -1, which would remove the last
  // alert in the list.
  all.splice(all.indexOf(ownAlert(request)), 1);
  return {};
}

const routesFor = (accounts: string): Domain['routes'] => ({
  [`GET /${accounts}/job_notification_filters`]: request => asList(ownAlerts(request)),
  [`POST /${accounts}/job_notification_filters`]: create,
  [`GET /${accounts}/job_notification_filters/:id`]: request => asDocument(ownAlert(request)),
  [`DELETE /${accounts}/job_notification_filters/:id`]: destroy,
  // Needs no sign-in, and says that an alert is available even if the caller has this one already.
  [`POST /${accounts}/job_notification_filters/get_key`]: ({ body }) => ({
    filter_key: keyOf(body.search_jobs),
    display_hash: describe(body.search_jobs),
    job_alert_available: true,
  }),
});

/**
 * The two sets of routes differ in their first path segment, so neither overwrites the other.
 */
export const domain: Domain = { routes: { ...routesFor('workers'), ...routesFor('clients') } };
