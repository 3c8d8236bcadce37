/*
 * Lists the jobs that a worker has saved, 20 to a request, and lets them open or unsave one. The
 * list follows the changes that `SavedJobsService` announces: an unsaved job is taken out, a newly
 * saved one brings a refresh. `unsaveJob` therefore doesn't touch the list itself.
 */
import { Component, inject, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type SavedJob, SavedJobsService } from '@domains/saved-jobs/saved-jobs.service';
import { BasePage } from '@core/overlays/base-page';
import { UtilityService } from '@core/overlays/utility.service';
import { connectionPage } from '@core/lists/paged-list';
import { ScreenList } from '@core/lists/screen-list';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { WorkerFlexJobListItemComponent } from '@components/jobs/worker-flex-job-list-item.component';
import { WorkerRegularJobListItemComponent } from '@components/jobs/worker-regular-job-list-item.component';
import { ListPageComponent } from '@shared/list-page/list-page.component';
import { IonChip } from '@ionic/angular/ion-chip';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';

/** The jobs that a worker keeps for later. */
@Component({
  selector: 'app-saved-jobs',
  imports: [
    ButtonComponent,
    CleanSlateComponent,
    IonChip,
    ListPageComponent,
    WorkerFlexJobListItemComponent,
    WorkerRegularJobListItemComponent,
  ],
  templateUrl: './saved-jobs.page.html',
})
export class SavedJobsPage extends BasePage {
  private readonly savedJobsService = inject(SavedJobsService);
  private readonly utilityService = inject(UtilityService);
  private readonly navController = inject(NavController);
  private readonly analytics = inject(AnalyticsService);
  private readonly page = viewChild.required(ListPageComponent);
  /**
   * Set when a job is saved and used up by the next entry, so one saving causes one scroll.
   */
  private scrollOnReenter = false;

  /**
   * Rows are told apart by `uuid`, so `remove` wants that and not the `id`.
   */
  protected readonly savedJobs = new ScreenList<SavedJob>(after => this.getSavedJobs(after), {
    idOf: ({ uuid }) => uuid,
  });

  constructor() {
    super();
    // The page view is reported only once the first refresh has fulfilled.
    void this.savedJobs
      .refresh()
      .then(() => this.analytics.page('saved_jobs', {}, AnalyticsServicesNameEnum.SEGMENT_SERVICE));
    this.savedJobsService.changes.all$.pipe(takeUntilDestroyed()).subscribe(({ jobId, isSaved }) => {
      // The change names the job by `id`, so its `uuid` is looked up among the loaded rows; a job
      // that isn't there yields undefined.
      if (!isSaved) return this.savedJobs.remove(this.savedJobs.list().find(({ id }) => id === jobId)?.uuid);
      void this.savedJobs.refresh();
      this.scrollOnReenter = true;
    });
  }

  ionViewWillEnter(): void {
    // The page is a required view child and can't be read before the view exists, so it is asked
    // for only when there is a reason to scroll.
    if (this.scrollOnReenter) this.page().scrollToTop();
    this.scrollOnReenter = false;
  }

  protected async unsaveJob({ id, uuid }: SavedJob): Promise<void> {
    const message = 'This job will be removed from your saved jobs.';
    if (!(await this.overlays.ask({ header: 'Unsave?', message, no: 'CANCEL', yes: 'UNSAVE' }))) return;
    try {
      // The event is tracked whatever the answer is, but the toast appears only for a truthy one.
      // A rejection skips both.
      const isUnsaved = await this.savedJobsService.unsaveJob(id);
      const properties = { path_name: 'saved_jobs', posted_job_uuid: uuid };
      this.analytics.track('public_job_unsaved', properties, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
      if (isUnsaved) await this.utilityService.successToast('Removed from saved jobs', true);
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  }

  protected viewJobDetails({ id }: SavedJob): void {
    void this.navController.navigateForward(['/jobs/view', id], { queryParams: { from: 'savedjobs' } });
  }

  protected redirectToSearch(): void {
    void this.navController.navigateForward('/tabs/jobs');
  }

  private async getSavedJobs(after: string | null) {
    // The first page has no cursor, and the service gets an empty string for it. No answer at all
    // counts as an empty last page.
    const saved = await this.savedJobsService.getPaginatedSavedJobs(20, after ?? '');
    if (!saved) return { rows: [], next: null };
    const page = connectionPage(saved);
    // `flatMap` with an empty array drops the entries without a job: of A, null and B, A and B
    // remain. A page can thus show fewer than 20 rows while `next`, which comes from
    // `connectionPage`, still leads on.
    return { ...page, rows: page.rows.flatMap(({ shortlistResource }) => shortlistResource ?? []) };
  }
}
