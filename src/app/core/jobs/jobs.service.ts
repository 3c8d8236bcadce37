import { inject, Service } from '@angular/core';
import { ApiService } from '../api';

@Service()
export class JobsService {
  private readonly api = inject(ApiService);

  /** Whether the worker is now available for Last Minute jobs stands in the answer, not in what was asked. */
  setUserAvailability(isAvailable: boolean): Promise<{ response?: boolean } | undefined> {
    return this.api.post(`/workers/flex_availabilities/enabled.json?value=${isAvailable}`, null, { auth: true });
  }
}
