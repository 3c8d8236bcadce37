import { expect, it } from 'vitest';
import { getGenderOptions, getSpecificScheduleOptions, getStateNameMap } from './option-lists';

it('gives every caller a list of its own', () => {
  getGenderOptions().length = 0;
  expect(getGenderOptions().at(-1)).toEqual({ id: '', name: 'No preference' });
});

it('reads a state in either form, and makes the values of the schedule', () => {
  const states = getStateNameMap();
  expect([states['NSW'], states['New South Wales'], Object.keys(states).length]).toEqual([
    'New South Wales',
    'NSW',
    16,
  ]);
  const values = getSpecificScheduleOptions().flatMap(({ value }) => value.map(part => part.value));
  expect([values.length, values[0], values.at(-1)]).toEqual([21, 'required_monday_morning', 'required_sunday_evening']);
});
