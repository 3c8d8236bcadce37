import { Component, inject, input, linkedSignal } from '@angular/core';
import { FormGroup } from '@angular/forms';
import { AvailabilityService, type WorkersAvailability } from '@domains/availability/availability.service';
import { fromTwentyFourHours, toTwentyFourHours } from '@core/dates';
import { ShownRecord } from '@core/lists/shown-record';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { actionFailed } from '@core/overlays/texts';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { injectSubmitStep } from '@shared/step-frame/submit-step';
import { checkWeek, dayForm, type WeekForm, type WeekTime } from '@shared/week-times/week-times';
import { type RemovedTime, WeekTimesComponent } from '@shared/week-times/week-times.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';

const sent = ({ id = null, startTime, endTime }: WeekTime) => ({
  id,
  startTime: toTwentyFourHours(startTime),
  endTime: toTwentyFourHours(endTime),
});

/** The days and hours of a worker. Closes with true when they were saved. */
@Component({
  selector: 'app-availibility-days-times-modal',
  imports: [DialogFrameComponent, ButtonComponent, HeadingComponent, WeekTimesComponent],
  templateUrl: './availibility-days-times-modal.component.html',
})
export class AvailibilityDaysTimesModal {
  private readonly availabilityService = inject(AvailabilityService);
  private readonly overlays = inject(OverlaysService);
  readonly closeModal = injectCloseOwnModal<true>();
  private readonly submitStep = injectSubmitStep();
  private readonly options = this.availabilityService.availableDaysHoursOptions;

  readonly availibilityData = input.required<Partial<WorkersAvailability>>();
  /** Gets what is on its way to the back end before "Done", which closing doesn't undo. */
  readonly deletions = input<Promise<void>[]>([]);

  private readonly record = new ShownRecord(() => this.availabilityService.getWorkersAvailability(), {
    changedTitle: 'Your availability has changed',
  });
  protected readonly week = linkedSignal(() => this.formOf(this.record.value() ?? this.availibilityData()));

  /** Saved hours are deleted at once, whatever becomes of the other changes. */
  protected removeAvailabilityHoursSlotForTheDay(removed: RemovedTime): void {
    if (removed.time.value.id) this.deletions().push(this.delete(removed));
  }

  protected updateAvailabilityDaysAndHours(): Promise<void> {
    return this.submitStep({
      check: () => {
        const isComplete = checkWeek(this.week());
        if (!isComplete) this.week().markAllAsTouched();
        return isComplete;
      },
      save: async () => {
        // A deletion that comes after this would look for hours that are gone.
        const written = this.written();
        await Promise.all(this.deletions());
        // Hours that were deleted elsewhere can't be saved again.
        return this.record.answer(
          () => this.availabilityService.updateWorkersAvailability(written),
          () => false,
        );
      },
      then: () => this.closeModal(true),
      refused: failure => this.overlays.tellFailure(failure, actionFailed),
    });
  }

  private formOf(saved: Partial<WorkersAvailability>): WeekForm {
    const days = this.options.map(({ day, hour }) => {
      const times: WeekTime[] = (saved[hour] ?? []).map(({ id, startTime, endTime }) => ({
        id,
        startTime: fromTwentyFourHours(startTime),
        endTime: fromTwentyFourHours(endTime),
      }));
      return [day, dayForm(saved[day] ? times : [], !!saved[day])] as const;
    });
    return new FormGroup(Object.fromEntries(days));
  }

  private written() {
    const week = this.week().getRawValue();
    return Object.fromEntries(
      this.options.flatMap(({ day, hour }) => [
        [day, week[day]!.weekDaySelected],
        [hour, week[day]!.timeSlots.map(sent)],
      ]),
    );
  }

  private async delete({ day, form, time, place }: RemovedTime): Promise<void> {
    const { hour } = this.options.find(option => option.day === day.toLowerCase())!;
    const { weekDaySelected, timeSlots } = form.controls;
    try {
      await this.record.answer(
        () =>
          this.availabilityService.updateWorkersAvailability({ [hour]: [{ ...time.getRawValue(), _destroy: true }] }),
        standing => !!standing && !standing[hour]?.some(({ id }) => id === time.value.id),
      );
    } catch (failure) {
      if (weekDaySelected.value) timeSlots.insert(Math.min(place, timeSlots.length), time);
      await this.overlays.tellFailure(failure, actionFailed);
    }
  }
}
