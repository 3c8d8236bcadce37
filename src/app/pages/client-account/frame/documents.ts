import type { Asset } from '@core/rest/assets.service';
import type { AssetDetails, FileConfig } from '@shared/file-upload/file-upload.component';

/** What a client may upload. */
export const fileConfig: FileConfig = { acceptedFileTypes: 'image/*,application/pdf', maxFileSizeInMB: 10 };

/** The place of a document, with the file that is stored in it. */
export const placeOf = (assetId: string, [stored]: Asset[] = []): AssetDetails => ({
  sort_value: assetId,
  ...stored?.attributes,
});
