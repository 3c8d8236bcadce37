import { HttpErrorResponse } from '@angular/common/http';
import { codeOf, restErrorsOf } from './rest-errors';

export interface GraphQlError {
  message: string;
  extensions?: { code?: string; display_message?: unknown; validation?: Record<string, string | string[]> | string };
}

/** The same codes also come with a refused REST request. */
export const GraphQlErrorCode = {
  AUTHENTICATION_ERROR: 'AUTHENTICATION_ERROR',
  ACTOR_SUSPENDED: 'ACTOR_SUSPENDED',
  TARGET_SUSPENDED: 'TARGET_SUSPENDED',
  VALIDATION_ERROR: 'VALIDATION_ERROR',
  BANNED_EMAIL: 'BANNED_EMAIL',
  TOO_MANY_CALLS_ERROR: 'TOO_MANY_CALLS_ERROR',
  WARNING: 'WARNING',
  CALENDAR_SESSION_RECORD_NOT_FOUND: 'RECORD_NOT_FOUND',
} as const;
export type GraphQlErrorCode = (typeof GraphQlErrorCode)[keyof typeof GraphQlErrorCode];

/** What a mutation is rejected with. A query is rejected with the list, which carries the rest itself. */
export interface GraphQlFailure extends RequestEnd {
  graphQLErrors: GraphQlError[];
  /** How the request failed, where the back end gave no errors of its own. */
  cause?: unknown;
}

/** Marks a request that was ended on the way, by maintenance or a lost session, and about which the person knows. */
interface RequestEnd {
  requestEnded?: true;
}

/** For promises that reject where a request gave nothing. */
export class RequestEndedError extends Error implements RequestEnd {
  readonly requestEnded = true;
}

export const isRequestEnded = (error: unknown): boolean => !!(error as RequestEnd | undefined)?.requestEnded;

/** Queries reject with a list of errors, mutations with a record that holds it. */
export function graphQlErrorsOf(error: unknown): GraphQlError[] {
  const list = Array.isArray(error) ? error : (error as GraphQlFailure | undefined)?.graphQLErrors;
  return Array.isArray(list) ? list : [];
}

const shownError = (error: unknown) =>
  graphQlErrorsOf(error).find(({ extensions }) => extensions?.display_message)?.message;

/** The back end's own words about a failure of whatever shape, where it sent some that people may read. */
export const reasonIn = (failure: unknown): string | undefined =>
  isRequestEnded(failure) ? undefined : (shownError(failure) ?? restErrorsOf(failure)[0]?.detail?.[0]);

/**
 * A failure as the log may hold it: status and path, or the codes of a query's errors. The full address can carry a token
 * or a code, headers, body and messages more of that kind.
 */
export function describeFailure(failure: unknown): string {
  const codes = graphQlErrorsOf(failure).map(({ extensions }) => extensions?.code ?? 'without a code');
  if (codes.length) return `GraphQL errors: ${codes.join(', ')}`;
  if (failure instanceof HttpErrorResponse) {
    const path = failure.url ? new URL(failure.url, globalThis.location?.href).pathname : '';
    return `${failure.status} ${path}`.trim();
  }
  if (failure instanceof Error) return failure.message;
  const cause = (failure as { cause?: unknown } | undefined)?.cause;
  return cause ? describeFailure(cause) : 'unknown failure';
}

/** The message that the back end marked as fit to show. */
export function getGraphQlError(error: unknown): string {
  const shown = shownError(error);
  if (shown) return shown;
  console.error('GraphQL Errors:', describeFailure(error));
  return 'An error occurred.';
}

export function hasGraphQlErrorCode(error: unknown, code: GraphQlErrorCode): boolean {
  return codeOf(error) === code || graphQlErrorsOf(error).some(({ extensions }) => extensions?.code === code);
}

/** What the question was about has gone. */
export const isNotFound = (error: unknown): boolean =>
  graphQlErrorsOf(error).some(({ extensions }) => extensions?.code?.endsWith('NOT_FOUND'));

/** Why the back end refused what was sent, in its own words: a line for each field, or one text. */
export function refusalWords(failure: unknown): string | undefined {
  const isRefusal = ({ extensions }: GraphQlError) => extensions?.code === GraphQlErrorCode.VALIDATION_ERROR;
  const words = graphQlErrorsOf(failure).find(isRefusal)?.extensions?.validation ?? '';
  return (typeof words === 'string' ? words : Object.values(words).flat().join('\n')) || undefined;
}
