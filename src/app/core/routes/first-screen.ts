import { EnvironmentInjector, inject, onIdle, runInInjectionContext, Service } from '@angular/core';

const patienceMs = 10_000;

/** What the first screen can do without waits until it stands: on an older phone each file and request delays it. */
@Service()
export class FirstScreen {
  private readonly injector = inject(EnvironmentInjector);
  private begin!: () => void;
  /** A screen that never comes must not keep an update away that would mend it. */
  readonly shown = new Promise<void>(resolve => {
    this.begin = resolve;
    setTimeout(resolve, patienceMs);
  });

  /** The screen is in place, but not yet painted. */
  async tellReady(): Promise<void> {
    await runInInjectionContext(this.injector, () => onIdle());
    this.begin();
  }
}
