import type { HttpInterceptorFn } from '@angular/common/http';
import { inject } from '@angular/core';
import { catchError, EMPTY, from, switchMap } from 'rxjs';
import { AuthService } from '../session';

/** Renews a token that has run out before the request that carries it leaves. A failed renewal has ended the session. */
export const tokenRefreshInterceptor: HttpInterceptorFn = (request, next) => {
  if (!request.headers.has('Authorization')) return next(request);
  const auth = inject(AuthService);
  if (!auth.isUserLoggedIn() || auth.isUserLoggedIn(true)) return next(request);
  const renewed = from(auth.refreshToken()).pipe(
    catchError(() => {
      console.log('Session expired. Please login to continue.');
      return EMPTY;
    }),
  );
  return renewed.pipe(
    switchMap(() => {
      const token = auth.getUser()?.custom.authentication_token;
      return next(request.clone({ setHeaders: { Authorization: `Bearer ${token}` } }));
    }),
  );
};
