import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter } from 'rxjs';
import { AuthService } from './auth.service';

/** For what one person leaves behind and the next on this phone must not find. Also runs when nobody is signed in yet. */
export function forgetAtSignOut(forget: () => void): void {
  inject(AuthService)
    .isUserLoggedIn$.pipe(
      filter(isLoggedIn => !isLoggedIn),
      takeUntilDestroyed(),
    )
    .subscribe(forget);
}
