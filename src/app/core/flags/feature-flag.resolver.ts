import { inject } from '@angular/core';
import type { Data, ResolveFn } from '@angular/router';
import { map, type Observable } from 'rxjs';
import { type FeatureFlagAttributes, FeatureFlagFacade, type FeatureFlags } from './feature-flag.facade';

interface FeatureFlagResolveData {
  featureKeys: string[];
  attributes: FeatureFlagAttributes;
}

/** The value that a route puts under `resolveFeatureFlags` in its data, for the resolver below. */
export const createFeatureFlagResolveData = (
  featureKeys: string[],
  attributes: FeatureFlagAttributes = {},
): FeatureFlagResolveData => ({ featureKeys, attributes: { ...attributes } });

/** Bound as a route's `featureFlags`: the route opens once the flags that it names are known. */
export const FeatureFlagResolver: ResolveFn<FeatureFlags> = ({ data }) => {
  const { featureKeys, attributes } = (data['resolveFeatureFlags'] ?? {}) as Partial<FeatureFlagResolveData>;
  return featureKeys ? inject(FeatureFlagFacade).isFeatureEnabled$(featureKeys, attributes) : {};
};

export const selectResolvedFeatureFlags = (data: Observable<Data>): Observable<FeatureFlags> =>
  data.pipe(map(({ featureFlags }) => featureFlags as FeatureFlags));
