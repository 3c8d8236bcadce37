import { FormArray, FormControl, FormGroup, type ValidatorFn, Validators } from '@angular/forms';
import { toTwentyFourHours } from '@core/dates/picker-times';

/** Start and end are the time picker's texts. */
export interface WeekTime {
  id?: string | null;
  startTime?: string | null;
  endTime?: string | null;
}

export type TimeForm = FormGroup<{ [Name in keyof Required<WeekTime>]: FormControl<string | null> }>;
export type DayForm = FormGroup<{ weekDaySelected: FormControl<boolean>; timeSlots: FormArray<TimeForm> }>;
/** By the day's name in lower case. */
export type WeekForm = FormGroup<Record<string, DayForm>>;

const clock = (text?: string | null) => toTwentyFourHours(text) ?? '';

const endsLater: ValidatorFn = ({ value: { startTime, endTime } }) =>
  startTime && endTime && clock(endTime) <= clock(startTime) ? { isNotValidTimeSlot: true } : null;

/** Times of which one ends in the minute in which the other starts overlap, too. */
const touch = ({ value: one }: TimeForm, { value: other }: TimeForm) =>
  clock(one.startTime) <= clock(other.endTime) && clock(other.startTime) <= clock(one.endTime);

/** A saved one shows at once what is wrong with it. */
export function timeForm(saved?: WeekTime): TimeForm {
  const form: TimeForm = new FormGroup(
    {
      id: new FormControl(saved?.id ?? null),
      startTime: new FormControl(saved?.startTime ?? null, Validators.required),
      endTime: new FormControl(saved?.endTime ?? null, Validators.required),
    },
    endsLater,
  );
  if (saved) form.markAsTouched();
  return form;
}

/** A day that is on has at least one time, which may still be empty. */
export const dayForm = (times: readonly WeekTime[] = [], isOn = times.length > 0): DayForm =>
  new FormGroup({
    weekDaySelected: new FormControl(isOn, { nonNullable: true }),
    timeSlots: new FormArray(isOn && !times.length ? [timeForm()] : times.map(time => timeForm(time))),
  });

/** Whether all times can stay as they are. Marks those that overlap, on days where no time is wrong by itself. */
export function checkWeek(week: WeekForm): boolean {
  for (const { controls } of Object.values(week.controls)) {
    const { timeSlots } = controls;
    if (timeSlots.invalid) continue;
    const times = timeSlots.controls;
    const clashing = times.filter(time => times.some(other => other !== time && touch(time, other)));
    if (clashing.length) timeSlots.setErrors({ isTimeSlotsOverlapping: clashing });
  }
  return week.valid;
}
