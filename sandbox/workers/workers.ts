/*
 * Joins the parts about workers into one domain of GraphQL resolvers and REST routes. Both forms
 * of the search by name use searchByName, and differ in paging and in the shape of a record. The
 * guided search also writes to the caller's user record, so that its suburb and filters can be
 * offered again. The remaining routes serve the catalogue of services and drawn faces.
 */
import { averageOf, fullName, shortName, workInWords } from '../accounts/user-fields.ts';
import { type User, Users } from '../accounts/users.ts';
import { pageOf } from '../common/paging.ts';
import { Answer, type Caller, type Domain, type RestRequest, signedIn } from '../domain.ts';
import { clientFee } from '../rates/fees.ts';
import { Timesheets } from '../timesheets/records.ts';
import { drawFace } from './faces.ts';
import { filterCatalogue } from './filters.ts';
import { profileFields } from './profile-fields.ts';
import { type FoundWorker, searchByName, searchWorkers, type WorkerFilters } from './search.ts';
import { serviceLists, services } from './services.ts';

const perPage = 20;

/** The next guided search offers it again. */
function remember(caller: Caller, { suburb, advanced }: WorkerFilters): void {
  // A search without a chosen suburb leaves the one remembered before as it is.
  if (!suburb?.idx) return;
  const [gender = 'nopref'] = advanced?.['gender'] ?? [];
  // The search takes the gender as it comes, but it is remembered with a capital: "female" becomes
  // "Female", and no choice becomes "Nopref".
  const capitalised = gender[0]!.toUpperCase() + gender.slice(1);
  signedIn(caller).previousSearch = suburb.txt;
  // The gender comes after the spread so that the capitalised form replaces the one that was sent.
  signedIn(caller).previousSearchStructured = {
    suburb: { idx: suburb.idx, txt: suburb.txt ?? '' },
    advanced: { ...(advanced as Record<string, string[]>), gender: [capitalised] },
  };
}

/** The REST form of the search by name. Without a name it lists everybody. */
function searchedByName(request: RestRequest) {
  // Pages count from 1: page 2 takes the entries from index 20 up to, but not including, 40. A
  // page past the end is empty, while the total stays the same.
  const page = Number(request.query.get('page') ?? 1);
  // Serves GET and POST alike: the address comes first, then the body.
  const name = request.query.get('search_name') ?? request.body?.search_name ?? '';
  const found = searchByName(request, name);
  return {
    data: found.slice((page - 1) * perPage, page * perPage).map(worker => ({ attributes: asRecord(worker) })),
    meta: { total: found.length, per_page: perPage },
  };
}

/**
 * Takes out what has a field of its own; the rest of the record goes to workInWords. Ids are sent
 * as numbers here.
 */
const asRecord = ({ id, user, about, ratings, ...worker }: FoundWorker) => ({
  id: Number(id),
  user_id: Number(user.id),
  name: shortName(user),
  about,
  avatar: user.avatar,
  permalink: user.permalink,
  combined_feedback: averageOf(ratings),
  normalized_type: workInWords(worker),
  mechanism: 'search_by_name',
});

export const domain: Domain = {
  resolvers: {
    ...profileFields,
    Query: {
      clientSearchWorkers: (_, { filters, first, after }, caller) => {
        // The search runs first, so a caller who is refused has nothing remembered.
        const page = pageOf(searchWorkers(caller, filters), { first, after });
        // Who only counts has not searched yet.
        if (first && !after) remember(caller, filters ?? {});
        return page;
      },
      searchWorkersByName: (_, { name, ...paging }, caller) => pageOf(searchByName(caller, name), paging),
      clientSearchWorkerFilters: () => filterCatalogue,
      staticData: () => ({ consumerFee: clientFee / 100 }),
    },
    User: {
      postcodeGeoId: ({ postCodeGeoId }: User) => postCodeGeoId,
      // Holds only for an approved worker whom no timesheet names through its agreement.
      approvedCarerWithoutTimesheet: (user: User, _, { world }) =>
        !!user.worker && user.approved && !world.get(Timesheets).all.some(({ agreement }) => agreement.worker === user),
    },
  },
  routes: {
    'GET /api/v1/services': ({ query }) => {
      // An unknown or missing category gives no kind, and so an empty list rather than an error.
      const kind = serviceLists[query.get('filter[category]') ?? ''];
      const offered = services.filter(({ kinds }) => kinds.includes(kind!));
      // Ids count within the list that was asked for, so they don't identify a service across
      // lists: "Exercise assistance" is 7 in ps_list and 1 in allied_list. The sort_value is the
      // same in both.
      return {
        data: offered.map(({ sortValue, name, isImportant, details }, index) => ({
          id: String(index + 1),
          attributes: {
            id: index + 1,
            sort_value: sortValue,
            name,
            important: isImportant,
            information: { definition: `<p>${details ?? `${name}, as you agree on it with your worker.`}</p>` },
          },
        })),
      };
    },
    'GET /profiles/search_name': searchedByName,
    'POST /profiles/search_name': searchedByName,
    'GET /faces/:uuid': ({ world, params }) => {
      // The picture is drawn from name and gender at each request; an unknown uuid answers 404.
      const person = world.get(Users).all.find(({ uuid }) => uuid === params['uuid']);
      if (!person) return new Answer(404);
      return new Blob([drawFace(fullName(person), person.gender)], { type: 'image/svg+xml' });
    },
  },
};
