import { Component, computed, inject } from '@angular/core';
import { AvailabilityService, type WorkersAvailability } from '@domains/availability/availability.service';
import { ShownRecord } from '@core/lists/shown-record';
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
import { ShowMyProfileSearchResultsToggleComponent } from './toggles/show-my-profile-search-results-toggle.component';

const unread = 'Unable to retrieve availability information';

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

  private readonly availability = new ShownRecord(() => this.readAvailability(), { words: unread });
  private readonly goal = new ShownRecord(async () => ({
    desiredHours: await this.availabilityService.getAvailibilityDesiredHours(),
  }));
  protected readonly desiredHours = computed(() => this.goal.value()?.desiredHours);
  protected readonly week = computed(() => {
    const availability = this.availability.value();
    return availability && this.availabilityService.listWeek(availability);
  });
  protected readonly hoursAvailable = computed(() => !!this.week()?.some(({ times }) => times.length));

  /** What is on its way to the back end before "Done", which closing doesn't undo. */
  private readonly deletions: Promise<void>[] = [];

  constructor() {
    void this.availability.load();
    void this.goal.refresh();
  }

  protected openAvailablityDaysAndHoursUpdateModal(): Promise<void> {
    return this.openingDays.run(async () => {
      try {
        // All of it is saved again, so it has to be what stands there now.
        const availibilityData = await this.overlays.busy('', () => this.readAvailability());
        const modal = await this.overlays.modal({
          component: AvailibilityDaysTimesModal,
          cssClass: 'fullpage-modal',
          componentProps: { availibilityData, deletions: this.deletions },
        });
        await modal.closed;
        void this.availability.load();
      } catch (failure) {
        await this.overlays.tellFailure(failure, unread);
      }
    });
  }

  protected openAvailablityDesiredHoursModal(): Promise<void> {
    return this.openingGoal.run(async () => {
      if (!this.goal.value()) await this.goal.refresh();
      if (!this.goal.value()) return;
      const modal = await this.overlays.modal({
        component: AvailabilityDesiredHoursModalComponent,
        cssClass: 'fullpage-modal',
        componentProps: { desiredHours: this.desiredHours() },
      });
      await modal.closed;
      await this.goal.load();
    });
  }

  private async readAvailability(): Promise<Partial<WorkersAvailability>> {
    await Promise.all(this.deletions);
    return (await this.availabilityService.getWorkersAvailability()) ?? {};
  }
}
