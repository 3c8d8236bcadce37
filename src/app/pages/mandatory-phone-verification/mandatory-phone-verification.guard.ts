import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { AccountService, type AccountUser } from '@core/account/account.service';
import { getGraphQlError, isRequestEnded } from '@core/api';
import { UtilityService } from '@core/overlays/utility.service';
import { stayAfter } from '@core/routes/guards';

const codePage = '/mandatory-phone-verification';

/** Leads each client to the one page of the phone check that is theirs now, and everybody else home. */
export const mandatoryPhoneVerificationGuard: CanActivateFn = async route => {
  const accountService = inject(AccountService);
  const router = inject(Router);
  const utilityService = inject(UtilityService);
  try {
    const path = pathFor(await accountService.account());
    if (path === undefined) return router.parseUrl('/tabs/home');
    return path === route.routeConfig?.path || router.parseUrl(path ? `${codePage}/${path}` : codePage);
  } catch (failure) {
    if (isRequestEnded(failure)) return stayAfter(failure, router);
    const message = getGraphQlError(failure);
    console.error(message);
    void utilityService.showErrorAlert(message);
    return router.parseUrl('/logout');
  }
};

function pathFor(account: AccountUser): string | undefined {
  if (account.accountType !== 'Consumer') return undefined;
  if (account.contactPhoneVerified) return 'success';
  if (account.approved) return undefined;
  return account.hasMaxedSmsVerificationRequests ? 'max-attempts-reached' : '';
}
