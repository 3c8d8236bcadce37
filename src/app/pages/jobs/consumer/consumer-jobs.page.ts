/*
 * Shows a client's drafts, running jobs and archived jobs as segments of one page.
 * `selectedFilterTab` decides which `PagedList` `list` yields: the drafts, or one of the two lists
 * in `jobs`. A new visit goes through `enter`, which loads the drafts first, because their
 * presence decides which segment opens. A return from a job, or a reported change, goes through
 * `catchUp` instead. Loads started by a visit, a segment, a pull or scrolling pass through
 * `telling`, which hands failures to the overlays.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router } from '@angular/router';
import type { PostedJobClientFilterOptions } from '@core/api/schema.generated';
import { type ClientPostedJobs, JobsService } from '@domains/jobs/jobs.service';
import { PostJobsDialogsService } from '@domains/post-jobs/post-jobs-dialogs.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { countedPage, PagedList } from '@core/lists/paged-list';
import { type ListedUserDraft, UserDraftService } from '@domains/post-jobs/user-draft.service';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { SingleFlight } from '@core/util/single-flight';
import { ClientFlexJobListItemComponent } from '@components/jobs/client-flex-job-list-item.component';
import { ClientRegularJobListItemComponent } from '@components/jobs/client-regular-job-list-item.component';
import { DraftJobListItemComponent } from '@components/jobs/draft-job-list-item.component';
import { JobsAnalyticsTargets } from '@components/jobs/job-analytics';
import { PrivateJobListItemComponent } from '@components/jobs/private-job-list-item.component';
import type { RefresherCustomEvent } from '@ionic/angular';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '@shared/button/button.component';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { InfiniteScrollMigratedComponent } from '@shared/infinite-scroll/infinite-scroll-migrated.component';
import { filter } from 'rxjs';
import { injectPlaceInList } from '../place-in-list';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';

type Segment = 'draft' | 'active' | 'archive';

const pageSize = 20;
/**
 * The page can be reached under both addresses. They are compared whole, after the query is cut
 * off: `/jobs/consumer?a=1` counts, `/jobs/consumer/job-posted/5` doesn't.
 */
const addresses = ['/tabs/jobs/consumer', '/jobs/consumer'];

const active = { id: 'active', label: 'Active' } as const;
const archive = { id: 'archive', label: 'Archive' } as const;
const draft = { id: 'draft', label: 'Draft' } as const;

/**
 * Drafts have no target, so `choose` reports no click for them.
 */
const clickTargets: Partial<Record<Segment, string>> = {
  active: JobsAnalyticsTargets.activeJobsTappedOnMobile,
  archive: JobsAnalyticsTargets.archiveJobsTappedOnMobile,
};

/** A client's own jobs: those that aren't posted yet, those that run, and the old ones. */
@Component({
  selector: 'app-consumer-jobs',
  imports: [
    PageHeaderComponent,
    ButtonComponent,
    CleanSlateComponent,
    ClientFlexJobListItemComponent,
    ClientRegularJobListItemComponent,
    DraftJobListItemComponent,
    InfiniteScrollMigratedComponent,
    IonButtons,
    IonContent,
    IonLabel,
    IonProgressBar,
    IonRefresher,
    IonRefresherContent,
    IonSegment,
    IonSegmentButton,
    IonToolbar,
    PrivateJobListItemComponent,
  ],
  templateUrl: './consumer-jobs.page.html',
  styleUrl: './consumer-jobs.page.scss',
})
export class ConsumerJobsPage {
  private readonly jobsService = inject(JobsService);
  private readonly userDraftService = inject(UserDraftService);
  private readonly postJobsDialogs = inject(PostJobsDialogsService);
  private readonly overlays = inject(OverlaysService);
  private readonly analytics = inject(AnalyticsService);
  /**
   * Remembers, from the address at the time of leaving, whether the client went on to a job.
   * `ionViewWillLeave` writes it and `ionViewWillEnter` reads it.
   */
  private readonly place = injectPlaceInList();
  private readonly opening = new SingleFlight();
  private readonly content = viewChild.required(IonContent);
  /**
   * True from `ionViewDidEnter` until `ionViewWillLeave`. Without it, the router subscription
   * would also start over a page that isn't in front.
   */
  private isShown = false;
  /** Drafts that arrive late don't take the client away from a segment that they have opened meanwhile. */
  private hasChosen = false;

  /**
   * `getDrafts` returns everything at once with `next: null`, so this list has a single page.
   */
  protected readonly drafts = new PagedList<ListedUserDraft>(() => this.getDrafts());
  /**
   * One list for each segment, made once, so switching to and fro doesn't mix their rows or
   * cursors. Nothing is fetched until a segment is loaded.
   */
  private readonly jobs = {
    active: this.listOf('current', 'flex_current', 'private_current'),
    archive: this.listOf('archived', 'flex_archived', 'private_archived'),
  };
  protected readonly selectedFilterTab = signal<Segment>('active');
  /**
   * The order matters: `enter` opens the first entry. With two drafts that is `draft`, with none
   * it is `active`.
   */
  protected readonly regularFilter = computed(() =>
    this.drafts.list().length ? [draft, active, archive] : [active, archive],
  );
  /** Nothing while the drafts are shown. */
  protected readonly posted = computed(() => {
    const segment = this.selectedFilterTab();
    return segment === 'draft' ? undefined : this.jobs[segment];
  });
  /**
   * Falls back to the drafts exactly when `posted` is undefined, so the segment on show and the
   * list that gets its next page can't differ.
   */
  protected readonly list = computed(() => this.posted() ?? this.drafts);

  constructor() {
    // Not held back by `isShown`: a job changed on another page also reaches the lists while this
    // page waits in the background. `takeUntilDestroyed` without an argument needs the injection
    // context of the constructor.
    this.jobsService.changes.all$.pipe(takeUntilDestroyed()).subscribe(() => void this.catchUp());
    // Navigating to this page while it is already in front fires no enter hook, so the router's
    // event has to start it anew. Arrivals from elsewhere are left to `ionViewWillEnter`, as
    // `isShown` is still false before `ionViewDidEnter`.
    inject(Router)
      .events.pipe(
        filter(event => event instanceof NavigationEnd && addresses.includes(event.urlAfterRedirects.split('?')[0]!)),
        filter(() => this.isShown),
        takeUntilDestroyed(),
      )
      .subscribe(() => void this.enter());
  }

  ionViewWillEnter(): void {
    // `catchUp` leaves the segment and the scroll position alone, whereas `enter` picks a segment
    // and scrolls to the top.
    void (this.place.isKept() ? this.catchUp() : this.enter());
  }

  ionViewDidEnter(): void {
    this.isShown = true;
  }

  ionViewWillLeave(): void {
    this.isShown = false;
    this.place.leave();
  }

  protected choose(segment: Segment): void {
    // The kit reports what the page sets, too.
    if (segment === this.selectedFilterTab()) return;
    // Must be set before `enter` resumes from loading the drafts, as it looks at this flag to
    // decide whether it may still pick a segment.
    this.hasChosen = true;
    void this.setFilter(segment);
    const object_target = clickTargets[segment];
    if (object_target) this.analytics.clicked({ object_type: 'Link', object_target });
  }

  protected async refresh(pull?: RefresherCustomEvent): Promise<void> {
    // The drafts come first because they can turn out empty, which moves the client to `active`;
    // only then is it settled which posted list to load. `telling` catches a failed load, so the
    // later steps still run and the refresher gets its `complete`.
    await this.telling(this.drafts.load());
    await this.leaveEmptyDrafts();
    await this.telling(this.posted()?.load());
    await pull?.target.complete();
  }

  protected getNextPage(): void {
    void this.telling(this.list().loadNextPage());
  }

  protected postJob(): Promise<void> {
    return this.opening.run(() => this.postJobsDialogs.chooseJobType());
  }

  private async enter(): Promise<void> {
    // Reset for each visit, or a choice made during an earlier one would keep the page from
    // opening at its first segment.
    this.hasChosen = false;
    await this.telling(this.drafts.load());
    if (!this.hasChosen) await this.setFilter(this.regularFilter()[0]!.id);
  }

  private async setFilter(segment: Segment): Promise<void> {
    // Comes before the load, since `posted` is computed from it. For `draft` there is no posted
    // list, so nothing is fetched here; the drafts were loaded by whoever led to this point.
    this.selectedFilterTab.set(segment);
    void this.content().scrollToTop();
    await this.telling(this.posted()?.load());
  }

  /** Keeps the client's place in the list. */
  private async catchUp(): Promise<void> {
    // The posted list takes part only if one is selected. The check for empty drafts has to wait
    // until both are done, as it reads the fresh rows.
    await Promise.all([this.drafts.catchUp(), this.posted()?.catchUp()]);
    await this.leaveEmptyDrafts();
  }

  /**
   * Once the last draft is gone, `regularFilter` no longer offers `draft`, and a selection left
   * there would point to a segment without a button.
   */
  private async leaveEmptyDrafts(): Promise<void> {
    if (this.selectedFilterTab() === 'draft' && !this.drafts.list().length) await this.setFilter('active');
  }

  private async getDrafts() {
    const drafts = await this.userDraftService.retrieveDrafts('postedJobPublic');
    // The arguments are swapped to get descending order. The dates are compared as text, and a
    // draft without one counts as an empty string and so ends up last. `toSorted` makes a new
    // array and leaves the one from the service as it was.
    const newestFirst = drafts.toSorted((one, other) => (other.updatedAt ?? '').localeCompare(one.updatedAt ?? ''));
    return { rows: newestFirst, next: null };
  }

  private listOf(...filters: PostedJobClientFilterOptions[]): PagedList<ClientPostedJobs['nodes'][number]> {
    // The first page has no cursor: null becomes undefined, so `after` has no value. `pageSize` is
    // used twice, for the request and for `countedPage`, and both have to agree.
    return new PagedList(async (cursor, number) => {
      const paging = { first: pageSize, after: cursor ?? undefined };
      return countedPage(await this.jobsService.getClientPostedJobs(filters, paging), number, pageSize);
    });
  }

  /**
   * Without work, as for the drafts segment, it does nothing. A failure is handed to the overlays
   * and not passed on, so callers continue after it as after a success and can't tell the two
   * apart.
   */
  private async telling(work?: Promise<void>): Promise<void> {
    await work?.catch(failure => this.overlays.tellFailure(failure));
  }
}
