import { Component, inject, input, output } from '@angular/core';
import type { SavedJob } from '@domains/saved-jobs/saved-jobs.service';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { JobTileComponent } from '@components/jobs/job-tile.component';
import { IonChip } from '@ionic/angular/ion-chip';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';

/** The jobs that a worker saved. */
@Component({
  selector: 'app-saved-jobs-tab',
  imports: [ButtonComponent, CleanSlateComponent, IonChip, JobTileComponent],
  template: `
    <p>View the details and apply for jobs if you’re a good fit.</p>
    <!-- A tile keeps its first texts: a job that was read anew gets a new one. -->
    @for (job of savedJobs(); track job) {
      @if (job.id) {
        <app-job-tile
          showSavedButtons
          [jobId]="job.id"
          [jobTitle]="job.title"
          [estimatedHoursPerWeek]="job.estimatedHoursPerWeek"
          [supportSessionsPerWeek]="job.supportSessionsPerWeek"
          [jobFrequency]="job.frequency"
          [jobStartTime]="job.timestamps?.startTime"
          [jobLocation]="job.location?.address"
          [showRemoveFromListButton]="false"
          [showViewConversationButton]="false"
          (onViewJobDetailsClicked)="view($event)"
        >
          @if (job.status?.clientStatus !== 'open') {
            <ion-chip showHeaderSlot color="lilac-50">Job no longer available</ion-chip>
          }
          <zelvo-button
            actions
            category="outline"
            expand="block"
            [icon]="job.workerFields?.isSaved ? 'zv-bookmark-fill' : 'zv-bookmark-line'"
            (onClick)="unsaveJobClicked.emit(job)"
            >{{ job.workerFields?.isSaved ? 'Unsave' : 'Save' }}</zelvo-button
          >
        </app-job-tile>
      }
    } @empty {
      @if (hasLoadedAtLeastOnce()) {
        <zelvo-clean-slate
          cHeading="You haven’t saved any jobs yet"
          cBody="Save jobs you're interested in here and apply when you have more time."
          cActionText="Search for jobs"
          notFoundImage="jobs_empty"
          [alignTop]="true"
          (cAction)="switchTab.emit()"
        />
      }
    }
  `,
  styles: `
    p {
      margin: 1rem 0;
    }
  `,
})
export class SavedJobsTabComponent {
  private readonly navController = inject(NavController);

  readonly savedJobs = input<SavedJob[]>([]);
  readonly hasLoadedAtLeastOnce = input(false);
  readonly unsaveJobClicked = output<SavedJob>();
  readonly switchTab = output();

  constructor() {
    inject(AnalyticsService).page('Saved jobs on mobile', {}, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
  }

  protected view(id: string): void {
    void this.navController.navigateForward(`/jobs/view/${id}`, { queryParams: { from: 'savedjobs' } });
  }
}
