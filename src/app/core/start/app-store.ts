import {
  createEnvironmentInjector,
  EnvironmentInjector,
  type EnvironmentProviders,
  inject,
  InjectionToken,
  provideEnvironmentInitializer,
  Service,
} from '@angular/core';
import { Actions, EffectSources, EffectsRunner } from '@ngrx/effects';
import { provideStore, Store } from '@ngrx/store';

/** The slices of the store, and the effects that work on them. */
export const storeParts = new InjectionToken<EnvironmentProviders[]>('parts of the store');

/** Holds the state store, which begins when somebody first asks for it: the login screen stands sooner without. */
@Service()
export class AppStore {
  private readonly injector = inject(EnvironmentInjector);
  private readonly parts = inject(storeParts);
  private store?: Store;

  get(): Store {
    if (!this.store) this.begin();
    return this.store!;
  }

  private begin(): void {
    const strict = {
      strictStateImmutability: true,
      strictActionImmutability: true,
      strictStateSerializability: true,
      strictActionSerializability: true,
    };
    createEnvironmentInjector(
      [
        provideStore({}, { runtimeChecks: strict }),
        // The app's own injector would look for the store among its own.
        [Actions, EffectSources, EffectsRunner],
        // Before the effects, which ask for the store while they begin.
        provideEnvironmentInitializer(() => (this.store = inject(Store))),
        ...this.parts,
      ],
      this.injector,
    );
  }
}
