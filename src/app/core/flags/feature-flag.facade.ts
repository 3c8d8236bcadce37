import { Service } from '@angular/core';
import { firstValueFrom, type Observable, of } from 'rxjs';

export type FeatureFlagAttributes = Record<string, unknown>;
export type FeatureFlags = Record<string, boolean>;

@Service()
export class FeatureFlagFacade {
  isFeatureEnabled$(keys: string[], _attributes: FeatureFlagAttributes = {}): Observable<FeatureFlags> {
    return of(Object.fromEntries(keys.map(key => [key, false])));
  }

  isFeatureEnabled(keys: string[], attributes?: FeatureFlagAttributes): Promise<FeatureFlags> {
    return firstValueFrom(this.isFeatureEnabled$(keys, attributes));
  }
}
