import { Component, inject, input } from '@angular/core';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { NavController } from '@ionic/angular/nav-controller';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import type { CalculationType } from './super-annuation.service';

/** Tells who reckons what to set aside that it can be done for them. */
@Component({
  selector: 'app-discover-tax-and-super-sync',
  imports: [BannerComponent, ButtonComponent],
  template: `
    <zelvo-banner category="headed-banner" heading="Discover Tax & super sync" headingType="h2" [canClose]="false">
      <p class="content">
        Want to set aside <strong>{{ walletType() }}</strong> from your pay automatically?
      </p>
      <zelvo-button
        class="controls"
        category="outline"
        expand="block"
        (onClick)="triggerSegmentOnNavigateToTaxAndSuperSync()"
        >Get started</zelvo-button
      >
    </zelvo-banner>
  `,
})
export class DiscoverTaxAndSuperSyncComponent {
  private readonly analytics = inject(AnalyticsService);
  private readonly navController = inject(NavController);

  readonly walletType = input.required<CalculationType>();

  protected triggerSegmentOnNavigateToTaxAndSuperSync(): void {
    const properties = { object_type: 'banner_cta', object: 'tax_and_super_sync_adoption_banner' };
    this.analytics.track('Clicked', properties, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
    void this.navController.navigateForward('/accounts/billingpayment/tax-and-super-sync');
  }
}
