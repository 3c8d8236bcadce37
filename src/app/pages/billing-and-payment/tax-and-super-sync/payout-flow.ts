import { computed, inject, type Signal } from '@angular/core';
import { AccountService } from '@core/account/account.service';

/** Whether contributions are paid out on the day of each payment, or collect in wallets. Follows the account's record. */
export function injectIsEligibleForSameDayPayout(): Signal<boolean> {
  const accountService = inject(AccountService);
  return computed(() => !!accountService.user?.profile?.eligibleForTaxAndSuperSyncSameDayPayout);
}
