import { HttpErrorResponse } from '@angular/common/http';
import { catchError, type Observable, throwError } from 'rxjs';

const withoutAnswer = [0, 502, 504];

/** On a phone, a request that never got an answer fails without a status; in a browser the status is 0. */
export const markLost = <Answer>(request: Observable<Answer>): Observable<Answer> =>
  request.pipe(
    catchError(failure =>
      throwError(() =>
        (failure as Partial<HttpErrorResponse>).status === undefined
          ? new HttpErrorResponse({ status: 0, error: failure })
          : failure,
      ),
    ),
  );

/** Whether the answer was lost on its way, so that nobody here knows if the back end did what it was asked to do. */
export function isLost(failure: unknown): boolean {
  if (failure instanceof HttpErrorResponse) return withoutAnswer.includes(failure.status);
  const cause = (failure as { cause?: unknown } | undefined)?.cause;
  return !!cause && isLost(cause);
}
