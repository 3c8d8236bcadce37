import { Directive } from '@angular/core';
import { AccountStepPage } from '../frame/account-page';

/** The base of the steps about the people of the account and their place. */
@Directive()
export abstract class PersonalStepPage<User> extends AccountStepPage<User> {
  readonly title = 'Personal details';
  readonly start = '/client-account/personal-details';
  readonly steps = this.consumerAccountService.personalDetailsSteps;

  /** Whoever comes by an address, or was faster than the list of steps, walks by the same list. */
  protected override async prepare(): Promise<void> {
    if (this.steps.isBuilt) return;
    const user = await this.consumerAccountService.getConsumerDetails('personalDetails');
    if (user) this.consumerAccountService.setPersonalDetailsSteps(user);
  }

  protected override openNextSection(): Promise<unknown> {
    return this.consumerAccountService.redirectToSpecificPath('/client-account/contacts');
  }
}
