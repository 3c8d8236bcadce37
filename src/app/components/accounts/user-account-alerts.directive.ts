import { Directive, inject } from '@angular/core';
import { OverlaysService } from '@core/overlays/overlays.service';
import { FirebaseAnalyticsService } from '@core/services/analytics/firebase-analytics.service';
import { SingleFlight } from '@core/util/single-flight';

/** Opens the page on which people choose what they hear about by e-mail. */
@Directive({ selector: '[appUserAccountAlerts]', host: { '(click)': 'onClick()' } })
export class UserAccountAlertsDirective {
  private readonly overlays = inject(OverlaysService);
  private readonly firebaseAnalyticsService = inject(FirebaseAnalyticsService);
  private readonly opening = new SingleFlight();

  protected onClick(): void {
    void this.opening.run(() => this.viewEmailAlerts());
  }

  private async viewEmailAlerts(): Promise<void> {
    const { AlertsPage } = await import('@pages/accounts/alerts/alerts.page');
    void this.firebaseAnalyticsService.logScreenEvent('Account alerts');
    await this.overlays.modal({ component: AlertsPage, cssClass: 'fullpage-modal' });
  }
}
