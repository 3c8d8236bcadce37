import { HttpErrorResponse } from '@angular/common/http';
import { graphQlErrorsOf } from './graphql-errors';

/**
 * A failure as the log may hold it: status and path, or the codes of a query's errors. The full address can carry a token
 * or a code, headers, body and messages more of that kind.
 */
export function describeFailure(failure: unknown): string {
  const codes = graphQlErrorsOf(failure).map(({ extensions }) => extensions?.code ?? 'without a code');
  if (codes.length) return `GraphQL errors: ${codes.join(', ')}`;
  if (!(failure instanceof HttpErrorResponse)) return failure instanceof Error ? failure.message : 'unknown failure';
  const path = failure.url ? new URL(failure.url, globalThis.location?.href).pathname : '';
  return `${failure.status} ${path}`.trim();
}
