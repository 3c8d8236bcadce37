import { Component, computed, inject, type OnInit, output, signal } from '@angular/core';
import { lastMinuteJobPath } from '@domains/last-minute/last-minute-path';
import { FlexJobDateTimeComponent } from '@components/jobs/flex-job-date-time.component';
import { AccountService } from '@core/account/account.service';
import { describeFailure } from '@core/api';
import { JobsService, type WorkersPostedJobs } from '@domains/jobs/jobs.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { SingleFlight } from '@core/util/single-flight';
import { IonChip } from '@ionic/angular/ion-chip';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { NavController } from '@ionic/angular/nav-controller';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { DateTextPipe } from '@shared/date-text/date-text.pipe';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { injectRecommendedJobs, viewDetailsClick } from './inject-recommended-jobs';

type Job = WorkersPostedJobs['nodes'][number];

/** Last Minute jobs for a worker whose session was cancelled, and the switch that opens them to the worker. */
@Component({
  selector: 'app-last-minute-jobs',
  imports: [
    BannerComponent,
    ButtonComponent,
    DateTextPipe,
    FlexJobDateTimeComponent,
    HeadingComponent,
    IonChip,
    IonIcon,
    IonSpinner,
    IonToggle,
  ],
  templateUrl: './last-minute-jobs.component.html',
  styleUrl: './recommended-jobs.scss',
})
export class LastMinuteJobsComponent implements OnInit {
  private readonly accountService = inject(AccountService);
  private readonly jobsService = inject(JobsService);
  private readonly analytics = inject(AnalyticsService);
  private readonly overlays = inject(OverlaysService);
  private readonly navController = inject(NavController);
  private readonly switching = new SingleFlight();

  readonly close = output<void>();

  protected readonly list = injectRecommendedJobs('flex_recommendations');
  protected readonly isFlexJobsEnabledToggle = signal(false);
  protected readonly hasNone = computed(() => this.list.jobs()?.length === 0 && !this.list.hasError());

  async ngOnInit(): Promise<void> {
    try {
      const { flexEnabledAt } = await this.accountService.account();
      if (!flexEnabledAt) return;
      this.isFlexJobsEnabledToggle.set(true);
      await this.list.load();
    } catch (failure) {
      console.error('The availability for Last Minute jobs is not known', describeFailure(failure));
    }
  }

  /** The switch itself stays as it is until the back end has answered. */
  protected toggleAvailability(): Promise<void> {
    return this.switching.run(async () => {
      try {
        const isWanted = !this.isFlexJobsEnabledToggle();
        const answer = await this.jobsService.setUserAvailability(isWanted);
        if (!answer) return;
        this.isFlexJobsEnabledToggle.set(isWanted && answer.response === true);
        // The next who opens this reads the record.
        void this.accountService.account(true).catch(() => {});
        if (this.isFlexJobsEnabledToggle()) await this.list.load();
      } catch (failure) {
        await this.overlays.tellFailure(failure);
      }
    });
  }

  protected async updateProfile(): Promise<void> {
    await this.navController.navigateForward(['/search/view', this.accountService.user?.id]);
    this.close.emit();
  }

  protected async viewDetails(job: Job): Promise<void> {
    this.analytics.track('Clicked', viewDetailsClick, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
    await this.navController.navigateForward(lastMinuteJobPath(job, 'carer'));
    this.close.emit();
  }
}
