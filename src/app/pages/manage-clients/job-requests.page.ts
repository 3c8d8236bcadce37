import { Directive, inject } from '@angular/core';
import {
  ExpressionOfInterestInteractionService,
  type RequestList,
} from '@domains/applications/expression-of-interest-interaction.service';
import { titleOf, type TitledPostedJob } from '@domains/jobs/job-title';
import { jobViewPath, type ViewableJob } from '@domains/jobs/job-view-path';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { NavController } from '@ionic/angular/nav-controller';

/** What a worker does with the jobs of a list. */
@Directive()
export abstract class JobRequestsPage {
  protected readonly interaction = inject(ExpressionOfInterestInteractionService);
  protected readonly navController = inject(NavController);
  private readonly analytics = inject(AnalyticsService);

  protected abstract readonly requests: RequestList;
  protected abstract readonly dismissalTarget: string;

  protected constructor(pageEvent: string) {
    this.analytics.page(pageEvent, {}, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
  }

  /** Private jobs may have no title of their own. */
  protected titleOf(job: TitledPostedJob | null): string {
    return job ? titleOf(job, true) : '';
  }

  protected viewJobDetails(job: ViewableJob | null): void {
    if (job) void this.navController.navigateForward(jobViewPath(job));
  }

  protected async removeRequestFromList(uuid: string, showAlert = false): Promise<void> {
    await this.interaction.removeRequestFromList(uuid, this.requests, showAlert);
    this.analytics.clicked({ object_type: 'Button', object_target: this.dismissalTarget });
  }
}
