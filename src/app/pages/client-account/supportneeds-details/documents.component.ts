import { Component, inject, signal } from '@angular/core';
import { type Asset, AssetsService } from '@core/rest/assets.service';
import { FileUploadComponent } from '@shared/file-upload/file-upload.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { AccountStepComponent } from '../frame/account-step.component';
import { fileConfig, placeOf } from '../frame/documents';
import { OptionalAnswerComponent } from '../frame/optional-answer.component';
import { SupportNeedsStepPage } from './support-needs-step.page';

const slots = [
  { heading: 'Care plan', assetId: 'care_plan' },
  { heading: 'GP documents', assetId: 'asset_gp_documents' },
  { heading: 'Other documents', assetId: 'asset_part_other_doc' },
];

/** Each document is stored and deleted at once. */
@Component({
  selector: 'app-documents',
  imports: [AccountStepComponent, FileUploadComponent, HeadingComponent, OptionalAnswerComponent],
  template: `
    <app-account-step [page]="this" heading="Documents">
      <app-optional-answer [readers]="readers" />
      <p>Upload additional documents that'll help your support worker with delivering support.</p>
      @for (document of documentAssets(); track document.assetId) {
        <div>
          <zelvo-heading heading="h3" headingStyle="h5">{{ document.heading }}</zelvo-heading>
          <app-file-upload buttonName="Upload document" [assetDetails]="document.details" [fileConfig]="fileConfig" />
        </div>
      }
    </app-account-step>
  `,
})
export class DocumentsComponent extends SupportNeedsStepPage<Asset[][]> {
  private readonly assetsService = inject(AssetsService);

  readonly step = 'documents';
  protected readonly fileConfig = fileConfig;
  protected readonly documentAssets = signal(slots.map(slot => ({ ...slot, details: placeOf(slot.assetId) })));

  /** All or nothing: an upload into a place that only seems empty would replace what is stored there. */
  protected load(): Promise<Asset[][]> {
    return Promise.all(slots.map(({ assetId }) => this.assetsService.getAllAssets(assetId)));
  }

  protected fill(found: Asset[][]): void {
    this.documentAssets.set(slots.map((slot, index) => ({ ...slot, details: placeOf(slot.assetId, found[index]) })));
  }

  next(): Promise<unknown> {
    return this.openNext();
  }

  protected override openNextSection(): Promise<unknown> {
    return this.consumerAccountService.redirectToSpecificPath('/client-account/household-details');
  }
}
