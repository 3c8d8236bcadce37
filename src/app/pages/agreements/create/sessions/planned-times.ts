import { signal } from '@angular/core';
import { FormArray, FormControl, FormGroup, type ValidatorFn, Validators } from '@angular/forms';
import type { RecurrenceType } from '@domains/scheduling/scheduling.generated';
import { days, eachMonthOptions } from '@domains/scheduling/session-choices';
import {
  recurrenceRulesEndDateValidator,
  selectAtLeastOneDayValidator,
  startBeforeEndValidator,
  timeRangesOverlapValidator,
} from '@shared/validators/agreed-times.validators';

export type TimeRow = ReturnType<typeof timeRow>;
export type TimeList = FormArray<TimeRow>;
type DayGroup = FormGroup<{ times: TimeList }>;

const neededText = (value: string | null = null) => new FormControl(value, Validators.required);

export const timeRow = () => new FormGroup({ start: neededText(), end: neededText() }, startBeforeEndValidator);
const timeList = (): TimeList => new FormArray([timeRow()], timeRangesOverlapValidator);

/** With two rows or more; the last one stays, so that there is a field to fill in. */
export function removeRow(times: TimeList, place: number): void {
  if (times.length > 1) times.removeAt(place);
}

/**
 * When sessions take place and how they repeat. The rules of every rhythm are there; those that aren't asked for are
 * disabled, so that they count for nothing and come back as they were.
 */
export class PlannedTimes {
  readonly form;
  readonly recurrenceType = signal<RecurrenceType>('one_off');
  /** For the two rhythms that go by the weekday. A day is chosen exactly while its group is enabled. */
  readonly chosenDays = signal<string[]>([]);

  constructor(timezone: string) {
    const week = Object.fromEntries(days.map((day): [string, DayGroup] => [day, new FormGroup({ times: timeList() })]));
    this.form = new FormGroup(
      {
        timezone: neededText(timezone),
        startDate: neededText(),
        reminder: new FormControl(true, { nonNullable: true }),
        recurrenceType: new FormControl<RecurrenceType>('one_off', { nonNullable: true }),
        recurrenceRules: new FormGroup(
          {
            dailyOneoffRules: new FormGroup({ times: timeList() }),
            weeklyFortnightlyRules: new FormGroup(week),
            monthlyRules: new FormGroup({
              monthOptionSelection: neededText(eachMonthOptions[0]!.id),
              monthlyDay: neededText('Monday'),
              monthlyWeekOptions: neededText('first'),
              times: timeList(),
            }),
            endDate: new FormControl<string | null>(null),
          },
          this.only(() => this.isWeekly(), selectAtLeastOneDayValidator),
        ),
      },
      this.only(() => this.recurrenceType() !== 'one_off', recurrenceRulesEndDateValidator),
    );
    const { weeklyFortnightlyRules, monthlyRules, endDate } = this.rules;
    for (const rules of [weeklyFortnightlyRules, monthlyRules, endDate]) rules.disable();
    this.form.controls.recurrenceType.valueChanges.subscribe(type => this.repeat(type));
    monthlyRules.controls.monthOptionSelection.valueChanges.subscribe(() => this.followMonthOption());
  }

  get rules() {
    return this.form.controls.recurrenceRules.controls;
  }

  isWeekly(): boolean {
    return ['weekly', 'fortnightly'].includes(this.recurrenceType());
  }

  timesOf(day: string): TimeList {
    return this.rules.weeklyFortnightlyRules.controls[day]!.controls.times;
  }

  /** Days that aren't chosen keep the times that were complete. */
  choose(chosen: string[]): void {
    this.chosenDays.set(days.filter(day => chosen.includes(day)));
    for (const day of days) {
      const group = this.rules.weeklyFortnightlyRules.controls[day]!;
      if (!chosen.includes(day)) {
        this.prune(day);
        group.disable();
      } else if (group.disabled) {
        group.enable();
        group.reset(group.getRawValue());
      }
    }
  }

  /** Without its only time, a day isn't chosen any more. */
  removeTime(day: string, place: number): void {
    const times = this.timesOf(day);
    if (times.length > 1) return times.removeAt(place);
    times.at(0).reset();
    this.choose(this.chosenDays().filter(chosen => chosen !== day));
  }

  private repeat(type: RecurrenceType): void {
    const wasWeekly = this.isWeekly();
    this.recurrenceType.set(type);
    const { dailyOneoffRules, weeklyFortnightlyRules, monthlyRules, endDate } = this.rules;
    const set = (rules: FormGroup | FormControl, isAsked: boolean) => (isAsked ? rules.enable() : rules.disable());
    set(dailyOneoffRules, type === 'daily' || type === 'one_off');
    set(monthlyRules, type === 'monthly');
    set(endDate, type !== 'one_off');
    if (type === 'monthly') this.followMonthOption();
    if (wasWeekly && !this.isWeekly()) {
      for (const day of days) this.prune(day);
      weeklyFortnightlyRules.disable();
    }
    if (!wasWeekly && this.isWeekly()) {
      weeklyFortnightlyRules.enable();
      this.choose(days.filter(day => this.timesOf(day).valid));
    }
    this.form.updateValueAndValidity();
  }

  private prune(day: string): void {
    const times = this.timesOf(day);
    for (let place = times.length - 1; place >= 0; place--) {
      if (!times.at(place).invalid) continue;
      if (times.length > 1) times.removeAt(place);
      else times.at(0).reset();
    }
  }

  private followMonthOption(): void {
    const { monthOptionSelection, monthlyDay, monthlyWeekOptions } = this.rules.monthlyRules.controls;
    for (const control of [monthlyDay, monthlyWeekOptions]) {
      if (monthOptionSelection.value === 'each_month_on_the') control.enable();
      else control.disable();
    }
  }

  private only(isAsked: () => boolean, rule: ValidatorFn): ValidatorFn {
    return control => (isAsked() ? rule(control) : null);
  }
}
