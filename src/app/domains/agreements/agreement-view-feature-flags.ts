import { FeatureFlagKey } from '@core/flags/feature-flag-key';
import { createFeatureFlagResolveData } from '@core/flags/feature-flag.resolver';

/** For the pages that show an agreement, or the job behind one. */
export const AGREEMENT_VIEW_FEATURE_FLAGS = createFeatureFlagResolveData([
  FeatureFlagKey.PAYMENTS_INCLUDE_ZELVO_FEE_IN_TRANSPORT_COST,
]);
