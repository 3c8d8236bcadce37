import { Component, inject } from '@angular/core';
import { ActivatedRoute, Router } from '@angular/router';
import { ExpressionOfInterestService } from '@domains/applications/expression-of-interest.service';
import { JobApplicationAnalyticsTargets } from '@domains/applications/job-application-analytics-targets';
import { connectionPage } from '@core/lists/paged-list';
import { ScreenList } from '@core/lists/screen-list';
import { JobTileComponent } from '@components/jobs/job-tile.component';
import { ListPageComponent } from '@shared/list-page/list-page.component';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { JobRequestsPage } from './job-requests.page';

/** The jobs that clients have sent to a worker. */
@Component({
  selector: 'app-shared-jobs',
  imports: [CleanSlateComponent, JobTileComponent, ListPageComponent],
  template: `
    <app-list-page
      heading="Jobs shared with you"
      intro="View the details and let them know if you're interested."
      [rows]="requests"
      (back)="goBack()"
    >
      @for (request of requests.list(); track request.uuid) {
        @let job = request.job;
        <app-job-tile
          [jobId]="job?.id ?? ''"
          [jobTitle]="titleOf(job)"
          [estimatedHoursPerWeek]="job?.estimatedHoursPerWeek"
          [supportSessionsPerWeek]="job?.supportSessionsPerWeek"
          [jobFrequency]="job?.frequency"
          [jobStartTime]="job?.timestamps?.startTime"
          [jobLocation]="job?.location?.address"
          (onViewJobDetailsClicked)="viewJobDetails(job)"
          (onViewConversationClicked)="interaction.viewConversation($event)"
          (onDismissTileClicked)="removeRequestFromList(request.uuid, true)"
        />
      }
      @if (requests.isEmpty()) {
        <zelvo-clean-slate
          notFoundImage="jobs_empty"
          cHeading="No jobs to keep track of"
          cBody="Keep your profile up-to-date so potential clients can find you."
          cActionText="Manage availability"
          [alignTop]="true"
          (cAction)="redirectToManageAvailability()"
        />
      }
    </app-list-page>
  `,
})
export class SharedJobsComponent extends JobRequestsPage {
  private readonly expressionOfInterestService = inject(ExpressionOfInterestService);
  private readonly route = inject(ActivatedRoute);
  private readonly router = inject(Router);

  protected readonly dismissalTarget =
    JobApplicationAnalyticsTargets.privateJobShareDismissedOnJobsSharedWithMeOnMobile;
  protected readonly requests = new ScreenList(
    async after => connectionPage(await this.expressionOfInterestService.getClientRequests(true, 20, after ?? '')),
    { idOf: ({ uuid }) => uuid },
  );
  /** The screen whose link led here: "back" returns to it, however many jobs and chats were opened since. */
  private origin?: string;

  constructor() {
    super('Jobs Shared with me for workers on mobile');
    void this.requests.open();
  }

  ionViewDidEnter(): void {
    if (!this.route.snapshot.queryParamMap.has('from')) return;
    this.origin = this.router.lastSuccessfulNavigation()?.previousNavigation?.finalUrl?.toString();
    void this.router.navigate([], {
      relativeTo: this.route,
      queryParams: { from: null },
      queryParamsHandling: 'merge',
      replaceUrl: true,
    });
  }

  protected async goBack(): Promise<void> {
    const { origin } = this;
    this.origin = undefined;
    if (origin) await this.navController.navigateBack(origin);
    else await this.navController.navigateRoot('/tabs/manage-clients', { animated: true, animationDirection: 'back' });
  }

  protected redirectToManageAvailability(): void {
    void this.navController.navigateForward('/availability');
  }
}
