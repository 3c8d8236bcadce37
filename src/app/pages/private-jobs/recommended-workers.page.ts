import { Component, inject, signal } from '@angular/core';
import { ActivatedRoute, Router } from '@angular/router';
import { JobSharedWithNamesComponent } from '@components/jobs/job-shared-with-names.component';
import { RecommendedWorkerComponent } from '@components/jobs/recommended-worker.component';
import { injectContact } from '@domains/workers/contact-worker';
import { injectJobMatches } from '@domains/jobs/job-matches';
import { type JobShare, JobsService, type RecommendedWorker } from '@domains/jobs/jobs.service';
import { ShownRecord } from '@core/lists/shown-record';
import { LoaderService } from '@core/overlays/loader.service';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { EventTrackingEnum } from '@core/services/analytics/event-tracking-enum';
import { IonChip } from '@ionic/angular/ion-chip';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { IonIcon } from '@shared/icons/icon.component';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';

const { SEGMENT_SERVICE } = AnalyticsServicesNameEnum;

/** Others who may suit a job that a client has shared with one worker. */
@Component({
  selector: 'app-recommended-workers',
  imports: [
    ButtonComponent,
    CleanSlateComponent,
    IonChip,
    IonContent,
    IonIcon,
    JobSharedWithNamesComponent,
    NotLoadedComponent,
    PageHeaderComponent,
    RecommendedWorkerComponent,
  ],
  template: `
    <app-page-header title="Recommended workers" backTo="tabs/jobs" [isLoading]="loaderService.isLoadingInProgress" />
    <ion-content>
      @if (workers()?.length) {
        <div class="column">
          <div class="shared">
            @if (!isPublic) {
              <ion-chip color="grey-100"><ion-icon name="zv-lock-line" aria-hidden="true" />Privately shared</ion-chip>
            }
            <app-job-shared-with-names [matches]="matches()" [mode]="isPublic ? 'publicJob' : 'privateJob'" />
          </div>
          <p>Based on your job post details, these workers may also be a good fit for you.</p>
          @for (worker of workers(); track worker.user.id) {
            <app-recommended-worker
              [worker]="worker"
              [isShared]="matchedPermalinks().has(worker.user.permalink)"
              (share)="shareJob(worker)"
              (view)="viewProfile(worker)"
            />
          }
          <zelvo-button category="purple-500" expand="block" (onClick)="search()">Search for more workers</zelvo-button>
        </div>
      } @else if (workers()) {
        <zelvo-clean-slate
          cHeading="There are no recommended workers at the moment"
          cBody="Search for more workers who could be a good fit and share your job with 5 to 10 workers."
          cActionText="Search for more workers"
          notFoundImage="large-screen-list-person"
          (cAction)="search()"
        />
      } @else if (record.hasFailed()) {
        <app-not-loaded class="ion-margin" [refresh]="getRecommendedWorkers" />
      }
    </ion-content>
  `,
  styleUrl: '../../components/jobs/job-view.scss',
  styles: `
    ion-content {
      --background: var(--zv-grey-50);
    }
    .shared {
      display: flex;
      flex-wrap: wrap;
      gap: 0.25rem 0.5rem;
      align-items: center;
    }
    .shared + p {
      margin-top: 0.75rem;
    }
    ion-chip {
      margin: 0;
    }
  `,
})
export class PrivateJobRecommendedWorkersPage {
  private readonly jobsService = inject(JobsService);
  private readonly analytics = inject(AnalyticsService);
  private readonly navController = inject(NavController);
  protected readonly loaderService = inject(LoaderService);
  private readonly openChat = injectContact('Error sending job, please retry later.');
  private readonly findMatches = injectJobMatches();

  /** A chat leads here for public jobs, too. */
  protected readonly isPublic = !!inject(Router).currentNavigation()?.extras.state?.['isPublic'];
  private readonly jobId = inject(ActivatedRoute).snapshot.params['jobId'] as string;
  protected readonly record = new ShownRecord(() => this.jobsService.getRecommendedWorkers(this.jobId));
  protected readonly workers = this.record.value;
  protected readonly matches = signal<JobShare[]>([]);
  /** Who was shared with once stays so. */
  protected readonly matchedPermalinks = signal<ReadonlySet<string | null>>(new Set());

  ionViewWillEnter(): void {
    if (!this.workers()) void this.getRecommendedWorkers();
    void this.getJobMatches();
  }

  protected async shareJob({ user }: RecommendedWorker): Promise<void> {
    await this.openChat(user.id, { shareJobId: this.jobId });
  }

  protected viewProfile({ user }: RecommendedWorker): void {
    void this.navController.navigateForward(`/search/view/${user.id}/share/${this.jobId}`);
  }

  protected search(): void {
    void this.navController.navigateForward('/search/triage');
  }

  protected readonly getRecommendedWorkers = async (): Promise<void> => {
    await this.record.load();
    const sp_ids = this.workers()?.map(({ user }) => Number(user.id));
    if (!sp_ids) return;
    this.analytics.track(EventTrackingEnum.SPS_SEARCHED, { job_id: this.jobId, sp_ids }, SEGMENT_SERVICE);
    this.analytics.page('recommended_workers', {}, SEGMENT_SERVICE);
  };

  private async getJobMatches(): Promise<void> {
    const matches = await this.findMatches(this.jobId);
    if (!matches) return;
    this.matches.set(matches);
    this.matchedPermalinks.update(known => new Set([...known, ...matches.map(({ permalink }) => permalink)]));
  }
}
