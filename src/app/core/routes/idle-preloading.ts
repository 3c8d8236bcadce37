import { EnvironmentInjector, inject, onIdle, runInInjectionContext, Service } from '@angular/core';
import type { PreloadingStrategy, Route } from '@angular/router';
import { catchError, from, type Observable, of, switchMap } from 'rxjs';
import { FirstScreen } from './first-screen';
import { Turns } from '../util/turns';

/** Loads the screens that nobody has opened yet, one by one, in moments in which the phone has nothing else to do. */
@Service()
export class IdlePreloading implements PreloadingStrategy {
  private readonly injector = inject(EnvironmentInjector);
  private readonly firstScreen = inject(FirstScreen);
  private readonly turns = new Turns();

  preload(_route: Route, load: () => Observable<unknown>): Observable<unknown> {
    const idle = this.turns.take(async () => {
      await this.firstScreen.shown;
      await runInInjectionContext(this.injector, () => onIdle());
    });
    return from(idle).pipe(
      switchMap(load),
      catchError(() => of(null)),
    );
  }
}
