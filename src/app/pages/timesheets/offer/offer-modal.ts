import { Directive, inject } from '@angular/core';
import { AccountService } from '@core/account/account.service';
import type { RadezuvUveOfferAttributes } from '@core/api/schema.generated';
import { BasePage } from '@core/overlays/base-page';
import { ProfileBuildingService } from '@domains/workers/profile-building.service';
import { SingleFlight } from '@core/util/single-flight';

/** Writes a worker's answer about payment within ten days to the worker's account. */
@Directive()
export abstract class OfferModal extends BasePage {
  private readonly accountService = inject(AccountService);
  private readonly profileBuildingService = inject(ProfileBuildingService);
  protected readonly answering = new SingleFlight();

  /** False when it failed, which is told. The account is read anew, or the question would come again. */
  protected async save(radezuvUveOfferAttributes: RadezuvUveOfferAttributes): Promise<boolean> {
    try {
      const input = { userAttributes: { radezuvUveOfferAttributes } };
      await this.overlays.busy('Loading...', async () => {
        await this.profileBuildingService.updateProfileBuildingDetails(input);
        await this.accountService.account(true).catch(() => {}); // the live channel loads it, too
      });
      return true;
    } catch (failure) {
      await this.overlays.tellFailure(failure);
      return false;
    }
  }
}
