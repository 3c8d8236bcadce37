import { expect, it } from 'vitest';
import { PlannedTimes, removeRow, type TimeList, timeRow } from './planned-times';

const at = (time: string) => `2027-01-05T${time}`;
const fill = (times: TimeList, ...rows: [string, string][]) => {
  while (times.length < rows.length) times.push(timeRow());
  rows.forEach(([start, end], place) => times.at(place).setValue({ start: at(start), end: at(end) }));
};
const errorsOf = (times: TimeList) => times.controls.map(({ errors }) => Object.keys(errors ?? {}).join());

it.each<[string, [string, string][], string[]]>([
  [
    'touch',
    [
      ['09:00', '10:00'],
      ['10:00', '11:00'],
    ],
    ['', ''],
  ],
  [
    'overlap',
    [
      ['09:00', '10:00'],
      ['09:30', '10:30'],
    ],
    ['overlap', 'overlap'],
  ],
  [
    'are the same',
    [
      ['09:00', '10:00'],
      ['09:00', '10:00'],
    ],
    ['overlap', 'overlap'],
  ],
  [
    'end too early',
    [
      ['09:00', '10:00'],
      ['11:00', '10:00'],
    ],
    ['', 'startBeforeEnd'],
  ],
])('times that %s', (_, rows, errors) => {
  const { times } = new PlannedTimes('Australia/Perth').rules.dailyOneoffRules.controls;
  fill(times, ...rows);
  expect(errorsOf(times)).toEqual(errors);
});

it('keeps the complete days of a week while sessions repeat otherwise', () => {
  const plan = new PlannedTimes('Australia/Sydney');
  const { recurrenceType, recurrenceRules } = plan.form.controls;
  recurrenceType.setValue('weekly');
  expect(recurrenceRules.hasError('selectAtLeastOneDayOccurrence')).toBe(true);
  plan.choose(['Wednesday', 'Monday']);
  expect(plan.chosenDays()).toEqual(['Monday', 'Wednesday']);
  expect(recurrenceRules.errors).toBeNull();
  fill(plan.timesOf('Wednesday'), ['09:00', '10:00']);
  plan.timesOf('Wednesday').push(timeRow());

  recurrenceType.setValue('daily');
  expect(recurrenceRules.value.weeklyFortnightlyRules).toBeUndefined();
  recurrenceType.setValue('fortnightly');
  expect(plan.chosenDays()).toEqual(['Wednesday']);
  expect(plan.form.value.recurrenceRules!.weeklyFortnightlyRules).toEqual({
    Wednesday: { times: [{ start: at('09:00'), end: at('10:00') }] },
  });
  plan.removeTime('Wednesday', 0);
  expect(plan.chosenDays()).toEqual([]);
  expect(recurrenceRules.hasError('selectAtLeastOneDayOccurrence')).toBe(true);
});

it('asks for a weekday of the month only where it counts', () => {
  const plan = new PlannedTimes('Australia/Sydney');
  const { recurrenceType } = plan.form.controls;
  const { monthOptionSelection, monthlyDay, times } = plan.rules.monthlyRules.controls;
  recurrenceType.setValue('monthly');
  expect(monthlyDay.enabled).toBe(false);
  monthOptionSelection.setValue('each_month_on_the');
  monthlyDay.setValue('Friday');
  recurrenceType.setValue('one_off');
  recurrenceType.setValue('monthly');
  expect(plan.form.value.recurrenceRules!.monthlyRules).toMatchObject({
    monthlyDay: 'Friday',
    monthlyWeekOptions: 'first',
  });
  removeRow(times, 0);
  expect(times).toHaveLength(1);
});

it.each([
  ['2027-02-10', '2027-02-10', false],
  ['2027-02-10', '2027-02-09', true],
])('a start on %s and an end on %s', (startDate, endDate, isWrong) => {
  const plan = new PlannedTimes('Australia/Sydney');
  plan.form.controls.recurrenceType.setValue('daily');
  plan.form.controls.startDate.setValue(startDate);
  plan.rules.endDate.setValue(endDate);
  expect(plan.form.hasError('notValidEndDate')).toBe(isWrong);
  plan.form.controls.recurrenceType.setValue('one_off');
  expect(plan.form.hasError('notValidEndDate')).toBe(false);
});
