import { Component } from '@angular/core';
import type { Details } from '@domains/client-account/consumer-account.service';
import { AccountPage } from '../frame/account-page';
import { AccountSectionComponent } from '../frame/account-section.component';

type User = Details<'personalDetails'>;

/** Who receives support, who manages the account, and where support takes place. */
@Component({
  selector: 'app-personal-details',
  imports: [AccountSectionComponent],
  template: `<app-account-section title="Personal details" [page]="this" [steps]="steps" />`,
})
export class PersonalDetailsPage extends AccountPage<User> {
  protected readonly steps = this.consumerAccountService.personalDetailsSteps;

  protected load(): Promise<User> {
    return this.consumerAccountService.getConsumerDetails('personalDetails');
  }

  protected fill(user: NonNullable<User>): void {
    this.consumerAccountService.setPersonalDetailsSteps(user);
  }
}
