import { ApplicationRef, EnvironmentInjector, inject, onIdle, runInInjectionContext, Service } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { Turns } from '../util/turns';
import { FirstScreen } from './first-screen';

/**
 * For work that nobody waits for. A phone that waits for an answer is idle, too, but whoever pressed needs it the moment
 * that the answer comes: so each piece begins only when no page and no request is on its way, and ends before the next.
 */
@Service()
export class SpareTime {
  private readonly app = inject(ApplicationRef);
  private readonly injector = inject(EnvironmentInjector);
  private readonly firstScreen = inject(FirstScreen);
  private readonly turns = new Turns();

  take<Result>(work: () => Promise<Result>): Promise<Result> {
    return this.turns.take(async () => {
      await this.firstScreen.shown;
      do {
        await this.app.whenStable();
        await runInInjectionContext(this.injector, () => onIdle());
      } while (!(await firstValueFrom(this.app.isStable)));
      return work();
    });
  }
}
