import { HttpErrorResponse } from '@angular/common/http';

/**
 * A failure as the log may hold it: status and path. The full address can carry a token or a code, headers and body
 * more of that kind.
 */
export function describeFailure(failure: unknown): string {
  if (!(failure instanceof HttpErrorResponse)) return failure instanceof Error ? failure.message : 'unknown failure';
  const path = failure.url ? new URL(failure.url, globalThis.location?.href).pathname : '';
  return `${failure.status} ${path}`.trim();
}
