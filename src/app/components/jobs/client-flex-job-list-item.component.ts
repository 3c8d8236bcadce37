import { Component, inject, input } from '@angular/core';
import type { ClientsJob } from '@domains/jobs/jobs.service';
import { lastMinuteJobPath } from '@domains/last-minute/last-minute-path';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { IonChip } from '@ionic/angular/ion-chip';
import { NavController } from '@ionic/angular/nav-controller';
import { IonIcon } from '@shared/icons/icon.component';
import { MomentDisplayComponent } from '@shared/moment-display/moment-display.component';
import { FlexJobDateTimeComponent } from './flex-job-date-time.component';
import { JobsAnalyticsTargets } from './job-analytics';
import { JobStatusColorPipe } from './job-status-color.pipe';

/** A client's own Last Minute job. */
@Component({
  selector: 'app-client-flex-job-list-item',
  imports: [FlexJobDateTimeComponent, IonChip, IonIcon, JobStatusColorPipe, MomentDisplayComponent],
  template: `
    @let status = job().status;
    <div class="card">
      <button type="button" class="target" [attr.aria-label]="job().title" (click)="view()"></button>
      <div class="chips">
        <ion-chip [color]="status?.clientStatus | jobStatusColor">{{ status?.clientStatusDescription }}</ion-chip>
        <ion-chip color="grey-100"><ion-icon name="zv-stopwatch-line" aria-hidden="true" />Last Minute job</ion-chip>
      </div>
      <h2>{{ job().title }}</h2>
      <p class="quiet">Created <moment-display [date]="job().timestamps?.createdAt" /></p>
      <app-flex-job-date-time [job]="job()" />
      <ion-icon class="arrow" name="zv-arrow-ios-forward" aria-hidden="true" />
    </div>
  `,
  styleUrl: './job-card.scss',
})
export class ClientFlexJobListItemComponent {
  private readonly navController = inject(NavController);
  private readonly analytics = inject(AnalyticsService);

  readonly job = input.required<ClientsJob>();

  protected view(): void {
    this.analytics.clicked({
      object_type: 'Link',
      object_target: JobsAnalyticsTargets.jobSummaryCardTappedFromJobsOnMobile,
    });
    void this.navController.navigateForward(lastMinuteJobPath(this.job(), 'consumer'));
  }
}
