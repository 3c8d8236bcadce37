import { inject, Service } from '@angular/core';
import { ApiService, bodyOf, type RequestOptions, type RestErrors } from '../api';

export interface Asset {
  attributes: { file_url: string; file_name: string; asset_number?: number };
}

/** The documents that a person has attached, each under an id that its screen chooses. Failures reject with their body. */
@Service()
export class AssetsService {
  private readonly api = inject(ApiService);

  async getAllAssets(assetId?: string): Promise<Asset[]> {
    const options: RequestOptions = { auth: true, params: assetId ? { 'filter[asset_id]': assetId } : {} };
    return (await bodyOf(this.api.get<{ data: Asset[] }>('/api/v1/assets', options))).data;
  }

  createOrUpdateAsset(file: File, assetId: string, assetNumber = -1): Promise<{ data: Asset } | RestErrors> {
    const form = new FormData();
    form.append('file', file);
    form.append('asset_id', assetId);
    if (assetNumber >= 0) form.append('asset_number', String(assetNumber));
    return bodyOf(this.api.post('/api/v1/assets', form, { auth: true, headers: { 'Set-Serializer': 'multipart' } }));
  }

  deleteAssetById(assetId: string, assetNumber?: number): Promise<unknown> {
    const params = assetNumber ? { asset_number: assetNumber } : undefined;
    return bodyOf(this.api.delete(`/api/v1/assets/${encodeURIComponent(assetId)}`, { auth: true, params }));
  }
}
