import { Component, inject, type OnInit, signal } from '@angular/core';
import { AccountService } from '@core/account/account.service';
import { describeFailure } from '@core/api';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { NavController } from '@ionic/angular/nav-controller';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { CleanSlateContainerComponent } from '@shared/clean-slate/clean-slate-container.component';
import { IonIcon } from '@shared/icons/icon.component';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';
import { TaxAndSuperSyncService } from './tax-and-super-sync/tax-and-super-sync.service';

/** The menu of a worker's money tools. */
@Component({
  selector: 'app-billing-and-payment',
  imports: [
    CleanSlateComponent,
    CleanSlateContainerComponent,
    IonContent,
    IonIcon,
    IonItem,
    IonLabel,
    PageHeaderComponent,
  ],
  templateUrl: './billing-and-payment.component.html',
  styleUrl: './billing-and-payment.component.scss',
})
export class BillingAndPaymentComponent implements OnInit {
  private readonly accountService = inject(AccountService);
  private readonly analyticsService = inject(AnalyticsService);
  private readonly navController = inject(NavController);
  private readonly taxAndSuperSyncService = inject(TaxAndSuperSyncService);

  protected readonly isEligibleForTaxAndSuperSync = signal(false);

  protected get isOfferShown(): boolean {
    return !!this.accountService.user?.radezuvUveOffer?.showModal;
  }

  async ngOnInit(): Promise<void> {
    try {
      this.isEligibleForTaxAndSuperSync.set(await this.taxAndSuperSyncService.isUserEligibleForTaxAndSuperSync());
    } catch (failure) {
      console.error('Nobody can tell whether this person may use Tax & super sync.', describeFailure(failure));
    }
  }

  protected open(path: string, pageName?: string): void {
    if (pageName) this.triggerPageEvent(pageName);
    void this.navController.navigateForward(`/accounts/billingpayment/${path}`);
  }

  private triggerPageEvent(name: string): void {
    this.analyticsService.page(name, {}, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
  }
}
