import { inject, signal } from '@angular/core';
import { AvailabilityService, type AvailabilityToggle } from '@domains/availability/availability.service';
import { OverlaysService } from '@core/overlays/overlays.service';

export type AvailabilitySetting = ReturnType<typeof injectAvailabilityToggle>;

/** A yes or no of the worker's availability, read at once. It stays off when it can't be read. */
export function injectAvailabilityToggle(field: AvailabilityToggle) {
  const availabilityService = inject(AvailabilityService);
  const overlays = inject(OverlaysService);
  const isOn = signal(false);
  const isReady = signal(false);

  const read = async () => {
    try {
      isOn.set(!!(await availabilityService.getWorkerAvailabilityToggleStatus(field)));
      isReady.set(true);
    } catch (failure) {
      isReady.set(true);
      await overlays.tellFailure(failure);
    }
  };
  void read();

  /** Gives the value that the back end has from then on. */
  const update = async (value: boolean) => {
    try {
      await overlays.busy('', () => availabilityService.updateWorkersAvailability({ [field]: value }));
      return value;
    } catch (failure) {
      await overlays.tellFailure(failure);
      return !value;
    }
  };
  return { isOn, isReady: isReady.asReadonly(), update };
}
