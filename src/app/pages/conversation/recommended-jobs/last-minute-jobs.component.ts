/*
 * Ties a worker's availability for last-minute work to a list of recommended flex jobs. The state
 * of the switch comes from the availability service, and a wish to change it goes back to the same
 * service. An effect watches that state and loads the jobs when it turns on. Opening a job or the
 * profile navigates first and then emits close, which the modal around it answers by closing.
 */
import { Component, computed, effect, inject, output, untracked } from '@angular/core';
import { lastMinuteJobPath } from '@domains/last-minute/last-minute-path';
import { FlexJobDateTimeComponent } from '@components/jobs/flex-job-date-time.component';
import { AccountService } from '@core/account/account.service';
import { LastMinuteAvailabilityService } from '@domains/availability/last-minute-availability.service';
import type { WorkersPostedJobs } from '@domains/jobs/jobs.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { IonChip } from '@ionic/angular/ion-chip';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { NavController } from '@ionic/angular/nav-controller';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { DateTextPipe } from '@shared/date-text/date-text.pipe';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { settledSwitch } from '@shared/switch/settled-switch';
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
export class LastMinuteJobsComponent {
  private readonly accountService = inject(AccountService);
  protected readonly availability = inject(LastMinuteAvailabilityService);
  private readonly analytics = inject(AnalyticsService);
  private readonly overlays = inject(OverlaysService);
  private readonly navController = inject(NavController);

  readonly close = output<void>();

  /**
   * Its signals are separate from those of the one-off jobs, so one list can fail while the other
   * is shown.
   */
  protected readonly list = injectRecommendedJobs('flex_recommendations');
  protected readonly isFlexJobsEnabledToggle = computed(() => !!this.availability.isAvailable());
  /**
   * Before the first answer jobs() is undefined, and undefined is not 0, so nothing is called
   * empty too early. An empty array gives true, unless a load has failed.
   */
  protected readonly hasNone = computed(() => this.list.jobs()?.length === 0 && !this.list.hasError());

  /**
   * A failed change is told to the worker here. The switch shows what the service holds, not what
   * was wished for.
   */
  protected readonly onSwitch = settledSwitch(this.isFlexJobsEnabledToggle, isWanted =>
    this.availability.change(isWanted).catch(failure => this.overlays.tellFailure(failure)),
  );

  constructor() {
    void this.accountService.accountDataReady();
    effect(() => {
      // The switch is the only dependency. Without untracked, signals read while load starts would
      // become dependencies too and could set off further loads. Turning the switch off keeps the
      // jobs that were loaded, and turning it on again fetches anew.
      if (this.isFlexJobsEnabledToggle()) untracked(() => void this.list.load());
    });
  }

  protected async updateProfile(): Promise<void> {
    await this.navController.navigateForward(['/search/view', this.accountService.user?.id]);
    // Comes after the awaited navigation, so a rejected navigation leaves the modal open.
    this.close.emit();
  }

  protected async viewDetails(job: Job): Promise<void> {
    // Recorded before navigating, so the click counts whatever becomes of the navigation.
    this.analytics.track('Clicked', viewDetailsClick, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
    await this.navController.navigateForward(lastMinuteJobPath(job, 'carer'));
    this.close.emit();
  }
}
