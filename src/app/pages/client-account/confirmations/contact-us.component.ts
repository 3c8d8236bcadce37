import { Component } from '@angular/core';
import { EmailCallContactComponent } from '@shared/contact-tile/email-call-contact.component';
import { AccountConfirmationComponent } from './confirmation.component';

/** Some kinds of funding need a talk first. */
@Component({
  selector: 'app-contact-us',
  imports: [AccountConfirmationComponent, EmailCallContactComponent],
  template: `
    <app-account-confirmation
      picture="paper-plane"
      heading="Contact us to proceed further"
      button="Ok, got it"
      target="/client-account"
    >
      <app-email-call-contact heading="Contact us to find out more." headingType="h3" />
    </app-account-confirmation>
  `,
})
export class ContactUsComponent {}
