import { Component, inject, signal } from '@angular/core';
import { AppConfig } from '@core/config/app-config';
import { notice } from '@core/overlays/plain-alerts';
import { UtilityService } from '@core/overlays/utility.service';
import { AssetsService } from '@core/rest/assets.service';
import { ButtonComponent } from '@shared/button/button.component';
import { type AssetDetails, FileUploadComponent } from '@shared/file-upload/file-upload.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { AccountStepComponent } from '../frame/account-step.component';
import { fileConfig, placeOf } from '../frame/documents';
import { PaymentStepPage } from './payment-step.page';

interface Letter {
  /** The whole letter. */
  full: AssetDetails;
  pages: AssetDetails[];
}

const assetIds = [1, 2, 3].map(number => `asset_payment_method_document_${number}`);

/** Stored pages first, then a place for more while there is one. */
export function letterOf([full, second, third]: AssetDetails[]): Letter {
  if (second!.file_url) return { full: full!, pages: [second!, third!] };
  return { full: full!, pages: third!.file_url ? [third!, second!] : [second!] };
}

/** The letter that shows that the client manages the funding, whole or as the pages that count. */
@Component({
  selector: 'app-payment-ndis-letter',
  imports: [AccountStepComponent, ButtonComponent, FileUploadComponent, HeadingComponent],
  templateUrl: './ndis-letter.component.html',
  styleUrl: './ndis-letter.component.scss',
})
export class PaymentNdisLetterComponent extends PaymentStepPage<Letter> {
  private readonly assetsService = inject(AssetsService);
  private readonly utilityService = inject(UtilityService);

  readonly step = 'uploadNDIS';
  protected readonly fileConfig = fileConfig;
  protected readonly letter = signal(letterOf(assetIds.map(id => placeOf(id))));

  next(): Promise<void> {
    const { full, pages } = this.letter();
    return this.submit({ check: () => [full, ...pages].some(({ file_url }) => file_url) });
  }

  protected async load(): Promise<Letter> {
    return letterOf(
      await Promise.all(assetIds.map(async id => placeOf(id, await this.assetsService.getAllAssets(id)))),
    );
  }

  protected fill(letter: Letter): void {
    this.letter.set(letter);
  }

  protected override tellIncomplete(): Promise<unknown> {
    return this.overlays.alert(notice('Invalid Data', 'Please submit atleast one document'));
  }

  protected viewGuide(): void {
    void this.utilityService.openExternalLink(
      `${AppConfig.links.website}/help_centre/verification-for-self-management/`,
    );
  }
}
