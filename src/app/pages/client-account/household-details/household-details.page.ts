import { Component } from '@angular/core';
import { AccountPage } from '../frame/account-page';
import { AccountSectionComponent } from '../frame/account-section.component';
import { OptionalProfileComponent } from '../frame/optional-profile.component';

/** What a client can tell about the place of support. */
@Component({
  selector: 'app-household-details',
  imports: [AccountSectionComponent, OptionalProfileComponent],
  template: `
    <app-account-section title="Household Details" heading="Household details" [page]="this" [steps]="steps">
      <app-optional-profile />
    </app-account-section>
  `,
})
export class HouseholdDetailsPage extends AccountPage<boolean> {
  protected readonly steps = this.consumerAccountService.houseHoldDetailsSteps;

  /** Its steps are always the same. */
  protected load(): Promise<boolean> {
    return Promise.resolve(true);
  }

  protected fill(): void {}
}
