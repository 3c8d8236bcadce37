import { Component, computed, input, output } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule } from '@angular/forms';
import { toTitleCase } from '@core/util/title-case';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { startWith, switchMap } from 'rxjs';
import { ButtonComponent } from '../button/button.component';
import { IonIcon } from '../icons/icon.component';
import { TimeComponent } from '../date-fields/time.component';
import { InputComponent } from '../input/input.component';
import { type DayForm, type TimeForm, timeForm, type WeekForm } from './week-times';

export interface RemovedTime {
  /** In full, such as "Monday". */
  day: string;
  form: DayForm;
  time: TimeForm;
  place: number;
}

const isUpsideDown = (time: TimeForm) => time.showError() && time.hasError('isNotValidTimeSlot');

/** The days of a week, each with the times that a person picks for it. The form is the screen's. */
@Component({
  selector: 'app-week-times',
  imports: [ButtonComponent, InputComponent, IonIcon, IonToggle, ReactiveFormsModule, TimeComponent],
  templateUrl: './week-times.component.html',
  styleUrl: './week-times.component.scss',
})
export class WeekTimesComponent {
  readonly week = input.required<WeekForm>();
  readonly hasShortNames = input(false);
  /** In both fields of a time. */
  readonly icon = input<string>();
  readonly removed = output<RemovedTime>();

  protected readonly minutes = [0, 30];
  protected readonly ends = [
    { name: 'startTime', label: 'Start time' },
    { name: 'endTime', label: 'End time' },
  ] as const;
  private readonly changes = toSignal(
    toObservable(this.week).pipe(switchMap(week => week.events.pipe(startWith(null)))),
    { equal: () => false },
  );

  protected readonly days = computed(() => {
    this.changes();
    return Object.entries(this.week().controls).map(([name, form]) => {
      const { weekDaySelected, timeSlots } = form.controls;
      const clashing = timeSlots.showError() ? (timeSlots.getError('isTimeSlotsOverlapping') as TimeForm[]) : undefined;
      const times = timeSlots.controls.map(time => ({
        form: time,
        isUpsideDown: isUpsideDown(time),
        isWrong: isUpsideDown(time) || clashing?.includes(time),
      }));
      return { name: toTitleCase(name), form, isOn: weekDaySelected.value, times, isClashing: !!clashing };
    });
  });

  protected initOrClearTimeSlotsForDay(day: DayForm): void {
    const { weekDaySelected, timeSlots } = day.controls;
    if (!weekDaySelected.value) timeSlots.clear();
    else if (!timeSlots.length) this.createTimeSlot(day);
  }

  protected createTimeSlot({ controls }: DayForm): void {
    controls.timeSlots.push(timeForm());
  }

  protected removeTimeSlot(day: string, form: DayForm, place: number): void {
    const { timeSlots } = form.controls;
    const time = timeSlots.at(place);
    timeSlots.removeAt(place);
    this.removed.emit({ day, form, time, place });
  }
}
