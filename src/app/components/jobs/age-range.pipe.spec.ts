import { expect, it } from 'vitest';
import { PersonFactsPipe } from './age-range.pipe';

it.each([
  [{ age: 65, gender: 'female' }, '46-65 years old, Female'],
  [{ age: 82, gender: 'NotDisclosed' }, '66+ years old'],
  // What a sign-up gives in place of an age.
  [{ age: 199, gender: 'male' }, 'Male'],
  [{ age: 1, gender: null }, ''],
])('tells of %j only what is known', (person, facts) => {
  expect(new PersonFactsPipe().transform(person).join(', ')).toBe(facts);
});
