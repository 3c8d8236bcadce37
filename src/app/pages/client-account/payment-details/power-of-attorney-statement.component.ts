import { Component, inject, signal } from '@angular/core';
import { AssetsService } from '@core/rest/assets.service';
import { type AssetDetails, FileUploadComponent } from '@shared/file-upload/file-upload.component';
import { AccountStepComponent } from '../frame/account-step.component';
import { fileConfig, placeOf } from '../frame/documents';
import { PaymentStepPage } from './payment-step.page';

const assetId = 'power_of_attorney';

/** For those who give somebody else's bank account. */
@Component({
  selector: 'app-power-of-attorney-statement',
  imports: [AccountStepComponent, FileUploadComponent],
  template: `
    <app-account-step [page]="this" heading="Power of attorney statement (optional)">
      <p>
        Upload a power of attorney statement if the person managing this account is entering the direct debit details on
        behalf of the participant.
      </p>
      <app-file-upload buttonName="Upload file" [assetDetails]="powerOfAttorney()" [fileConfig]="fileConfig" />
    </app-account-step>
  `,
})
export class PowerOfAttorneyStatementComponent extends PaymentStepPage<AssetDetails> {
  private readonly assetsService = inject(AssetsService);

  readonly step = 'powerOfAttorney';
  protected readonly fileConfig = fileConfig;
  protected readonly powerOfAttorney = signal(placeOf(assetId));

  next(): Promise<unknown> {
    return this.openNext();
  }

  protected async load(): Promise<AssetDetails> {
    return placeOf(assetId, await this.assetsService.getAllAssets(assetId));
  }

  protected fill(statement: AssetDetails): void {
    this.powerOfAttorney.set(statement);
  }
}
