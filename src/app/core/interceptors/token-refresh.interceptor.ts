import type { HttpInterceptorFn } from '@angular/common/http';
import { inject } from '@angular/core';
import { catchError, EMPTY, from, switchMap, takeUntil, throwError } from 'rxjs';
import { isRequestEnded } from '../api/graphql-errors';
import { AuthService } from '../session';

/**
 * A request with a token belongs to the session. It leaves with a token that is still valid, and when the session ends it
 * ends too, without an answer and without a failure.
 */
export const tokenRefreshInterceptor: HttpInterceptorFn = (request, next) => {
  // A visitor's requests carry an empty token.
  if (!/^Bearer \S/.test(request.headers.get('Authorization') ?? '')) return next(request);
  const auth = inject(AuthService);
  return from(auth.getValidToken()).pipe(
    switchMap(token => (token ? next(request.clone({ setHeaders: { Authorization: `Bearer ${token}` } })) : EMPTY)),
    catchError(failure => (isRequestEnded(failure) ? EMPTY : throwError(() => failure))),
    takeUntil(auth.sessionEnded$),
  );
};
