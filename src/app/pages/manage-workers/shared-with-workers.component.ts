import { Component, inject, viewChild } from '@angular/core';
import { ExpressionOfInterestInteractionService } from '@domains/applications/expression-of-interest-interaction.service';
import { ExpressionOfInterestService } from '@domains/applications/expression-of-interest.service';
import { JobApplicationAnalyticsTargets } from '@domains/applications/job-application-analytics-targets';
import { jobViewPath } from '@domains/jobs/job-view-path';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';
import { connectionPage } from '@core/lists/paged-list';
import { ScreenList } from '@core/lists/screen-list';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { SingleFlight } from '@core/util/single-flight';
import { VIEW_PROFILE_CLICK_TARGETS } from '@domains/workers/view-profile-click-targets';
import { ListPageComponent } from '@shared/list-page/list-page.component';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { WorkerProfileTileComponent } from './cards/worker-profile-tile.component';
import {
  jobTitleOf,
  type RequestedWorker,
  type WorkerRequest,
  WorkerRequestsQueryService,
} from './worker-requests-query.service';

/** The workers to whom a client has sent a job. */
@Component({
  selector: 'app-shared-with-workers',
  imports: [ButtonComponent, CleanSlateComponent, ListPageComponent, WorkerProfileTileComponent],
  template: `
    <app-list-page
      heading="Workers you've shared with"
      intro="Share with more workers if you don't get a response within a few days."
      backTo="/tabs/manage-workers"
      [rows]="responses"
    >
      @for (share of responses.list(); track share.uuid) {
        @let worker = workerOf(share);
        <app-worker-profile-tile
          [message]="share.message"
          [firstName]="worker.user?.firstName"
          [displayName]="worker.user?.displayName"
          [avatar]="worker.user?.avatar?.medium || worker.user?.avatar?.big"
          [ratings]="worker.ratings"
          [about]="worker.about"
          [distanceAway]="worker.distanceAway"
          [combinedFeedback]="worker.combinedFeedback"
          [offeredServicesList]="worker.offeredServices"
          [title]="jobTitleOf(share)"
          (dismiss)="dismiss(share.uuid)"
          (viewDetails)="viewJobDetails(share.job)"
          (navigateToInbox)="handleConversation(share)"
          (onViewProfileClicked)="viewProfile(share.responder?.id)"
        />
      }
      @if (responses.isEmpty()) {
        <zelvo-clean-slate
          notFoundImage="large-screen-list-person"
          cHeading="No workers to keep track of"
          cBody="Post a job for local workers to apply, or search for workers and share a job."
          cActionText="Post a job"
          [alignTop]="true"
          (cAction)="postAJob()"
        >
          <zelvo-button category="outline" expand="block" (onClick)="searchForWorkers()"
            >Search for workers</zelvo-button
          >
        </zelvo-clean-slate>
      }
    </app-list-page>
  `,
  host: { class: 'page' },
})
export class SharedWithWorkersComponent {
  private readonly workerRequestsQueryService = inject(WorkerRequestsQueryService);
  private readonly expressionOfInterestService = inject(ExpressionOfInterestService);
  private readonly interaction = inject(ExpressionOfInterestInteractionService);
  private readonly overlays = inject(OverlaysService);
  private readonly navController = inject(NavController);
  private readonly analytics = inject(AnalyticsService);
  private readonly opening = new SingleFlight();
  private readonly page = viewChild.required(ListPageComponent);

  protected readonly responses = new ScreenList<WorkerRequest>(
    async after => connectionPage(await this.workerRequestsQueryService.getWorkerRequests(false, 20, after ?? '')),
    { idOf: ({ uuid }) => uuid },
  );

  protected readonly jobTitleOf = jobTitleOf;

  constructor() {
    this.analytics.page('Jobs Ive shared for clients on mobile', {}, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
    void this.responses.open();
  }

  ionViewDidEnter(): void {
    void this.page().enter();
  }

  protected workerOf({ responder }: WorkerRequest): RequestedWorker {
    return responder?.profile ?? {};
  }

  protected handleConversation({ requester, responder }: WorkerRequest): Promise<void> {
    return this.opening.run(async () => {
      const path = await this.expressionOfInterestService.findConversationChannel(requester?.uid, responder?.uid);
      await this.navController.navigateForward(path, { queryParams: { focusInput: true } });
    });
  }

  protected viewProfile(userId?: string): void {
    const object_target = VIEW_PROFILE_CLICK_TARGETS.viewProfileTappedFromWorkersYouHaveSharedWithOnMobile;
    this.analytics.clicked({ object_type: 'Button', object_target });
    void this.navController.navigateForward(['/search/view', userId]);
  }

  protected viewJobDetails(job: WorkerRequest['job']): void {
    if (job) void this.navController.navigateForward(jobViewPath(job));
  }

  protected async dismiss(uuid: string): Promise<void> {
    if (!(await this.interaction.removeRequestFromList(uuid, this.responses))) return;
    const object_target = JobApplicationAnalyticsTargets.privateJobSharedDismissedInJobsIveSharedOnMobile;
    this.analytics.clicked({ object_type: 'Button', object_target });
    await this.overlays.alert(notice('Worker removed', 'The worker has been removed from this list.'));
  }

  protected postAJob(): void {
    void this.navController.navigateForward('/tabs/jobs/consumer');
  }

  protected searchForWorkers(): void {
    void this.navController.navigateForward('/search/triage');
  }
}
