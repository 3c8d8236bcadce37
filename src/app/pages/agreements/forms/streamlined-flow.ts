import { inject, type Signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FeatureFlagFacade } from '@core/flags/feature-flag.facade';
import { FeatureFlagKey } from '@core/flags/feature-flag-key';
import { map } from 'rxjs';

/** Whether the calmer look of new agreements is on. Nothing until the answer has come. */
export function injectStreamlinedFlow(): Signal<boolean | undefined> {
  const key = FeatureFlagKey.NETWORKERS_STREAMLINE_NEW_AGREEMENT_CREATION_ON_MOBILE;
  return toSignal(
    inject(FeatureFlagFacade)
      .isFeatureEnabled$([key])
      .pipe(map(flags => !!flags[key])),
  );
}
