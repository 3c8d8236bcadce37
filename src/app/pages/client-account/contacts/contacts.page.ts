import { Component } from '@angular/core';
import { allSteps } from '@domains/client-account/account-steps';
import type { Details } from '@domains/client-account/consumer-account.service';
import { AccountPage } from '../frame/account-page';
import { AccountSectionComponent } from '../frame/account-section.component';

type User = Details<'contacts'>;

/** The people who stand by a client. */
@Component({
  selector: 'app-contacts',
  imports: [AccountSectionComponent],
  template: `
    <app-account-section
      title="My contacts"
      countText=" section(s) to complete."
      previousLabel="Back"
      [page]="this"
      [steps]="steps"
      (previous)="back()"
    />
  `,
})
export class ContactsPage extends AccountPage<User> {
  protected readonly steps = this.consumerAccountService.contactsDetailsSteps;

  protected load(): Promise<User> {
    return this.consumerAccountService.getConsumerDetails('contacts');
  }

  protected fill({ profile }: NonNullable<User>): void {
    const contacts = profile?.contactsAttributes ?? [];
    this.steps.build(
      allSteps.contactsDetails.map((step, index) => {
        const name = contacts[index]?.name;
        if (name) return { ...step, title: `Contact - ${name}`, isShown: true, isDone: true };
        return contacts.length ? step : { ...step, title: index ? step.title : 'Add contact' };
      }),
    );
  }

  protected back(): void {
    void this.navController.navigateBack('/client-account/personal-details');
  }
}
