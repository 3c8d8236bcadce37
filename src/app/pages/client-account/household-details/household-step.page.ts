import { Directive } from '@angular/core';
import type { ClientProfileAttributes } from '@core/api/schema.generated';
import { AccountStepPage } from '../frame/account-page';

interface Loaded {
  profile?: { id?: string | null } | null;
}

/** The base of the steps about the place of support. */
@Directive()
export abstract class HouseholdStepPage<User extends Loaded | null> extends AccountStepPage<User> {
  readonly title = 'Household details';
  readonly start = '/client-account/household-details';
  readonly steps = this.consumerAccountService.houseHoldDetailsSteps;
  protected readonly readers =
    'Your household details will only be visible to a support worker once you’re in an agreement with them.';
  protected override readonly alertsFailedLoad = true;
  protected user?: User;

  protected saveAnswers(answers: () => ClientProfileAttributes): Promise<void> {
    return this.submit({
      save: () =>
        this.consumerAccountService.updateConsumerDetails({ profile: { id: this.user?.profile?.id, ...answers() } }),
    });
  }
}
