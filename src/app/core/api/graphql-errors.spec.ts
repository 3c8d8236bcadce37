import { HttpErrorResponse } from '@angular/common/http';
import { expect, it } from 'vitest';
import { describeFailure, type GraphQlError, refusalWords } from './graphql-errors';

const refusal = (validation: NonNullable<GraphQlError['extensions']>['validation'], code = 'VALIDATION_ERROR') => ({
  message: 'Refused',
  extensions: { code, validation },
});

it.each([
  ['a text', [refusal('Choose another day.')], 'Choose another day.'],
  [
    'a map',
    [refusal({ start: 'Too early.', end: ['Too late.', 'On a holiday.'] })],
    'Too early.\nToo late.\nOn a holiday.',
  ],
  ['a later error', [refusal('Something else', 'OTHER'), refusal('Too early.')], 'Too early.'],
  ['nothing', [refusal(undefined)], undefined],
])('reads why something was refused from %s', (_, graphQLErrors, words) => {
  expect(refusalWords({ graphQLErrors })).toBe(words);
});

const person = 'Mara Lindqvist, 0400 000 000';
const refused = {
  message: `${person} is away`,
  extensions: { code: 'VALIDATION_ERROR', validation: { name: [person] } },
};

it.each<[string, unknown, string]>([
  [
    'a request',
    new HttpErrorResponse({
      status: 422,
      url: 'https://api.example/users.json?token=secret',
      error: { detail: person },
    }),
    '422 /users.json',
  ],
  ['a query', [refused, { message: person }], 'GraphQL errors: VALIDATION_ERROR, without a code'],
  ['a mutation', { graphQLErrors: [refused] }, 'GraphQL errors: VALIDATION_ERROR'],
  ['the app', new Error('The back end gave no job'), 'The back end gave no job'],
  ['the line', { graphQLErrors: [], cause: new HttpErrorResponse({ status: 502, url: '/graphql' }) }, '502 /graphql'],
  ['nobody knows what', { graphQLErrors: [] }, 'unknown failure'],
])('the log learns of a failure of %s without what is personal in it', (_, failure, text) => {
  expect(describeFailure(failure)).toBe(text);
});
