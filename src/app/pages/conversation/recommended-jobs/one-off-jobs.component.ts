/*
 * Fetches recommended one-off jobs once, when the component starts, and shows each as a card with
 * its place, hours, applicants and an explanation of the match. The template reads the signals of
 * the shared list: a failure takes the place of the notice about an empty list, and that notice
 * waits for an answer, because the jobs are undefined until then. The button on a card records the
 * click, opens the job's page and then emits close, so that the dialog around it can end.
 */
import { Component, inject, type OnInit, output } from '@angular/core';
import { JobMatchExplanationComponent } from '@components/jobs/job-match-explanation.component';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { IonChip } from '@ionic/angular/ion-chip';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { NavController } from '@ionic/angular/nav-controller';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { MomentDisplayComponent } from '@shared/moment-display/moment-display.component';
import { injectRecommendedJobs, viewDetailsClick } from './inject-recommended-jobs';

/** Jobs of a single session for a worker whose own was cancelled. */
@Component({
  selector: 'app-one-off-jobs',
  imports: [
    BannerComponent,
    ButtonComponent,
    HeadingComponent,
    IonChip,
    IonIcon,
    IonSpinner,
    JobMatchExplanationComponent,
    MomentDisplayComponent,
  ],
  template: `
    <zelvo-heading heading="h3" color="purple-500">One-off Jobs</zelvo-heading>
    <p>Single support session with a service agreement required.</p>
    @if (list.hasError()) {
      <p class="failure">
        <ion-icon name="zv-alert-triangle-line" aria-hidden="true" />Failed to load One-off jobs. Please try again
        later.
      </p>
    } @else if (list.jobs()?.length === 0) {
      <zelvo-banner category="headed-callout" color="lilac-50" heading="No One-off jobs recommended">
        <p class="content">
          Currently, there are no recommended One-off jobs. Try again later or tap the link below to view all jobs.
        </p>
      </zelvo-banner>
    }
    @if (list.loading()) {
      <p class="waiting"><ion-spinner aria-hidden="true" />Loading...</p>
    }
    @for (job of list.jobs(); track job.id) {
      <article>
        <div class="first-line">
          <ion-chip color="lilac-100">One off job</ion-chip>
          <small>Posted <moment-display [date]="job.timestamps?.createdAt" /></small>
        </div>
        <zelvo-heading heading="h4">{{ job.title }}</zelvo-heading>
        <p class="fact"><ion-icon name="zv-pin-line" aria-hidden="true" />{{ job.location?.address }}</p>
        <p class="fact">
          <ion-icon name="zv-clock-line" aria-hidden="true" />{{ job.estimatedHoursPerWeek }} hours total
        </p>
        @let applicants = job.requestersCount ?? 0;
        <p class="fact">
          <ion-icon name="zv-people-line" aria-hidden="true" />
          <span
            >{{ applicants }} <strong>applicant{{ applicants > 1 ? 's' : '' }}</strong></span
          >
        </p>
        <app-job-match-explanation [jobDetail]="job" />
        <zelvo-button category="outline" expand="block" (onClick)="viewDetails(job.id)">View details</zelvo-button>
      </article>
    }
  `,
  styleUrl: './recommended-jobs.scss',
})
export class OneOffJobsComponent implements OnInit {
  private readonly analytics = inject(AnalyticsService);
  private readonly navController = inject(NavController);

  /**
   * Emitted when a job's page has been opened. RecommendedJobsModalComponent listens and closes
   * itself.
   */
  readonly close = output<void>();
  /**
   * Has to be made in a field initialiser, since injectRecommendedJobs calls inject. The argument
   * is the task by which the back end is asked for jobs.
   */
  protected readonly list = injectRecommendedJobs('one_off');

  ngOnInit(): void {
    // Loads without a condition, unlike the Last Minute jobs, which wait for their switch. The
    // promise can be dropped because load tells a failed request itself, and the template learns
    // of it through hasError.
    void this.list.load();
  }

  protected async viewDetails(id: string): Promise<void> {
    // The Last Minute jobs send exactly the same event, so the two lists can't be told apart by
    // it.
    this.analytics.track('Clicked', viewDetailsClick, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
    // The parts are joined to one path: the id 'abc' leads to /jobs/view/abc/carer.
    await this.navController.navigateForward(['/jobs/view', id, 'carer']);
    // Only reached when the navigation has not thrown. Otherwise the dialog stays, with the list
    // still in it.
    this.close.emit();
  }
}
