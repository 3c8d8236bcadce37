import { expect, it } from 'vitest';
import { type GraphQlError, refusalWords } from './graphql-errors';

const refusal = (validation: NonNullable<GraphQlError['extensions']>['validation'], code = 'VALIDATION_ERROR') => ({
  message: 'Refused',
  extensions: { code, validation },
});

it.each([
  ['a text', [refusal('Choose another day.')], 'Choose another day.'],
  [
    'a map',
    [refusal({ start: 'Too early.', end: ['Too late.', 'On a holiday.'] })],
    'Too early. Too late. On a holiday.',
  ],
  ['a later error', [refusal('Something else', 'OTHER'), refusal('Too early.')], 'Too early.'],
  ['nothing', [refusal(undefined)], undefined],
])('reads why something was refused from %s', (_, graphQLErrors, words) => {
  expect(refusalWords({ graphQLErrors })).toBe(words);
});
