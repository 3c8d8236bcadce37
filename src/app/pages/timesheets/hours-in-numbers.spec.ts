import { hoursInNumbers } from './hours-in-numbers';

it.each([
  ['7 hrs 45 mins', '$40.50', 7.75, 325.5],
  ['2 hrs 30 mins', '$40.00', 2.5, 105],
  ['2 hrs', '$40.00', undefined, undefined],
  ['2 hrs 0 mins', null, 2, undefined],
  [null, '$40.00', undefined, undefined],
])('%s at %s', (deliveredHoursAndMinutes, rate, value_hours, value_DC) => {
  expect(hoursInNumbers({ deliveredHoursAndMinutes, rate })).toEqual({ value_hours, value_DC });
});
