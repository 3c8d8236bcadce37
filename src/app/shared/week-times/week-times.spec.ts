import { FormGroup } from '@angular/forms';
import { expect, it } from 'vitest';
import { checkWeek, type DayForm, dayForm } from './week-times';

const times = (text: string) =>
  text.split(' ').map((range, index) => {
    const [start, end] = range.split('-');
    // Each was picked on another day.
    return { startTime: `2027-01-0${1 + index}T${start}`, endTime: `2027-01-0${2 + index}T${end}` };
  });

it.each([
  ['09:00-10:00 10:30-11:00', undefined],
  ['09:00-12:00 11:00-13:00', 'overlap'],
  ['10:00-11:00 09:00-10:00', 'overlap'],
  ['09:00-17:00 10:00-11:00', 'overlap'],
  ['22:00-00:00', 'upside down'],
  ['09:00-09:00', 'upside down'],
  ['09:00-08:00 09:00-10:00', 'upside down'],
])('finds in %s: %s', (text, problem) => {
  const monday = dayForm(times(text));
  const { timeSlots } = monday.controls;
  expect(checkWeek(new FormGroup<Record<string, DayForm>>({ monday }))).toBe(!problem);
  expect([
    timeSlots.hasError('isTimeSlotsOverlapping'),
    timeSlots.controls.some(time => time.hasError('isNotValidTimeSlot')),
  ]).toEqual([problem === 'overlap', problem === 'upside down']);
});
