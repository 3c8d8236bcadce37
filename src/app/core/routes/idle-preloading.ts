import { inject, Service } from '@angular/core';
import type { PreloadingStrategy, Route } from '@angular/router';
import { catchError, from, type Observable, of, switchMap } from 'rxjs';
import { AuthService } from '../session';
import { Turns } from '../util/turns';
import { userGuard } from './guards';
import { SpareTime } from './spare-time';

/** Behind them lies Home, where a sign-in leads. */
const tabs = 'tabs';

/** Only those who build the app look at it. */
const catalogue = 'developer-handbook';

/** Who asked their browser to save data pays for each screen, and may never open it. */
const savesData = () => !!(navigator as { connection?: { saveData?: boolean } }).connection?.saveData;

/** Loads the screens that nobody has opened yet, one by one, while the phone has nothing else to do. */
@Service()
export class IdlePreloading implements PreloadingStrategy {
  private readonly auth = inject(AuthService);
  private readonly spareTime = inject(SpareTime);
  private readonly turns = new Turns();

  preload(route: Route, load: () => Observable<unknown>): Observable<unknown> {
    // The router asks again after each navigation.
    if (!this.isWithinReach(route)) return of(null);
    // `load` ends only with all that lies within the module, which has to wait for its turn as well.
    const fetch = async () => void (await (route.loadChildren ?? route.loadComponent)?.());
    // One at a time stands in line for spare time: other work needn't wait for all of them.
    return from(this.turns.take(() => this.spareTime.take(fetch))).pipe(
      switchMap(load),
      catchError(() => of(null)),
    );
  }

  private isWithinReach({ path, canActivate = [] }: Route): boolean {
    if (path === catalogue || savesData()) return false;
    return this.auth.isUserLoggedIn() || path === tabs || !canActivate.includes(userGuard);
  }
}
