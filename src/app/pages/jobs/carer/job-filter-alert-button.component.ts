import { Component, inject, input, type OnChanges, output, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { describeFailure } from '@core/api';
import {
  type JobFilterAlert,
  JobFilterAlertsService,
  type JobFilterPreview,
} from '@domains/job-alerts/job-filter-alerts.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { Latest } from '@core/util/latest';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { defaultFilters } from './job-filter-set';

/** Lets a worker hear of new jobs that fit the search on the screen. */
@Component({
  selector: 'app-job-filter-alert-button',
  imports: [IonSpinner, IonToggle],
  template: `
    @if (!isEveryFilterClear() && jobAlertAvailable()) {
      @let isBusy = updateInProgress() || alerts.retrieving();
      <div class="row">
        <ion-toggle
          justify="start"
          labelPlacement="end"
          [checked]="available()"
          [disabled]="isBusy"
          (ionChange)="onSwitch($event.detail.checked)"
          >Job alert <b>{{ available() ? 'on' : 'off' }}</b></ion-toggle
        >
        @if (isBusy) {
          <ion-spinner aria-label="Loading" />
        }
      </div>
    }
  `,
  styles: `
    .row {
      display: flex;
      gap: 0.75rem;
      align-items: center;
      min-height: 3rem;
    }
  `,
})
export class JobFilterAlertButtonComponent implements OnChanges {
  private readonly overlays = inject(OverlaysService);
  protected readonly alerts = inject(JobFilterAlertsService);
  private readonly latest = new Latest();

  readonly currentFilters = input(defaultFilters());
  readonly isEveryFilterClear = input(true);
  readonly jobAlertsAvailability = input(true);
  /** A new alert needs the worker to be open for new jobs. */
  readonly updatejobAlertsAvailabilityStatusEvent = output<true>();

  protected readonly available = signal(false);
  protected readonly jobAlertAvailable = signal(false);
  protected readonly updateInProgress = signal(false);
  private matchedFilter?: JobFilterAlert;
  private currentFilterPreview?: JobFilterPreview;

  constructor() {
    void this.alerts.refresh();
    this.alerts.listSub.pipe(takeUntilDestroyed()).subscribe(() => void this.setAvailability());
  }

  ngOnChanges(): void {
    void this.setAvailability();
  }

  protected async onSwitch(isOn: boolean): Promise<void> {
    // The kit reports what the screen sets, too.
    if (isOn === this.available()) return;
    this.available.set(isOn);
    await (isOn ? this.saveFilterAlert() : this.deleteFilterAlert());
  }

  /** Looks for the saved alert that asks for the same as the search. */
  private async setAvailability(): Promise<void> {
    const filters = this.currentFilters();
    if (filters.filter !== 'search' || this.isEveryFilterClear()) {
      this.latest.drop();
      return this.updateInProgress.set(false);
    }
    this.updateInProgress.set(true);
    try {
      const key = await this.latest.ask(() => this.alerts.getFilterKey(filters));
      if (!key) return;
      this.matchedFilter = this.alerts.list().findLast(({ filter_key }) => filter_key === key.filter_key);
      this.currentFilterPreview = key.display_hash;
      this.available.set(!!this.matchedFilter);
      this.jobAlertAvailable.set(key.job_alert_available);
    } catch (failure) {
      console.error('The search could not be compared with the job alerts:', describeFailure(failure));
      this.jobAlertAvailable.set(false);
    }
    this.updateInProgress.set(false);
  }

  private async saveFilterAlert(): Promise<void> {
    const created = await this.confirm<JobFilterAlert>('create', this.currentFilterPreview);
    if (!created) return this.available.set(false);
    this.matchedFilter = created;
    if (!this.jobAlertsAvailability()) this.updatejobAlertsAvailabilityStatusEvent.emit(true);
  }

  private async deleteFilterAlert(): Promise<void> {
    if (!(await this.confirm<true>('delete', this.matchedFilter))) this.available.set(true);
  }

  private async confirm<Result>(
    action: 'create' | 'delete',
    jobFilter?: JobFilterPreview,
  ): Promise<Result | undefined> {
    const { JobFilterActionConfirmationComponent } =
      await import('@components/job-alerts/job-filter-action-confirmation.component');
    const popover = await this.overlays.popover<Result>({
      component: JobFilterActionConfirmationComponent,
      componentProps: {
        action,
        jobFilter,
        currentFilters: this.currentFilters(),
        jobAlertsAvailability: this.jobAlertsAvailability(),
      },
      translucent: true,
    });
    return (await popover.closed).data;
  }
}
