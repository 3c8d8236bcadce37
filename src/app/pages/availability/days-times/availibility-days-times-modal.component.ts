import { Component, inject, input, type OnInit, signal } from '@angular/core';
import { FormArray, FormControl, FormGroup, ReactiveFormsModule, type ValidatorFn, Validators } from '@angular/forms';
import { AvailabilityService, type WorkersAvailability } from '@core/availability/availability.service';
import { fromTwentyFourHours, toTwentyFourHours } from '@core/dates';
import { OverlaysService } from '@core/overlays/overlays.service';
import { actionFailed } from '@core/overlays/texts';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '@shared/button/button.component';
import { TimeComponent } from '@shared/date-fields/time.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { InputComponent } from '@shared/input/input.component';
import { ModalBackComponent } from '@shared/modal-back/modal-back.component';
import { injectSubmitStep } from '@shared/step-frame/submit-step';
import { TitleCasePipe } from '@shared/words/title-case.pipe';

type SavedSlot = NonNullable<WorkersAvailability['mondayTimes']>[number];
type Slot = FormGroup<{
  id: FormControl<string | null>;
  startTime: FormControl<string | null>;
  endTime: FormControl<string | null>;
}>;
type DayOption = AvailabilityService['availableDaysHoursOptions'][number];

type Day = DayOption & {
  isOn: FormControl<boolean>;
  times: FormArray<Slot>;
};

/** "HH:mm": the pickers' texts also hold the day on which each was picked. */
const timesOf = ({ value: { startTime, endTime } }: Slot) => ({
  startTime: toTwentyFourHours(startTime) ?? '',
  endTime: toTwentyFourHours(endTime) ?? '',
});

const endsLater: ValidatorFn = slot => {
  const { startTime, endTime } = timesOf(slot as Slot);
  return startTime && endTime && endTime <= startTime ? { isNotValidTimeSlot: true } : null;
};

/** Times of which one ends in the minute in which the other starts overlap, too. */
function touch(slot: Slot, otherSlot: Slot): boolean {
  const [one, other] = [timesOf(slot), timesOf(otherSlot)];
  return one.startTime <= other.endTime && other.startTime <= one.endTime;
}

/** A saved one shows at once what is wrong with it. */
function slotOf(saved?: SavedSlot): Slot {
  const time = (value?: string | null) => new FormControl(fromTwentyFourHours(value), Validators.required);
  const controls = {
    id: new FormControl(saved?.id ?? null),
    startTime: time(saved?.startTime),
    endTime: time(saved?.endTime),
  };
  const slot: Slot = new FormGroup(controls, endsLater);
  if (saved) slot.markAsTouched();
  return slot;
}

/** The days and hours of a worker. Closes with true when they were saved. */
@Component({
  selector: 'app-availibility-days-times-modal',
  imports: [
    ButtonComponent,
    HeadingComponent,
    InputComponent,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonTitle,
    IonToggle,
    IonToolbar,
    ModalBackComponent,
    ReactiveFormsModule,
    TimeComponent,
    TitleCasePipe,
  ],
  templateUrl: './availibility-days-times-modal.component.html',
  styleUrl: './availibility-days-times-modal.component.scss',
})
export class AvailibilityDaysTimesModal implements OnInit {
  private readonly availabilityService = inject(AvailabilityService);
  private readonly overlays = inject(OverlaysService);
  private readonly submitStep = injectSubmitStep();

  readonly availibilityData = input.required<WorkersAvailability>();
  /** Gets what is on its way to the back end before "Done", which closing doesn't undo. */
  readonly deletions = input<Promise<void>[]>([]);

  protected readonly days = signal<Day[]>([]);
  protected readonly minutes = [0, 30];
  private readonly form = new FormGroup<Record<string, Day['isOn'] | Day['times']>>({});

  ngOnInit(): void {
    this.days.set(this.availabilityService.availableDaysHoursOptions.map(option => this.createDay(option)));
    for (const { day, hour, isOn, times } of this.days()) {
      this.form.addControl(day, isOn);
      this.form.addControl(hour, times);
    }
  }

  protected initOrClearTimeSlotsForDay({ isOn, times }: Day): void {
    if (!isOn.value) times.clear();
    else if (!times.length) this.createAvailabilityHoursSlotForTheDay(times);
  }

  protected createAvailabilityHoursSlotForTheDay(times: Day['times']): void {
    times.push(slotOf());
  }

  /** Saved hours are deleted at once, whatever becomes of the other changes. */
  protected removeAvailabilityHoursSlotForTheDay(day: Day, place: number): void {
    const slot = day.times.at(place);
    day.times.removeAt(place);
    if (slot.value.id) this.deletions().push(this.delete(day, slot, place));
  }

  protected updateAvailabilityDaysAndHours(): Promise<void> {
    return this.submitStep({
      check: () => {
        const isComplete = this.form.valid && this.validateHoursOverlap();
        if (!isComplete) this.form.markAllAsTouched();
        return isComplete;
      },
      save: () => this.availabilityService.updateWorkersAvailability(this.written()),
      then: () => this.overlays.closeModal(true),
      refused: failure => this.overlays.tellFailure(failure, actionFailed),
    });
  }

  private createDay(option: DayOption): Day {
    const { [option.day]: isOn, [option.hour]: saved } = this.availibilityData();
    const slots = saved?.length ? saved.map(slot => slotOf(slot)) : [slotOf()];
    return {
      ...option,
      isOn: new FormControl(!!isOn, { nonNullable: true }),
      times: new FormArray(isOn ? slots : []),
    };
  }

  private validateHoursOverlap(): boolean {
    for (const { times } of this.days()) {
      const clashing = times.controls.filter(slot =>
        times.controls.some(other => other !== slot && touch(slot, other)),
      );
      if (clashing.length) times.setErrors({ isTimeSlotsOverlapping: clashing });
    }
    return this.form.valid;
  }

  private written() {
    return Object.fromEntries(
      this.days().flatMap(({ day, hour, isOn, times }) => [
        [day, isOn.value],
        [hour, times.controls.map(slot => ({ id: slot.value.id, ...timesOf(slot) }))],
      ]),
    );
  }

  private async delete({ hour, isOn, times }: Day, slot: Slot, place: number): Promise<void> {
    try {
      await this.availabilityService.updateWorkersAvailability({
        [hour]: [{ ...slot.getRawValue(), _destroy: true }],
      });
    } catch (failure) {
      if (isOn.value) times.insert(Math.min(place, times.length), slot);
      await this.overlays.tellFailure(failure, actionFailed);
    }
  }
}
