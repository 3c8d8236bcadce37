import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { AccountService, type AccountUser } from '@core/account/account.service';
import { graphQlErrorsOf } from '@core/api';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectStayAfter } from '@core/routes/guards';

const codePage = '/mandatory-phone-verification';

/** Leads each client to the one page of the phone check that is theirs now, and everybody else home. */
export const mandatoryPhoneVerificationGuard: CanActivateFn = async route => {
  const accountService = inject(AccountService);
  const router = inject(Router);
  const stayAfter = injectStayAfter();
  const overlays = inject(OverlaysService);
  try {
    const path = pathFor(await accountService.account());
    if (path === undefined) return router.parseUrl('/tabs/home');
    return path === route.routeConfig?.path || router.parseUrl(path ? `${codePage}/${path}` : codePage);
  } catch (failure) {
    // A bad line is no reason to sign anybody out.
    if (!graphQlErrorsOf(failure).length) return stayAfter(failure);
    void overlays.tellFailure(failure);
    return router.parseUrl('/logout');
  }
};

function pathFor(account: AccountUser): string | undefined {
  if (account.accountType !== 'Consumer') return undefined;
  if (account.contactPhoneVerified) return 'success';
  if (account.approved) return undefined;
  return account.hasMaxedSmsVerificationRequests ? 'max-attempts-reached' : '';
}
