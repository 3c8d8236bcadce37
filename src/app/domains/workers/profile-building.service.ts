import { inject, Service } from '@angular/core';
import { ApiService } from '@core/api';
import type { WorkerUpdateInput } from '@core/api/schema.generated';
import {
  updateProfileBuildingDetailsDocument,
  type UpdateProfileBuildingDetailsMutation,
} from './profile-building.generated';

@Service()
export class ProfileBuildingService {
  private readonly api = inject(ApiService);

  updateProfileBuildingDetails(input: WorkerUpdateInput): Promise<UpdateProfileBuildingDetailsMutation> {
    return this.api.gqlMutation(updateProfileBuildingDetailsDocument, { profileUpdateObject: input });
  }
}
