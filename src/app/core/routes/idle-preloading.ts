import { EnvironmentInjector, inject, onIdle, runInInjectionContext, Service } from '@angular/core';
import type { PreloadingStrategy, Route } from '@angular/router';
import { catchError, from, type Observable, of, switchMap } from 'rxjs';
import { Turns } from '../util/turns';

/**
 * Loads the screens that nobody has opened yet, one by one, while the phone has nothing else to do. All at once they keep
 * an older phone busy for seconds, just when somebody wants to sign in.
 */
@Service()
export class IdlePreloading implements PreloadingStrategy {
  private readonly injector = inject(EnvironmentInjector);
  private readonly turns = new Turns();

  preload({ loadChildren, loadComponent }: Route, load: () => Observable<unknown>): Observable<unknown> {
    // `load` ends only with all that lies within the module, which has to wait for its turn as well.
    const turn = this.turns.take(async () => {
      await runInInjectionContext(this.injector, () => onIdle());
      await (loadChildren ?? loadComponent)?.();
    });
    return from(turn).pipe(
      switchMap(load),
      catchError(() => of(null)),
    );
  }
}
