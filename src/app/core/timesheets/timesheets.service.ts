import { inject, Service } from '@angular/core';
import { answered, ApiService } from '../api';
import { hasSupportHoursDocument } from './timesheets.generated';

interface CreationStatus {
  data?: { attributes?: { status?: { can_create?: boolean } } };
}

/** The support hours that workers log. */
@Service()
export class TimesheetsService {
  private readonly api = inject(ApiService);

  /** Whether the worker may log hours now; not while bank account details are missing. */
  async canCreate(): Promise<boolean> {
    const { data } = await answered(
      this.api.get<CreationStatus>('/api/v1/event_deliveries/status.json', { auth: true }),
    );
    return !!data?.attributes?.status?.can_create;
  }

  async hasAtLeastOneTimeSheet(): Promise<boolean> {
    return !!(await this.api.gqlQuery(hasSupportHoursDocument, {})).eventDeliveries?.nodes.length;
  }
}
