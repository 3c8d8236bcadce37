import { inject, Service } from '@angular/core';
import { Actions, createEffect, ofType, type OnInitEffects } from '@ngrx/effects';
import { catchError, distinctUntilChanged, filter, map, mergeMap, of, pairwise, switchMap, takeUntil } from 'rxjs';
import { AuthService } from '../session';
import { FeatureFlagStoreDataService } from './feature-flag-store-data.service';
import { featureFlagActions } from './feature-flag.store';

const { fetchFeatureFlags, initState, resetState, setFailedFeatureFlags, setFeatureFlags } = featureFlagActions;

@Service()
export class FeatureFlagEffects implements OnInitEffects {
  private readonly actions = inject(Actions);
  private readonly auth = inject(AuthService);
  private readonly featureFlagStoreDataService = inject(FeatureFlagStoreDataService);

  /** An answer that comes after the cache was emptied belongs to the person who has left. */
  readonly getFeatureFlags = createEffect(() =>
    this.actions.pipe(
      ofType(fetchFeatureFlags),
      mergeMap(({ featureKeys, attributes, featureFlagKeysHash }) =>
        this.featureFlagStoreDataService.fetchFeatureFlags(featureKeys, attributes).pipe(
          map(featureFlags => {
            const trigger = 'FeatureFlagEffects.getFeatureFlags.map';
            return setFeatureFlags({ trigger, featureFlags, attributes, featureFlagKeysHash });
          }),
          catchError(() => {
            const trigger = 'FeatureFlagEffects.getFeatureFlags.catchError';
            return of(setFailedFeatureFlags({ trigger, featureKeys, attributes, featureFlagKeysHash }));
          }),
          takeUntil(this.actions.pipe(ofType(resetState))),
        ),
      ),
    ),
  );

  readonly clearAfterSignOut = createEffect(() =>
    this.actions.pipe(
      ofType(initState),
      switchMap(() => this.auth.isUserLoggedIn$),
      distinctUntilChanged(),
      pairwise(),
      filter(([was, is]) => was && !is),
      map(() => resetState({ trigger: 'FeatureFlagEffect.resetState' })),
    ),
  );

  ngrxOnInitEffects() {
    return initState({ trigger: 'FeatureFlagEffects.ngrxOnInitEffects' });
  }
}
