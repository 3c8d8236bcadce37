import { Component, inject } from '@angular/core';
import type { Details } from '@domains/client-account/consumer-account.service';
import { AssetsService } from '@core/rest/assets.service';
import { AccountPage } from '../frame/account-page';
import { AccountSectionComponent } from '../frame/account-section.component';
import { type FormsOnFile, stepMarks } from './step-marks';

/** The steps in which a client says how support is paid. */
@Component({
  selector: 'app-payment-details',
  imports: [AccountSectionComponent],
  template: `
    <app-account-section
      title="Payment details"
      countText=" section(s) to complete."
      previousLabel="Back"
      [page]="this"
      [steps]="consumerAccountService.paymentDetailsSteps"
      (previous)="navController.navigateBack('/client-account')"
    />
  `,
})
export class PaymentDetailsPage extends AccountPage<Details<'paymentDetails'>> {
  private readonly assetsService = inject(AssetsService);
  private readonly forms: FormsOnFile = { directDebitUploadFile: '', powerOfAttorneyFile: '' };

  protected async load(): Promise<Details<'paymentDetails'>> {
    await this.getAssetsData();
    return this.consumerAccountService.getConsumerDetails('paymentDetails');
  }

  protected fill(user: NonNullable<Details<'paymentDetails'>>): void {
    this.consumerAccountService.setPaymentDetailsSteps(user);
    const steps = this.consumerAccountService.paymentDetailsSteps;
    for (const [key, isDone] of stepMarks(steps.steps(), user, this.forms)) steps.update(key, { isDone });
  }

  /** What can't be looked up now stays as it was known before. */
  private async getAssetsData(): Promise<void> {
    const lookUp = async (form: keyof FormsOnFile, assetId: string) => {
      const [asset] = await this.assetsService.getAllAssets(assetId);
      this.forms[form] = asset?.attributes.file_url ?? '';
    };
    await Promise.allSettled([
      lookUp('directDebitUploadFile', 'asset_direct_debit_form'),
      lookUp('powerOfAttorneyFile', 'power_of_attorney'),
    ]);
  }
}
