import { inject } from '@angular/core';
import { type CanActivateFn, type GuardResult, type RedirectFunction, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import {
  catchError,
  combineLatest,
  filter,
  firstValueFrom,
  from,
  map,
  of,
  switchMap,
  take,
  timeout,
  TimeoutError,
} from 'rxjs';
import { AccountService, type AccountUser } from '../account/account.service';
import { describeFailure, GraphQlErrorCode, hasGraphQlErrorCode } from '../api';
import { OverlaysService } from '../overlays/overlays.service';
import { AuthService } from '../session';
import { redirectRoot } from './root-nav-controller';

const sessionKnownMs = 30_000;
const maintenancePath = '/maintenance-downtime';

/** An address that ends before any page of its feature leads where unknown addresses lead. */
export const pageGuard: CanActivateFn = route => {
  let last = route;
  while (last.firstChild) last = last.firstChild;
  const { component, loadComponent } = last.routeConfig ?? {};
  return !!(component ?? loadComponent) || inject(Router).parseUrl('/tabs/home');
};

/** Somebody's session must be on the device; whether the back end still knows it is the next guard's question. */
export const userGuard: CanActivateFn = async () => {
  const auth = inject(AuthService);
  const navController = inject(NavController);
  const router = inject(Router);
  if (!(await readSession(auth))) return router.parseUrl(maintenancePath);
  if (auth.isUserLoggedIn()) return true;
  void navController.navigateRoot('/login');
  return false;
};

/** Waits until the session is known, and holds back clients whose mobile number still has to be verified. */
export const appInitGuard: CanActivateFn = () => {
  const auth = inject(AuthService);
  const accountService = inject(AccountService);
  const router = inject(Router);
  const stayAfter = injectStayAfter();
  const to = (path: string) => router.parseUrl(path);

  return combineLatest([auth.isInitialised$, auth.isUserLoggedIn$]).pipe(
    filter(([isInitialised]) => isInitialised),
    take(1),
    timeout(sessionKnownMs),
    switchMap(([, isLoggedIn]) => (isLoggedIn ? from(loadAccount(accountService, auth)) : of(null))),
    map((account): GuardResult => {
      if (!account) return redirectRoot(router, '/login');
      return mustVerifyPhone(account) ? to('/mandatory-phone-verification') : true;
    }),
    catchError((failure: unknown) => {
      if (failure instanceof TimeoutError) {
        console.error('The session was not known 30 seconds after the app loaded.');
        return of(to(maintenancePath));
      }
      return of(stayAfter(failure));
    }),
  );
};

/** By the phone's clock, which may be wrong, a token can be valid that the back end takes for run out. */
async function loadAccount(accountService: AccountService, auth: AuthService): Promise<AccountUser> {
  try {
    return await accountService.account();
  } catch (failure) {
    if (!hasGraphQlErrorCode(failure, GraphQlErrorCode.AUTHENTICATION_ERROR)) throw failure;
    await auth.refreshToken();
    return accountService.account();
  }
}

/**
 * For a guard whose question may fail: the answer that it gives then. Whoever stays learns why. Before the first screen
 * there is nothing to stay on.
 */
export function injectStayAfter(): (failure: unknown) => GuardResult {
  const auth = inject(AuthService);
  const overlays = inject(OverlaysService);
  const router = inject(Router);
  return failure => {
    if (!auth.isUserLoggedIn()) return redirectRoot(router, '/login'); // the question ended the session
    console.error('A guard could not decide:', describeFailure(failure));
    if (router.lastSuccessfulNavigation()) {
      void overlays.tellFailure(failure);
      return false;
    }
    const isSignedOut = hasGraphQlErrorCode(failure, GraphQlErrorCode.AUTHENTICATION_ERROR);
    return router.parseUrl(isSignedOut ? '/logout' : maintenancePath);
  };
}

/** Home, or the login screen at once: on the way home a signed-out person would wait for the whole home tab. */
export const firstPage: RedirectFunction = async () => {
  const auth = inject(AuthService);
  if (!(await readSession(auth))) return maintenancePath;
  return auth.isUserLoggedIn() ? 'tabs/home' : 'login';
};

export const logoutGuard: CanActivateFn = async () => {
  const router = inject(Router);
  await inject(AuthService).logout();
  return redirectRoot(router, '/login');
};

/** When the device can't be read now, the session in memory still counts. False when there is none: nobody knows yet. */
function readSession(auth: AuthService): Promise<boolean> {
  return firstValueFrom(
    from(auth.loadCachedUser()).pipe(
      map(() => true),
      timeout({ first: sessionKnownMs, with: () => of(auth.isUserLoggedIn()) }),
      catchError((failure: unknown) => {
        console.error('The stored session could not be read:', failure);
        return of(auth.isUserLoggedIn());
      }),
    ),
  );
}

function mustVerifyPhone({ accountType, contactPhoneVerified, approved }: AccountUser): boolean {
  return accountType === 'Consumer' && !contactPhoneVerified && !approved;
}
