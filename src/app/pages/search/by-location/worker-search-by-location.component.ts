import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { getGraphQlError } from '@core/api';
import { JobSharing } from '@domains/jobs/job-sharing.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { PlatformBackButtonService } from '@core/overlays/platform-back-button.service';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { EventTrackingEnum } from '@core/services/analytics/event-tracking-enum';
import { isDeepEqual } from '@core/util/equality';
import { once } from '@core/util/once';
import { SingleFlight } from '@core/util/single-flight';
import {
  type FoundWorker,
  ProfileSearchService,
  type WorkerFilterCategory,
  type WorkerSearchFilters,
} from '@domains/workers/profile-search.service';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonChip } from '@ionic/angular/ion-chip';
import { IonContent } from '@ionic/angular/ion-content';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { NavController } from '@ionic/angular/nav-controller';
import { AutoCompleteModalComponent } from '@shared/auto-complete/auto-complete-modal.component';
import { SearchDataSource, type Suburb } from '@shared/auto-complete/auto-complete.service';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { InfiniteScrollMigratedComponent } from '@shared/infinite-scroll/infinite-scroll-migrated.component';
import { ShortlistButtonComponent } from '../shortlist-button.component';
import { WorkerCardsComponent } from '../worker-cards.component';
import { WorkerResults } from '../worker-results';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';

const start = '/search/triage';

/** The workers near a suburb who fit. */
@Component({
  selector: 'app-worker-search-by-location',
  imports: [
    PageHeaderComponent,
    CleanSlateComponent,
    HeadingComponent,
    InfiniteScrollMigratedComponent,
    IonButtons,
    IonChip,
    IonContent,
    IonIcon,
    IonRefresher,
    IonRefresherContent,
    ShortlistButtonComponent,
    WorkerCardsComponent,
  ],
  templateUrl: './worker-search-by-location.component.html',
  styleUrl: './worker-search-by-location.component.scss',
})
export class WorkerSearchByLocationComponent {
  private readonly overlays = inject(OverlaysService);
  private readonly navController = inject(NavController);
  private readonly analyticsService = inject(AnalyticsService);
  private readonly profileSearchService = inject(ProfileSearchService);
  private readonly platformBackButtonService = inject(PlatformBackButtonService);
  private readonly jobSharing = inject(JobSharing);
  private readonly opening = new SingleFlight();
  private readonly readFilters = once(() => this.profileSearchService.getSearchFilters());
  private readonly content = viewChild.required(IonContent);
  private searchFiltersList: WorkerFilterCategory[] = [];
  /** What the list was last searched for. */
  private question?: WorkerSearchFilters;

  protected readonly searchResult = new WorkerResults(after => this.searchByLocation(after));
  protected readonly filterCount = computed(() => countFilters(this.profileSearchService.workerSearchAppliedFilters));
  protected readonly suburb = computed(() => this.profileSearchService.workerSearchAppliedFilters.suburb.txt ?? '');
  /** For which the list was searched: another one may have been chosen since. */
  protected readonly searchedSuburb = signal('');

  constructor() {
    void this.open();
  }

  /** A new search may have been started while this page lay under others. */
  ionViewWillEnter(): void {
    const { workerSearchAppliedFilters } = this.profileSearchService;
    if (this.question && !isDeepEqual(this.question, workerSearchAppliedFilters)) void this.refresh();
  }

  ionViewDidEnter(): void {
    this.jobSharing.isFromShortlist = false;
    this.platformBackButtonService.addForcedRedirection(start);
  }

  ionViewWillLeave(): void {
    this.platformBackButtonService.removeForcedRedirection();
  }

  protected readonly goBack = () => this.navController.navigateBack(start);

  protected async refresh(gesture?: HTMLIonRefresherElement): Promise<void> {
    const suburb = this.suburb();
    this.question = this.profileSearchService.workerSearchAppliedFilters;
    if (await this.searchResult.search()) {
      this.searchedSuburb.set(suburb);
      void this.content().scrollToTop();
    }
    await gesture?.complete();
  }

  protected showSuburbModal(): Promise<void> {
    return this.opening.run(async () => {
      const modal = await this.overlays.modal<Suburb>({
        component: AutoCompleteModalComponent,
        cssClass: 'fullpage-modal',
        componentProps: { dataSource: SearchDataSource.SUBURB, displayField: 'address' },
      });
      const { data } = await modal.closed;
      if (data) this.suburbChanged(data);
    });
  }

  protected showSearchFilters(): Promise<void> {
    return this.opening.run(async () => {
      const { WorkerSearchFiltersComponent } = await import('../filters/worker-search-filters.component');
      if (!this.searchFiltersList.length) await this.overlays.busy('Loading...', () => this.getSearchFiltersList());
      const modal = await this.overlays.modal({
        component: WorkerSearchFiltersComponent,
        cssClass: 'fullpage-modal',
        componentProps: { searchFiltersList: this.searchFiltersList, totalMatches: this.searchResult.total() },
      });
      await modal.closed;
      void this.refresh();
    });
  }

  private async open(): Promise<void> {
    if (!this.suburb()) await this.profileSearchService.setDefaultSuburb();
    void this.getSearchFiltersList();
    await this.refresh();
  }

  /** Only opening the filters asks again after a failure. */
  private async getSearchFiltersList(): Promise<void> {
    try {
      this.searchFiltersList = await this.readFilters();
    } catch (failure) {
      await this.overlays.tellFailure(failure, { header: getGraphQlError(failure) });
    }
  }

  private suburbChanged({ address: txt, post_code_geo_id: idx }: Suburb): void {
    this.profileSearchService.workerSearchAppliedFilters = { suburb: { txt, idx } };
    void this.refresh();
  }

  private async searchByLocation(after: string | null) {
    const workers = await this.profileSearchService.searchWorkers(after);
    this.segmentTrackSPsSearchedEvent(workers.nodes);
    return workers;
  }

  private segmentTrackSPsSearchedEvent(workers: FoundWorker[]): void {
    const properties = { sp_ids: workers.map(({ user }) => Number(user.id)) };
    this.analyticsService.track(EventTrackingEnum.SPS_SEARCHED, properties, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
  }
}

/** "No" and "no preference" are answers, but they narrow nothing. */
function countFilters({ advanced }: WorkerSearchFilters): number {
  let count = Object.values(advanced).reduce((sum, { length }) => sum + length, 0);
  if (count && advanced.reviewChildrenCheckVerified[0] === 'false') count--;
  if (count && advanced.gender[0] === 'nopref') count--;
  return count;
}
