import { inject, Service } from '@angular/core';
import { ApiService, type GqlDocument } from '@core/api';

/** Constants of the back end. */
export interface BackendStaticData {
  /** What a client pays on top of an agreed rate, in percent. */
  consumerFee: number;
}

/** Reads each of the back end's constants once. */
@Service()
export class BackendStaticDataService {
  private readonly api = inject(ApiService);
  private readonly known = new Map<string, unknown>();

  async getBackendStaticData<Field extends keyof BackendStaticData>(field: Field): Promise<BackendStaticData[Field]> {
    if (!this.known.has(field)) this.known.set(field, await this.getStaticDataFromGql(field));
    return this.known.get(field) as BackendStaticData[Field];
  }

  async getStaticDataFromGql<Field extends keyof BackendStaticData>(field: Field): Promise<BackendStaticData[Field]> {
    type Answer = { staticData: BackendStaticData };
    const document = `query{staticData{${field}}}` as GqlDocument<Answer, Record<string, never>>;
    return (await this.api.gqlQuery(document, {})).staticData[field];
  }
}
