import type { HttpErrorResponse } from '@angular/common/http';
import { actionFailed, noConnection } from '@core/overlays/texts';

/** What to say after a sign-in that failed. That something typed is wrong, only the back end knows. */
export function signInFailed(failure: unknown, refusal: string) {
  const { status } = failure as Partial<HttpErrorResponse>;
  const isRefused = !!status && status < 500;
  return { header: 'Login Error', message: isRefused ? refusal : status ? actionFailed : noConnection };
}
