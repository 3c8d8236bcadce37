import { Component, inject, input } from '@angular/core';
import { LoaderService } from '@core/overlays/loader.service';
import { ModalDialogService } from '@core/overlays/modal-dialog.service';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { IonBackButton } from '@ionic/angular/ion-back-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '@shared/button/button.component';

@Component({
  selector: 'app-tax-and-super-sync-header',
  imports: [ButtonComponent, IonBackButton, IonButtons, IonProgressBar, IonTitle, IonToolbar],
  template: `
    <ion-toolbar>
      <ion-buttons slot="start">
        <ion-back-button
          defaultHref="/accounts/billingpayment"
          icon="zv-arrow-ios-backward"
          [attr.aria-label]="backbuttonAriaLabel()"
        />
      </ion-buttons>
      <ion-title><h1>Tax & super sync</h1></ion-title>
      <ion-buttons slot="end">
        <zelvo-button category="clear-purple" icon="zv-info-fill" ariaLabel="Help" (onClick)="openHelp()"
          ><span class="text">Help</span></zelvo-button
        >
      </ion-buttons>
      @if (loaderService.isLoadingInProgress) {
        <ion-progress-bar type="indeterminate" aria-label="Loading" />
      }
    </ion-toolbar>
  `,
  styles: `
    /* The title needs the room. */
    ion-title {
      padding-inline-end: 0;
    }
    .text {
      font-size: min(1rem, 5vw);
    }
  `,
})
export class TaxAndSuperSyncHeaderComponent {
  private readonly analyticsService = inject(AnalyticsService);
  private readonly modalDialogService = inject(ModalDialogService);
  protected readonly loaderService = inject(LoaderService);

  readonly backbuttonAriaLabel = input('Back to billing and payment');

  protected openHelp(): void {
    const properties = { object_type: 'link', object: 'tax_and_super_sync_help' };
    this.analyticsService.track('Clicked', properties, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
    void this.openTaxAndSuperSyncSummary();
  }

  private async openTaxAndSuperSyncSummary(): Promise<void> {
    const { TaxAndSuperSyncSummaryModalComponent: component } = await import('./summary-modal.component');
    this.modalDialogService.addDialogToQueue({ component });
  }
}
