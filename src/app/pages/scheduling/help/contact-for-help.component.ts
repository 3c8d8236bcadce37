import { Component } from '@angular/core';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { ButtonComponent } from '@shared/button/button.component';
import { EmailCallContactComponent } from '@shared/contact-tile/email-call-contact.component';
import { SessionQuestionComponent } from '../session-question.component';

@Component({
  selector: 'app-contact-for-help',
  imports: [ButtonComponent, EmailCallContactComponent, SessionQuestionComponent],
  template: `
    <app-session-question heading="Contact Zelvo for help">
      <p>
        We can help you message support workers, reschedule a session, write job posts, post urgent support requests and
        more.
      </p>
      <app-email-call-contact heading="Contact us if you have any questions." headingType="h3" />
      <div slot="buttons" class="buttons">
        <zelvo-button category="outline" expand="block" (onClick)="close()">Close</zelvo-button>
      </div>
    </app-session-question>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class ContactForHelpComponent {
  protected readonly close = injectCloseOwnModal();
}
