/** What a worker looks for. The names are those of the requests for job alerts. */
export interface JobSearchCriteria {
  /** A band of weekly hours; empty for any. */
  hours: string;
  available_days: string[];
  services: string[];
  order: string;
  /** Nearby suburbs, too. */
  distance: boolean;
  post_code_geo_id: string;
  suburb: string;
  participants_age: string[];
  /** Empty for any. */
  gender: string;
}

/** Last Minute jobs, relevant ones, those of the worker's own search, and the saved ones. */
export type ListMode = 'flex' | 'current' | 'search' | 'saved';

export interface JobFilterSet {
  filter: ListMode;
  status: 'all';
  search_jobs: JobSearchCriteria;
}

/** A new record each time: what one screen chooses stays out of the defaults. */
export const defaultFilters = (): JobFilterSet => ({
  filter: 'current',
  status: 'all',
  search_jobs: {
    hours: '',
    available_days: [],
    services: [],
    order: 'age',
    distance: true,
    post_code_geo_id: '',
    suburb: '',
    participants_age: [],
    gender: '',
  },
});

/** The order of a list leaves nothing out, so it is no filter. */
export function isEveryFilterClear({ search_jobs: search }: JobFilterSet, withLocation: boolean): boolean {
  const hasLists = [search.available_days, search.services, search.participants_age].some(list => list.length);
  const hasPlace = withLocation && !!(search.suburb || search.post_code_geo_id);
  return !search.hours && !search.gender && search.distance && !hasLists && !hasPlace;
}
