import { inject, Service } from '@angular/core';
import { Store } from '@ngrx/store';
import { catchError, defer, filter, firstValueFrom, map, type Observable, of, take, tap, timeout } from 'rxjs';
import { isDeepEqual } from '../util/equality';
import {
  allOff,
  featureFlagActions,
  type FeatureFlagAttributes,
  featureFlagFeature,
  type FeatureFlags,
} from './feature-flag.store';

export type { FeatureFlagAttributes, FeatureFlags } from './feature-flag.store';

const place = 'FeatureFlagFacade.isFeatureEnabled';
const timeoutMs = 8000;

/** Tells which features are on. There is always an answer: what nobody can tell is off. */
@Service()
export class FeatureFlagFacade {
  private readonly store = inject(Store);

  isFeatureEnabled$(
    keys: string[],
    attributes: FeatureFlagAttributes = {},
    trigger: string = place,
  ): Observable<FeatureFlags> {
    return defer(() => this.answer([...new Set(keys)].sort(), structuredClone(attributes), trigger)).pipe(
      timeout(timeoutMs),
      catchError((error: unknown) => {
        console.error(place, error, keys, attributes);
        return of(allOff(keys));
      }),
    );
  }

  isFeatureEnabled(keys: string[], attributes?: FeatureFlagAttributes, trigger?: string): Promise<FeatureFlags> {
    return firstValueFrom(this.isFeatureEnabled$(keys, attributes, trigger));
  }

  private answer(featureKeys: string[], attributes: FeatureFlagAttributes, trigger: string): Observable<FeatureFlags> {
    const featureFlagKeysHash = hashOf(featureKeys.join(',') + JSON.stringify(attributes));
    const hasAttributes = Object.keys(attributes).length > 0;
    return this.store.select(featureFlagFeature.selectFeatureFlagState).pipe(
      map(({ flags, requests }) => {
        const answered = featureKeys.filter(key => {
          const record = flags[key];
          return (
            record && Date.now() <= record.expiry && (!hasAttributes || isDeepEqual(record.attributes, attributes))
          );
        });
        return { flags, isComplete: answered.length === featureKeys.length, isAsked: featureFlagKeysHash in requests };
      }),
      tap(({ isComplete, isAsked }) => {
        if (isComplete || isAsked) return;
        this.store.dispatch(
          featureFlagActions.fetchFeatureFlags({ trigger, featureKeys, attributes, featureFlagKeysHash }),
        );
      }),
      filter(({ isComplete }) => isComplete),
      take(1),
      map(({ flags }) => Object.fromEntries(featureKeys.map(key => [key, flags[key]!.enabled]))),
    );
  }
}

/** A short name for a question. */
export function hashOf(text: string): string {
  let hash = 0;
  for (let index = 0; index < text.length; index++) hash = (Math.imul(hash, 31) + text.charCodeAt(index)) | 0;
  return `hash${hash < 0 ? 1 : 0}${String(Math.abs(hash)).padStart(15, '0')}`;
}
