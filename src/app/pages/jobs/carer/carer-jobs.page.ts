import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { describeFailure } from '@core/api';
import { AvailabilityService } from '@domains/availability/availability.service';
import { JobsService, type WorkersPostedJobs } from '@domains/jobs/jobs.service';
import { type SavedJob, SavedJobsService } from '@domains/saved-jobs/saved-jobs.service';
import { getJobSearchOrderOptions } from '@core/options/option-lists';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';
import { countedPage, PagedList } from '@core/lists/paged-list';
import { partByPart } from '@core/lists/part-by-part';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { EventTrackingEnum } from '@core/services/analytics/event-tracking-enum';
import { SingleFlight } from '@core/util/single-flight';
import { JobsAnalyticsTargets } from '@components/jobs/job-analytics';
import { WorkerFlexJobListItemComponent } from '@components/jobs/worker-flex-job-list-item.component';
import { WorkerRegularJobListItemComponent } from '@components/jobs/worker-regular-job-list-item.component';
import type { RefresherCustomEvent } from '@ionic/angular';
import { IonContent } from '@ionic/angular/ion-content';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import type { Suburb } from '@shared/auto-complete/auto-complete.service';
import { SuburbSelectorModalInputComponent } from '@shared/auto-complete/suburb-selector-modal-input.component';
import { ButtonComponent } from '@shared/button/button.component';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { InfiniteScrollMigratedComponent } from '@shared/infinite-scroll/infinite-scroll-migrated.component';
import type { ServiceDefinition } from '@shared/worker-services/service-definitions';
import { debounceTime, merge } from 'rxjs';
import { injectPlaceInList } from '../place-in-list';
import { AvailabilityTileComponent } from './availability-tile.component';
import { JobFilterAlertButtonComponent } from './job-filter-alert-button.component';
import { defaultFilters, isEveryFilterClear, type JobSearchCriteria, type ListMode } from './job-filter-set';
import { SavedJobsTabComponent } from './saved-jobs-tab.component';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';

type Job = WorkersPostedJobs['nodes'][number];

/** What a navigation to this page can ask for. */
interface PassedState {
  id?: ListMode;
  search_jobs?: Partial<JobSearchCriteria>;
}

const pageSize = 20;

/** The jobs that a worker can take: short notice, relevant or searched, and saved. */
@Component({
  selector: 'app-carer-jobs',
  imports: [
    PageHeaderComponent,
    AvailabilityTileComponent,
    ButtonComponent,
    CleanSlateComponent,
    HeadingComponent,
    InfiniteScrollMigratedComponent,
    IonContent,
    IonLabel,
    IonProgressBar,
    IonRefresher,
    IonRefresherContent,
    IonSegment,
    IonSegmentButton,
    IonToolbar,
    JobFilterAlertButtonComponent,
    SavedJobsTabComponent,
    SuburbSelectorModalInputComponent,
    WorkerFlexJobListItemComponent,
    WorkerRegularJobListItemComponent,
  ],
  templateUrl: './carer-jobs.page.html',
  styleUrl: './carer-jobs.page.scss',
})
export class CarerJobsPage {
  private readonly router = inject(Router);
  private readonly navController = inject(NavController);
  private readonly jobsService = inject(JobsService);
  private readonly savedJobsService = inject(SavedJobsService);
  private readonly availabilityService = inject(AvailabilityService);
  private readonly overlays = inject(OverlaysService);
  private readonly analytics = inject(AnalyticsService);
  private readonly place = injectPlaceInList();
  private readonly asking = new SingleFlight();
  private readonly content = viewChild.required(IonContent);

  protected readonly flexFilter: { id: ListMode; label: string }[] = [
    { id: 'flex', label: 'Last Minute' },
    { id: 'current', label: 'Search' },
    { id: 'saved', label: 'Saved' },
  ];
  protected readonly currentFilters = signal(defaultFilters());
  protected readonly mode = computed(() => this.currentFilters().filter);
  protected readonly selectedTab = computed(() => (this.mode() === 'search' ? 'current' : this.mode()));
  protected readonly isEveryFilterClear = computed(() => isEveryFilterClear(this.currentFilters(), true));
  protected readonly hasOnlyPlace = computed(() => isEveryFilterClear(this.currentFilters(), false));
  protected readonly order = computed(() => {
    const { order } = this.currentFilters().search_jobs;
    return getJobSearchOrderOptions().find(({ id }) => id === order)?.name;
  });
  protected readonly jobAlertsAvailabilityStatus = signal(true);
  /** The jobs whose saved state is being changed. */
  private readonly saving = new Set<string>();
  private servicesList: ServiceDefinition[] = [];
  /** The segment that a navigation asked for last. */
  private navigationPassedFlexFilterId: ListMode | null = null;

  private readonly jobs = {
    flex: this.listOf('flex'),
    current: this.listOf('recommended'),
    search: this.listOf('search'),
  };
  protected readonly savedJobs = new PagedList<SavedJob>((cursor, number) => this.getSavedJobs(cursor, number));
  protected readonly found = computed(() => {
    const mode = this.mode();
    return mode === 'saved' ? undefined : this.jobs[mode];
  });
  protected readonly list = computed(() => this.found() ?? this.savedJobs);
  protected readonly drawnJobs = partByPart(computed(() => this.found()?.list() ?? []));

  constructor() {
    this.savedJobsService.changes.all$
      .pipe(takeUntilDestroyed())
      .subscribe(({ jobId, isSaved }) => this.markSaved(jobId, isSaved));
    merge(this.jobsService.changes.all$, this.savedJobsService.changes.all$)
      .pipe(debounceTime(0), takeUntilDestroyed())
      .subscribe(() => void this.list().catchUp());
  }

  ionViewWillEnter(): void {
    const isAsked = this.readNavigationState();
    if (isAsked || !this.place.isKept()) void this.setFilter(this.navigationPassedFlexFilterId ?? 'current');
    else void this.list().catchUp();
    void this.telling(this.getJobAlertsAvailability());
    void this.getServicesList();
  }

  ionViewWillLeave(): void {
    this.place.leave();
  }

  /** Opens a segment; that of the search opens on the last one. */
  protected async setFilter(id: ListMode): Promise<void> {
    const isSearch = id === 'current' || id === 'search';
    const filter = isSearch ? (this.isEveryFilterClear() ? 'current' : 'search') : id;
    this.currentFilters.update(filters => ({ ...filters, filter }));
    void this.content().scrollToTop();
    await this.refresh();
  }

  protected refresh(pull?: RefresherCustomEvent): Promise<void> {
    return this.telling(this.list().refresh(pull));
  }

  protected getNextPage(): void {
    void this.telling(this.list().loadNextPage());
  }

  protected chooseSuburb({ address, post_code_geo_id }: Suburb): void {
    this.updateSearch({ suburb: address, post_code_geo_id });
  }

  /** Back to the relevant jobs. */
  protected clearFilters(): void {
    this.updateSearch(defaultFilters().search_jobs);
  }

  protected changeOrderFilter(): Promise<void> {
    return this.asking.run(async () => {
      const chosen = this.currentFilters().search_jobs.order;
      const alert = await this.overlays.alert<{ values?: string }>({
        header: 'Order By',
        inputs: getJobSearchOrderOptions().map(({ id, name }) => ({
          type: 'radio',
          label: name,
          value: id,
          checked: id === chosen,
        })),
        buttons: [
          { text: 'Cancel', role: 'cancel' },
          { text: 'Ok', role: 'confirm' },
        ],
      });
      const { data, role } = await alert.closed;
      if (role === 'confirm' && data?.values) this.updateSearch({ order: data.values });
    });
  }

  protected manageAvailability(): void {
    void this.navController.navigateForward('/availability');
  }

  protected showSearchFilters(): Promise<void> {
    return this.asking.run(async () => {
      const { JobsSearchPage } = await import('./jobs-search.page');
      const modal = await this.overlays.modal({
        component: JobsSearchPage,
        cssClass: 'fullpage-modal',
        componentProps: {
          currentFilters: this.currentFilters(),
          defaultFilters: defaultFilters(),
          servicesList: this.servicesList,
        },
      });
      const { data } = await modal.closed;
      if (data) this.updateSearch(data);
    });
  }

  protected view(id: string): void {
    void this.navController.navigateForward(`/jobs/view/${id}`);
  }

  protected saveOrUnsaveJob(job: Job): Promise<void> {
    return this.changing(job, async () => {
      if (job.workerFields?.isSaved) return this.unsaveJob(job);
      if (!(await this.savedJobsService.saveJob(job.id))) return;
      this.trackClick(JobsAnalyticsTargets.jobSaved);
      await this.overlays.alert(notice('Added to saved jobs'));
    });
  }

  protected unsavePrompt(job: SavedJob): Promise<void> {
    return this.asking.run(async () => {
      const isSure = await this.overlays.ask({
        header: '',
        message: 'This job will be removed from your saved jobs.',
        no: 'CANCEL',
        yes: 'UNSAVE',
        backdropDismiss: false,
      });
      if (isSure) await this.changing(job, () => this.unsaveJob(job));
    });
  }

  /** A new alert is of use only to who hears of new jobs. */
  protected updateJobAlertsAvailabilityStatus(): Promise<void> {
    return this.telling(
      this.availabilityService
        .updateWorkersAvailability({ availableForJobOpportunities: true })
        .then(() => this.jobAlertsAvailabilityStatus.set(true)),
    );
  }

  private async unsaveJob({ id }: Pick<Job, 'id'>): Promise<void> {
    if (!(await this.savedJobsService.unsaveJob(id))) return;
    this.trackClick(JobsAnalyticsTargets.jobUnsaved);
    await this.overlays.alert(notice('Removed from saved jobs'));
  }

  private markSaved(id: string, isSaved: boolean): void {
    if (!isSaved) this.savedJobs.remove(id);
    for (const list of Object.values(this.jobs)) {
      const workerFields = list.list().find(job => job.id === id)?.workerFields;
      if (workerFields) list.patch(id, { workerFields: { ...workerFields, isSaved } });
    }
  }

  /** One change of a job at a time. */
  private async changing({ id }: Pick<Job, 'id'>, work: () => Promise<void>): Promise<void> {
    if (this.saving.has(id)) return;
    this.saving.add(id);
    await this.telling(work());
    this.saving.delete(id);
  }

  /** Whoever has gone on to another list meanwhile finds the new search when they come back. */
  private updateSearch(changes: Partial<JobSearchCriteria>): void {
    this.layOver(changes);
    if (this.selectedTab() === 'current') void this.setFilter('current');
  }

  private layOver(changes: Partial<JobSearchCriteria>): void {
    this.currentFilters.update(filters => ({ ...filters, search_jobs: { ...filters.search_jobs, ...changes } }));
  }

  /** Whether the navigation that led here asks for something. */
  private readNavigationState(): boolean {
    const navigation = this.router.currentNavigation() ?? this.router.lastSuccessfulNavigation();
    const state = navigation?.extras.state as PassedState | undefined;
    // The phone's way back brings an old wish with it.
    if (navigation?.trigger !== 'imperative' || (!state?.id && !state?.search_jobs)) return false;
    this.navigationPassedFlexFilterId = state.id ?? null;
    if (state.search_jobs) this.layOver(state.search_jobs);
    return true;
  }

  private listOf(task: 'flex' | 'recommended' | 'search'): PagedList<Job> {
    const source = async (cursor: string | null, number: number) => {
      const searchFilter = task === 'search' ? this.searchFilter() : undefined;
      const request = { task, searchFilter, first: pageSize, after: cursor ?? '' };
      return countedPage(await this.jobsService.getWorkersPostedJobs(request), number, pageSize);
    };
    const onPage = (jobs: Job[]) => {
      const properties = { posted_job_uuids: jobs.map(({ uuid }) => uuid) };
      this.analytics.track(EventTrackingEnum.JOBS_SEARCHED, properties, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
    };
    return new PagedList(source, { onPage });
  }

  private searchFilter() {
    const search = this.currentFilters().search_jobs;
    return {
      availableDays: search.available_days,
      distance: search.distance,
      gender: search.gender || null,
      hours: search.hours || null,
      order: search.order,
      participantsAge: search.participants_age,
      postCodeGeoId: search.post_code_geo_id,
      services: search.services,
      suburb: search.suburb,
    };
  }

  private async getSavedJobs(cursor: string | null, number: number) {
    const saved = await this.savedJobsService.getPaginatedSavedJobs(pageSize, cursor ?? undefined);
    if (!saved) return { rows: [], next: null };
    const page = countedPage(saved, number, pageSize);
    return { ...page, rows: page.rows.flatMap(({ shortlistResource }) => shortlistResource ?? []) };
  }

  private async getJobAlertsAvailability(): Promise<void> {
    const isAvailable =
      await this.availabilityService.getWorkerAvailabilityToggleStatus('availableForJobOpportunities');
    this.jobAlertsAvailabilityStatus.set(!!isAvailable);
  }

  private async getServicesList(): Promise<void> {
    try {
      const services = await this.jobsService.getServicesList();
      this.servicesList = services.map(({ id, title, isImportant, details }) => ({
        id,
        name: title,
        isImportant: !!isImportant,
        information: { definition: details ?? '' },
      }));
    } catch (failure) {
      console.error('The kinds of support could not be read:', describeFailure(failure));
    }
  }

  private trackClick(object_target: string): void {
    this.analytics.clicked({ object_type: 'Button', object_target });
  }

  private async telling(work: Promise<void>): Promise<void> {
    await work.catch(failure => this.overlays.tellFailure(failure));
  }
}
