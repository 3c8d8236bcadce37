import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { AccountService } from '@core/account/account.service';
import { Phone } from '@core/device/phone';
import { NavController } from '@ionic/angular/nav-controller';
import { filter } from 'rxjs';

/** For the pages on which a client waits: the support line may verify the number meanwhile. */
export function goOnOnceVerified(): void {
  const accountService = inject(AccountService);
  const navController = inject(NavController);
  // During the call no live message reaches an app in the background.
  inject(Phone)
    .resume$.pipe(takeUntilDestroyed())
    .subscribe(() => void accountService.account(true).catch(() => {}));
  accountService.user$
    .pipe(
      filter(user => !!user?.contactPhoneVerified),
      takeUntilDestroyed(),
    )
    .subscribe(() => void navController.navigateRoot('/mandatory-phone-verification/success', { replaceUrl: true }));
}
