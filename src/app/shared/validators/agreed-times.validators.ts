/*
 * Compares the times and days of a form, times as milliseconds and days as ISO texts. Three
 * validators give their error to the group they sit on, while the one for overlaps writes on the
 * rows of its list and gives null for the list itself, which becomes invalid through its rows.
 */
import type { AbstractControl, FormArray, ValidatorFn } from '@angular/forms';
import { asWritten, onDevice } from '@core/dates';

interface Range {
  start: number;
  end: number;
}

export const startBeforeEndValidator: ValidatorFn = range => {
  const [start, end] = [range.get('start')!, range.get('end')!];
  return start.valid && end.valid && momentOf(start) >= momentOf(end) ? { startBeforeEnd: true } : null;
};

/** The group with the days is disabled while none of them is switched on. */
export const selectAtLeastOneDayValidator: ValidatorFn = rules =>
  rules.get('weeklyFortnightlyRules')?.enabled ? null : { selectAtLeastOneDayOccurrence: true };

export const recurrenceRulesEndDateValidator: ValidatorFn = form => {
  const [start, end] = ['startDate', 'recurrenceRules.endDate'].map(name =>
    asWritten(form.get(name)?.value as string).toISODate(),
  );
  // ISO days sort as text in the order of time. The same day passes, and so does a missing one.
  return start && end && start > end ? { notValidEndDate: true } : null;
};

/** For the times of one day: marks those that overlap, unless something else is wrong with them. Touching is fine. */
export const timeRangesOverlapValidator: ValidatorFn = list => {
  const rows = (list as FormArray).controls.filter(row => row.get('start')?.value && row.get('end')?.value);
  const ranges = rows.map((row): Range => ({ start: momentOf(row.get('start')!), end: momentOf(row.get('end')!) }));
  rows.forEach((row, index) => {
    // Without the check of the place, a range would be compared with itself and overlap.
    const isOverlapping = ranges.some((other, place) => place !== index && overlap(ranges[index]!, other));
    if (isOverlapping && !row.errors) row.setErrors({ overlap: true });
    if (isOverlapping || !row.hasError('overlap')) return;
    // Only the old mark goes. A row whose neighbour has moved is not validated again by itself, so
    // nothing else would remove it.
    const { overlap: _, ...others } = row.errors!;
    row.setErrors(Object.keys(others).length ? others : null);
  });
  return null;
};

const momentOf = ({ value }: AbstractControl) => onDevice(value as string).toMillis();

/**
 * For 9 to 10 and 10 to 11, the second start is not before the first end, so they do not overlap.
 */
const overlap = (one: Range, other: Range) => one.start < other.end && other.start < one.end;
