import { Component, inject, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { JobApplicationAnalyticsTargets } from '@domains/applications/job-application-analytics-targets';
import { JobsService } from '@domains/jobs/jobs.service';
import { connectionPage } from '@core/lists/paged-list';
import { ScreenList } from '@core/lists/screen-list';
import { ExpressionOfInterestExpiredNotificationCardComponent } from '@components/applications/expression-of-interest-expired-notification-card.component';
import { JobTileComponent } from '@components/jobs/job-tile.component';
import { ListPageComponent } from '@shared/list-page/list-page.component';
import { IonChip } from '@ionic/angular/ion-chip';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { DateTextPipe } from '@shared/date-text/date-text.pipe';
import { IonIcon } from '@shared/icons/icon.component';
import { ExpressionOfInterestClientRequestsQueryService } from './expression-of-interest-client-requests-query.service';
import { ExpressionOfInterestDeclineNotificationCardComponent } from './expression-of-interest-decline-notification-card.component';
import { JobRequestsPage } from './job-requests.page';

/** The jobs that a worker has applied for. */
@Component({
  selector: 'app-applied-jobs',
  imports: [
    CleanSlateComponent,
    DateTextPipe,
    ExpressionOfInterestDeclineNotificationCardComponent,
    ExpressionOfInterestExpiredNotificationCardComponent,
    IonChip,
    IonIcon,
    JobTileComponent,
    ListPageComponent,
  ],
  templateUrl: './applied-jobs.component.html',
  styles: `
    .sent {
      display: flex;
      flex-wrap: wrap;
      gap: 0.25rem 0.75rem;
      align-items: center;
      justify-content: space-between;
      margin-bottom: 0.5rem;
    }
    small {
      color: var(--zv-grey-400);
      white-space: nowrap;
    }
  `,
})
export class AppliedJobsComponent extends JobRequestsPage {
  private readonly queryService = inject(ExpressionOfInterestClientRequestsQueryService);
  private readonly page = viewChild.required(ListPageComponent);

  protected readonly dismissalTarget =
    JobApplicationAnalyticsTargets.publicJobApplicationDismissedInJobsIveAppliedForOnMobile;
  protected readonly requests = new ScreenList(
    async after => connectionPage(await this.queryService.fetch({ first: 20, after, isResponder: false })),
    { idOf: ({ uuid }) => uuid, words: 'An error occurred.  Try again later.' },
  );

  constructor() {
    super('Jobs Ive applied for workers on mobile');
    void this.requests.open();
    // Whoever applies for another job finds it here.
    inject(JobsService)
      .changes.all$.pipe(takeUntilDestroyed())
      .subscribe(() => void this.requests.catchUp());
  }

  /** Clients go on answering while the worker reads a job or talks. */
  ionViewDidEnter(): void {
    void this.page().enter();
  }

  protected goBack(): void {
    void this.navController.navigateRoot('/tabs/manage-clients', { animated: true, animationDirection: 'back' });
  }

  protected redirectToSearch(): void {
    void this.navController.navigateForward('/tabs/jobs');
  }
}
