import { Component, inject, input } from '@angular/core';
import { LoaderService } from '@core/overlays/loader.service';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { ButtonComponent } from '@shared/button/button.component';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';
import { WalletDialogs } from '../wallet-dialogs.service';

@Component({
  selector: 'app-tax-and-super-sync-header',
  imports: [ButtonComponent, IonButtons, PageHeaderComponent],
  template: `
    <app-page-header
      title="Tax & super sync"
      backTo="/accounts/billingpayment"
      [backLabel]="backbuttonAriaLabel()"
      [isLoading]="loaderService.isLoadingInProgress"
    >
      <ion-buttons slot="end">
        <zelvo-button category="clear-purple" icon="zv-info-fill" ariaLabel="Help" (onClick)="openHelp()"
          ><span class="text">Help</span></zelvo-button
        >
      </ion-buttons>
    </app-page-header>
  `,
  styles: `
    :host {
      display: contents;
    }
    .text {
      font-size: min(1rem, 5vw);
    }
  `,
})
export class TaxAndSuperSyncHeaderComponent {
  private readonly analyticsService = inject(AnalyticsService);
  private readonly dialogs = inject(WalletDialogs);
  protected readonly loaderService = inject(LoaderService);

  readonly backbuttonAriaLabel = input('Back to billing and payment');

  protected openHelp(): void {
    const properties = { object_type: 'link', object: 'tax_and_super_sync_help' };
    this.analyticsService.track('Clicked', properties, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
    void this.openTaxAndSuperSyncSummary();
  }

  private openTaxAndSuperSyncSummary(): Promise<void> {
    return this.dialogs.showHelp();
  }
}
