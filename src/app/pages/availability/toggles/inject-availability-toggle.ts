import { inject } from '@angular/core';
import { AvailabilityService, type AvailabilityToggle } from '@domains/availability/availability.service';
import { ShownRecord } from '@core/lists/shown-record';
import { OverlaysService } from '@core/overlays/overlays.service';

/** A yes or no of the worker's availability, read at once. */
export function injectAvailabilityToggle(field: AvailabilityToggle) {
  const availabilityService = inject(AvailabilityService);
  const overlays = inject(OverlaysService);
  const record = new ShownRecord(async () => !!(await availabilityService.getWorkerAvailabilityToggleStatus(field)));
  void record.refresh();

  /** Gives the value that the back end has from then on. */
  const update = async (value: boolean) => {
    const send = () => availabilityService.updateWorkersAvailability({ [field]: value });
    try {
      await overlays.busy('', () => record.answer(send, standing => standing === value));
      return value;
    } catch (failure) {
      await overlays.tellFailure(failure);
      return !value;
    }
  };
  return { record, update };
}
