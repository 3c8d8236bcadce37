import { Component, computed, effect, inject, signal, untracked } from '@angular/core';
import { Router } from '@angular/router';
import { ExpressionOfInterestInteractionService } from '@domains/applications/expression-of-interest-interaction.service';
import { type ClientRequest, ExpressionOfInterestService } from '@domains/applications/expression-of-interest.service';
import { JobApplicationAnalyticsTargets } from '@domains/applications/job-application-analytics-targets';
import { jobViewPath } from '@domains/jobs/job-view-path';
import { OverlaysService } from '@core/overlays/overlays.service';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { Latest } from '@core/util/latest';
import { toTitleCase } from '@core/util/title-case';
import { ExpressionOfInterestExpiredNotificationCardComponent } from '@components/applications/expression-of-interest-expired-notification-card.component';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';
import { ExpressionOfInterestDeclineNotificationCardComponent } from './expression-of-interest-decline-notification-card.component';

/** The one application that a push message is about. */
@Component({
  selector: 'app-view-filtered-requests',
  imports: [
    CleanSlateComponent,
    ExpressionOfInterestDeclineNotificationCardComponent,
    ExpressionOfInterestExpiredNotificationCardComponent,
    IonContent,
    PageHeaderComponent,
  ],
  template: `
    <app-page-header title="View all jobs" [isLoading]="!requestLoaded()" [leave]="viewAllJobs" />
    <ion-content color="grey-50" class="ion-padding">
      @if (request(); as request) {
        @if (request.state === 'expired') {
          <app-expression-of-interest-expired-notification-card
            [title]="request.job?.title"
            (viewDetails)="viewJobDetails(request.job)"
            (removeFromList)="removeRequestFromList(request)"
          />
        } @else {
          <app-expression-of-interest-decline-notification-card
            [title]="request.job?.title"
            (viewDetails)="viewJobDetails(request.job)"
            (removeFromList)="removeRequestFromList(request)"
          />
        }
      } @else if (requestLoaded()) {
        <zelvo-clean-slate
          notFoundImage="jobs_empty"
          cHeading="Apply for more jobs"
          cBody="View all jobs you’ve applied for, or search and apply for more jobs."
          cActionText="Search for jobs"
          [alignTop]="true"
          (cAction)="searchForJobs()"
        />
      }
    </ion-content>
  `,
  styles: `
    app-expression-of-interest-decline-notification-card,
    app-expression-of-interest-expired-notification-card {
      display: block;
      max-width: 40rem;
      margin: 0.5rem auto;
    }
  `,
})
export class ViewFilteredRequestsComponent {
  private readonly router = inject(Router);
  private readonly navController = inject(NavController);
  private readonly overlays = inject(OverlaysService);
  private readonly analytics = inject(AnalyticsService);
  private readonly interaction = inject(ExpressionOfInterestInteractionService);
  private readonly expressionOfInterestService = inject(ExpressionOfInterestService);
  private readonly newest = new Latest();

  protected readonly request = signal<ClientRequest | undefined>(undefined);
  protected readonly requestLoaded = signal(false);

  constructor() {
    const uuid = computed(() => {
      const navigation = this.router.currentNavigation() ?? this.router.lastSuccessfulNavigation();
      return navigation?.extras.state?.['clientRequestUuid'] as string | undefined;
    });
    this.requestLoaded.set(!uuid());
    // The next message may find this page still open.
    effect(() => {
      const wanted = uuid();
      if (wanted) untracked(() => void this.load(wanted));
    });
  }

  protected readonly viewAllJobs = () => this.navController.navigateForward('/tabs/manage-clients/applied-jobs');

  protected viewJobDetails(job: ClientRequest['job']): void {
    if (job) void this.navController.navigateForward(jobViewPath(job));
  }

  protected searchForJobs(): void {
    void this.navController.navigateForward('/tabs/jobs');
  }

  protected async removeRequestFromList({ uuid }: ClientRequest): Promise<void> {
    const list = () => [this.request()].filter(request => request !== undefined);
    const remove = () => this.request.set(undefined);
    if (!(await this.interaction.removeRequestFromList(uuid, { list, remove }))) return;
    const object_target = JobApplicationAnalyticsTargets.publicJobApplicationDismissedInJobsIveAppliedForOnMobile;
    this.analytics.clicked({ object_type: 'Button', object_target });
  }

  private async load(uuid: string): Promise<void> {
    this.request.set(undefined);
    this.requestLoaded.set(false);
    try {
      const requests = await this.newest.ask(() => this.expressionOfInterestService.getFilteredClientRequests([uuid]));
      if (!requests) return;
      const [request] = requests.nodes;
      this.request.set(request);
      if (request) this.trackView(request);
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
    this.requestLoaded.set(true);
  }

  private trackView({ uuid, state }: ClientRequest): void {
    const page = `${toTitleCase(state ?? '')} job application viewed`;
    this.analytics.page(page, { uuid }, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
  }
}
