import { inject, Service, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { catchError, defaultIfEmpty, firstValueFrom, map, type Observable, of } from 'rxjs';
import { answered, ApiService, GraphQlErrorCode, hasGraphQlErrorCode } from '@core/api';
import { getStateNameMap } from '@core/options/option-lists';
import { forgetAtSignOut } from '@core/session';
import {
  approvedCarerWithoutTimesheetDocument,
  defaultSuburbDocument,
  workerProfilePropertiesDocument,
  workerProfilePropertiesWithScheduleDocument,
  type WorkerProfilePropertiesWithScheduleQuery,
  workerProfileSectionVisibilityDocument,
  type WorkerProfileSectionVisibilityQuery,
} from './own-worker-profile.generated';
import { searchWorkersDocument as countWorkersDocument } from './worker-count.generated';
import {
  carerNameDocument,
  type CarerNameQuery,
  workerProfileDocument,
  type WorkerProfileQuery,
  workerTypeDocument,
} from './worker-profile.generated';
import {
  clientSearchWorkerFiltersDocument,
  type ClientSearchWorkerFiltersQuery,
  searchWorkersByNameDocument,
  type SearchWorkersByNameQuery,
  searchWorkersDocument,
  type SearchWorkersQuery,
} from './worker-search.generated';

const pageSize = 20;

const noFilters = () => ({
  gender: [] as string[],
  reviewChildrenCheckVerified: [] as string[],
  myType: [] as string[],
  services: [] as string[],
  careKnowledge: [] as string[],
  availableDays: [] as string[],
  properties: [] as string[],
  qualifications: [] as string[],
  languages: [] as string[],
  interests: [] as string[],
  culturalBackgrounds: [] as string[],
  religions: [] as string[],
});

/** Lists of values. The catalogue of filters may bring lists of its own. */
export type AdvancedWorkerFilters = ReturnType<typeof noFilters> & Record<string, string[]>;

export interface SearchedSuburb {
  /** For show. */
  txt?: string | null;
  /** What searches. */
  idx?: string | null;
}

/** What a client looks for, as every search and count sends it. */
export interface WorkerSearchFilters {
  suburb: SearchedSuburb;
  advanced: AdvancedWorkerFilters;
}

export interface WorkerSearchFilterChanges {
  suburb?: SearchedSuburb | null;
  advanced?: Record<string, string[]> | null;
}

export type ReviewedWorker = NonNullable<CarerNameQuery['workerProfile']>['user'];

/** A kind of support that workers of one category offer. */
export interface SupportService {
  /** What a search for the service carries. */
  id: string;
  sort_value: string;
  name: string;
  isImportant: boolean;
  information: { definition: string; additionalText?: string };
  dialog?: string[];
}

export type WorkerProfile = NonNullable<WorkerProfileQuery['workerProfile']>;
export type WorkerConnection = SearchWorkersQuery['clientSearchWorkers'];
export type NamedWorkerConnection = SearchWorkersByNameQuery['searchWorkersByName'];
/** A worker in a list of results; only a search by suburb knows the distance. */
export type FoundWorker = NamedWorkerConnection['nodes'][number] & { distanceAway?: number | null };
export type WorkerFilterCategory = ClientSearchWorkerFiltersQuery['clientSearchWorkerFilters'][number];
export type OwnWorkerProfile = NonNullable<WorkerProfilePropertiesWithScheduleQuery['workerProfile']>;
type OwnSections = NonNullable<WorkerProfileSectionVisibilityQuery['workerProfile']>;

/** The way to support workers: what a client looks for, who fits, and their profiles. */
@Service()
export class ProfileSearchService {
  private readonly api = inject(ApiService);
  private readonly navController = inject(NavController);
  private readonly filters = signal(freshFilters());

  constructor() {
    forgetAtSignOut(() => this.filters.set(freshFilters()));
  }

  get workerSearchAppliedFilters(): WorkerSearchFilters {
    return this.filters();
  }

  /** Lays what is given over what is there: one list replaces one list, and the others stay. */
  set workerSearchAppliedFilters({ suburb, advanced }: WorkerSearchFilterChanges) {
    this.filters.update(filters => ({
      suburb: suburb ? { ...filters.suburb, ...suburb } : filters.suburb,
      advanced: { ...filters.advanced, ...advanced },
    }));
  }

  async getCarerNameByIdOrPermalink(id: string): Promise<ReviewedWorker> {
    return found((await this.api.gqlQuery(carerNameDocument, { id })).workerProfile).user;
  }

  /** By the worker's id or permalink. The other two tell how the person came to the worker. */
  async getCarerProfile(id: string, mechanism?: string, searchToken?: string): Promise<WorkerProfile> {
    return found((await this.api.gqlQuery(workerProfileDocument, { id, mechanism, searchToken })).workerProfile);
  }

  async getServicesList(category: string): Promise<SupportService[]> {
    type Attributes = Omit<SupportService, 'id' | 'isImportant'> & { important: boolean };
    const params = { 'filter[category]': category };
    const { data } = await answered(
      this.api.get<{ data: { attributes: Attributes }[] }>('/api/v1/services', { auth: true, params }),
    );
    return data.map(({ attributes }) => ({
      ...attributes,
      id: attributes.sort_value,
      isImportant: attributes.important,
    }));
  }

  softBanErrorHandler(errors: unknown): void {
    if (hasGraphQlErrorCode(errors, GraphQlErrorCode.ACTOR_SUSPENDED)) void this.navController.navigateRoot('/');
  }

  /** Of the signed-in worker, as the next three are. */
  async getWorkerProfileProperties(withRateSchedule = false): Promise<OwnWorkerProfile> {
    const document = withRateSchedule ? workerProfilePropertiesWithScheduleDocument : workerProfilePropertiesDocument;
    return found((await this.api.gqlQuery(document, {})).workerProfile) as OwnWorkerProfile;
  }

  async getWorkerType(supportProviderId: string): Promise<string[] | null> {
    return found((await this.api.gqlQuery(workerTypeDocument, { supportProviderId })).workerProfile).myType;
  }

  async getWorkerProfileSectionVisibility(): Promise<OwnSections> {
    return found((await this.api.gqlQuery(workerProfileSectionVisibilityDocument, {})).workerProfile);
  }

  getApprovedCarerWithoutFirstTimesheet$(): Observable<boolean | null | undefined> {
    return this.api
      .gqlQuery$(approvedCarerWithoutTimesheetDocument, {})
      .pipe(map(({ user }) => user?.approvedCarerWithoutTimesheet));
  }

  async searchWorkers(after: string | null): Promise<WorkerConnection> {
    const variables = { filters: this.workerSearchAppliedFilters, first: pageSize, after };
    const answer = this.api.gqlQuery(searchWorkersDocument, variables);
    return (await this.leavingWhenSuspended(answer)).clientSearchWorkers;
  }

  async searchByName(name: string, after: string | null): Promise<NamedWorkerConnection> {
    const answer = this.api.gqlQuery(searchWorkersByNameDocument, { name, first: pageSize, after });
    return (await this.leavingWhenSuspended(answer)).searchWorkersByName;
  }

  async getSearchFilters(): Promise<WorkerFilterCategory[]> {
    return (await this.api.gqlQuery(clientSearchWorkerFiltersDocument, {})).clientSearchWorkerFilters;
  }

  async getWorkersMatchCount(): Promise<number> {
    const { clientSearchWorkers } = await this.api.gqlQuery(countWorkersDocument, {
      filters: this.workerSearchAppliedFilters,
    });
    return clientSearchWorkers.totalCount;
  }

  /** Where the signed-in person lives; empty when the address is not complete or can't be read. */
  getDefaultSuburb(): Observable<SearchedSuburb> {
    return this.api.gqlQuery$(defaultSuburbDocument, {}).pipe(
      map(({ user }): SearchedSuburb => {
        const { addressLine2, state, postcode, postcodeGeoId } = user ?? {};
        const stateName = getStateNameMap()[state ?? ''];
        if (!addressLine2 || !stateName || !postcode || !postcodeGeoId) return {};
        return { txt: `${addressLine2} ${stateName} ${postcode}`, idx: postcodeGeoId };
      }),
      catchError(() => of({})),
      defaultIfEmpty({}),
    );
  }

  /** Takes the place of the suburb that was chosen before, not of one that the person chooses meanwhile. */
  async setDefaultSuburb(): Promise<void> {
    const { suburb } = this.workerSearchAppliedFilters;
    const { txt, idx } = await firstValueFrom(this.getDefaultSuburb());
    if (this.workerSearchAppliedFilters.suburb === suburb) this.workerSearchAppliedFilters = { suburb: { txt, idx } };
  }

  private async leavingWhenSuspended<Answer>(answer: Promise<Answer>): Promise<Answer> {
    try {
      return await answer;
    } catch (errors) {
      this.softBanErrorHandler(errors);
      throw errors;
    }
  }
}

const freshFilters = (): WorkerSearchFilters => ({ suburb: { txt: '', idx: null }, advanced: noFilters() });

function found<Record>(record: Record | null): Record {
  if (!record) throw new Error('There is no such worker');
  return record;
}
