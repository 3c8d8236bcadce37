import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { AuthService } from '@core/session';
import { combineLatest, filter, firstValueFrom } from 'rxjs';
import { RegisterService } from './register.service';

const AllowedDirectLandingPages = ['consumer/who', 'worker/worker-type', 'worker/worker-expectation-management'];

/** The sign-up is for visitors, and begins at its beginning. */
export const RegisterGuard: CanActivateFn = async ({ url }) => {
  const auth = inject(AuthService);
  const router = inject(Router);
  const registerService = inject(RegisterService);

  const [, isLoggedIn] = await firstValueFrom(
    combineLatest([auth.isInitialised$, auth.isUserLoggedIn$]).pipe(filter(([isInitialised]) => isInitialised)),
  );
  // Signed-in people stay where they are; when the app starts here, they are nowhere yet.
  if (isLoggedIn) return router.lastSuccessfulNavigation() ? false : router.parseUrl('/');
  if (AllowedDirectLandingPages.includes(url.map(({ path }) => path).join('/'))) return true;
  return Object.keys(registerService.get()).length > 0 || router.parseUrl('/login');
};
