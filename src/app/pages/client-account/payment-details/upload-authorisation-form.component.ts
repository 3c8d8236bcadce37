import { Component, inject, signal } from '@angular/core';
import { notice } from '@core/overlays/plain-alerts';
import { AssetsService } from '@core/rest/assets.service';
import { type AssetDetails, FileUploadComponent } from '@shared/file-upload/file-upload.component';
import { AccountStepComponent } from '../frame/account-step.component';
import { fileConfig, placeOf } from '../frame/documents';
import { PaymentStepPage } from './payment-step.page';

const assetId = 'asset_direct_debit_form';

/** Takes the signed form back. */
@Component({
  selector: 'app-upload-authorisation-form',
  imports: [AccountStepComponent, FileUploadComponent],
  template: `
    <app-account-step [page]="this" heading="Upload authorisation form">
      <p>Upload a signed copy of the form by scanning or taking a photo.</p>
      <app-file-upload
        buttonName="Upload file"
        buttonCategory="purple-500"
        buttonIcon="zv-attach-2"
        [assetDetails]="directDebitForm()"
        [fileConfig]="fileConfig"
      />
    </app-account-step>
  `,
})
export class UploadAuthorisationFormComponent extends PaymentStepPage<AssetDetails> {
  private readonly assetsService = inject(AssetsService);

  readonly step = 'uploadAuthorisationForm';
  protected readonly fileConfig = fileConfig;
  protected readonly directDebitForm = signal(placeOf(assetId));

  next(): Promise<void> {
    return this.submit({ check: () => !!this.directDebitForm().file_url });
  }

  protected async load(): Promise<AssetDetails> {
    return placeOf(assetId, await this.assetsService.getAllAssets(assetId));
  }

  protected fill(form: AssetDetails): void {
    this.directDebitForm.set(form);
  }

  protected override tellIncomplete(): Promise<unknown> {
    return this.overlays.alert(notice('Invalid Data', 'Please upload authorization form'));
  }
}
