import { inject } from '@angular/core';
import { OverlaysService } from '@core/overlays/overlays.service';
import { FirebaseAnalyticsService } from '@core/services/analytics/firebase-analytics.service';
import { SingleFlight } from '@core/util/single-flight';

/** Made once as a field: opens the page for e-mail address and password, which stay when an account changes hands. */
export function injectUpdateDetails(): () => Promise<void> {
  const overlays = inject(OverlaysService);
  const firebaseAnalyticsService = inject(FirebaseAnalyticsService);
  const opening = new SingleFlight();
  return () =>
    opening.run(async () => {
      const { CredentialsPage } = await import('@pages/accounts/credentials/credentials.page');
      void firebaseAnalyticsService.logScreenEvent('Account credentials');
      await overlays.modal({ component: CredentialsPage, cssClass: 'fullpage-modal' });
    });
}
