import { inject } from '@angular/core';
import type { ResolveFn } from '@angular/router';
import { AccountService, type AccountUser } from '@core/account/account.service';

/** Home opens with the person's name on it, and also when that can't be had. */
export const HomeUserResolver: ResolveFn<AccountUser | null> = () =>
  inject(AccountService)
    .account()
    .catch(() => null);
