import type { RecurrenceType } from './scheduling.generated';

export const recurrenceType: { name: string; id: RecurrenceType; disabled: boolean }[] = [
  { name: 'One-off', id: 'one_off', disabled: false },
  { name: 'Weekly', id: 'weekly', disabled: false },
  { name: 'Fortnightly', id: 'fortnightly', disabled: false },
  { name: 'Monthly', id: 'monthly', disabled: false },
  { name: 'Daily', id: 'daily', disabled: false },
];

export const days = ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday', 'Sunday'];

/** With the letter that stands in its tile. */
export const dayGroupData = days.map(day => ({ name: day[0]!, id: day, aria: day }));

/** Which one of the month. */
export const weekOptions = [
  { name: 'First', value: 'first' },
  { name: 'Second', value: 'second' },
  { name: 'Third', value: 'third' },
  { name: 'Fourth', value: 'fourth' },
  { name: 'Last', value: 'last' },
];

/** The form names the day of its own start in the first. */
export const eachMonthOptions = [
  { name: 'Each month on the 1st', id: 'each_month_on_the_date' },
  { name: 'Each month on the', id: 'each_month_on_the' },
];
