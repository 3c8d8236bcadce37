import { Component, computed, inject, input } from '@angular/core';
import { AvailabilityService } from '@domains/availability/availability.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { SingleFlight } from '@core/util/single-flight';
import { wholeDayName } from '@domains/workers/rate-names';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { WeekListComponent } from '@shared/week-times/week-list.component';
import { getFlexServiceDefinitions } from '@shared/worker-services/service-definitions';
import { WorkerServiceTermsComponent } from '@shared/worker-services/worker-service-terms.component';
import type { ShownProfile } from './shown-profile';

/** When a worker is free, what they may do and offer, and what it costs. */
@Component({
  selector: 'app-worker-offer',
  imports: [ButtonComponent, HeadingComponent, IonIcon, WeekListComponent],
  templateUrl: './worker-offer.component.html',
  styleUrls: ['./sections.scss', './worker-offer.component.scss'],
})
export class WorkerOfferComponent {
  private readonly overlays = inject(OverlaysService);
  private readonly availabilityService = inject(AvailabilityService);
  private readonly opening = new SingleFlight<unknown>();

  readonly profile = input.required<ShownProfile>();
  readonly isViewingOwnProfile = input(false);
  /** In percent; absent until it is known. */
  readonly consumerFee = input<number>();

  /** While a Last Minute job is offered, its own time, place and price count. */
  protected readonly isUsualOffer = computed(() => !this.profile().clientFields?.hasLmj);
  protected readonly week = computed(() => {
    const { availability } = this.profile();
    return availability ? this.availabilityService.listWeek(availability) : [];
  });
  protected readonly checkDaysHoursAvailable = computed(() => this.week().some(({ times }) => times.length));
  protected readonly hide24HourSupportMessage = computed(
    () => !this.profile().rates.some(({ rateName }) => rateName === wholeDayName),
  );
  protected readonly medication = computed(() => {
    const { manage, assist } = this.profile().medicationServices;
    return [
      { isQualified: manage, name: 'medication management.' },
      { isQualified: assist, name: 'medication assistance.' },
    ];
  });

  protected showServiceDetail({ name, description }: ShownProfile['offeredServices'][number]): void {
    this.showServicePopover(name, description);
  }

  protected openAssistWithMedicationModal(): void {
    const service = getFlexServiceDefinitions().find(({ id }) => id === 'basic_assist_med')!;
    this.showServicePopover(service.name, service.information.definition);
  }

  private showServicePopover(serviceName: string | null, definition: string | null): void {
    void this.opening.run(() =>
      this.overlays.popover({
        component: WorkerServiceTermsComponent,
        componentProps: { information: { definition: definition ?? '' }, serviceName: serviceName ?? '' },
        translucent: true,
      }),
    );
  }
}
