import { Component, computed, inject, signal } from '@angular/core';
import { AvailabilityService, type WorkersAvailability } from '@domains/availability/availability.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { SingleFlight } from '@core/util/single-flight';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { WeekListComponent } from '@shared/week-times/week-list.component';
import { AvailibilityDaysTimesModal } from './days-times/availibility-days-times-modal.component';
import { AvailabilityDesiredHoursModalComponent } from './desired-hours/availability-desired-hours-modal.component';
import { AboutJobsToggleComponent } from './toggles/about-jobs-toggle.component';
import { AboutLastMinuteJobsToggleComponent } from './toggles/about-last-minute-jobs-toggle.component';
import { injectAvailabilityToggle } from './toggles/inject-availability-toggle';
import { ShowMyProfileSearchResultsToggleComponent } from './toggles/show-my-profile-search-results-toggle.component';

/** When a worker can work, how much they would like to, and what they want to hear about. */
@Component({
  selector: 'app-availability',
  imports: [
    AboutJobsToggleComponent,
    AboutLastMinuteJobsToggleComponent,
    ButtonComponent,
    HeadingComponent,
    ShowMyProfileSearchResultsToggleComponent,
    StepFrame,
    WeekListComponent,
  ],
  templateUrl: './availability.page.html',
  styleUrl: './availability.page.scss',
})
export class AvailabilityPage {
  private readonly availabilityService = inject(AvailabilityService);
  private readonly overlays = inject(OverlaysService);
  private readonly openingDays = new SingleFlight();
  private readonly openingGoal = new SingleFlight();

  /** Absent while it is unknown, also after a failure: what may be outdated must not be saved again. */
  private readonly availability = signal<Partial<WorkersAvailability> | undefined>(undefined);
  protected readonly jobs = injectAvailabilityToggle('availableForJobOpportunities');
  protected readonly profile = injectAvailabilityToggle('available');
  protected readonly desiredHours = signal<number | null | undefined>(undefined);
  protected readonly week = computed(() => {
    const availability = this.availability();
    return availability && this.availabilityService.listWeek(availability);
  });
  protected readonly hoursAvailable = computed(() => !!this.week()?.some(({ times }) => times.length));

  /** The last load: who changes the record waits for it. */
  private loaded = this.getWorkersAvailabilityData();

  constructor() {
    void this.loaded.then(() => this.getAvailabilityDesiredHours());
  }

  protected openAvailablityDaysAndHoursUpdateModal(): Promise<void> {
    return this.openingDays.run(async () => {
      await this.loaded;
      if (!this.availability()) await (this.loaded = this.getWorkersAvailabilityData());
      const availibilityData = this.availability();
      if (!availibilityData) return;
      const deletions: Promise<void>[] = [];
      const modal = await this.overlays.modal({
        component: AvailibilityDaysTimesModal,
        cssClass: 'fullpage-modal',
        componentProps: { availibilityData, deletions },
      });
      const { data: isSaved } = await modal.closed;
      if (!isSaved && !deletions.length) return;
      this.loaded = Promise.all(deletions).then(() => this.getWorkersAvailabilityData());
    });
  }

  protected openAvailablityDesiredHoursModal(): Promise<void> {
    return this.openingGoal.run(async () => {
      if (this.desiredHours() === undefined) await this.getAvailabilityDesiredHours();
      if (this.desiredHours() === undefined) return;
      const modal = await this.overlays.modal({
        component: AvailabilityDesiredHoursModalComponent,
        cssClass: 'fullpage-modal',
        componentProps: { desiredHours: this.desiredHours() },
      });
      if ((await modal.closed).data) await this.getAvailabilityDesiredHours();
    });
  }

  private async getWorkersAvailabilityData(): Promise<void> {
    this.availability.set(undefined);
    try {
      this.availability.set((await this.availabilityService.getWorkersAvailability()) ?? {});
    } catch (failure) {
      await this.overlays.tellFailure(failure, 'Unable to retrieve availability information');
    }
  }

  private async getAvailabilityDesiredHours(): Promise<void> {
    try {
      this.desiredHours.set((await this.availabilityService.getAvailibilityDesiredHours()) ?? null);
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  }
}
