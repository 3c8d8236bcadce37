import { Component } from '@angular/core';
import { EmailCallContactComponent } from '@shared/contact-tile/email-call-contact.component';

@Component({
  selector: 'app-contact-us-section',
  imports: [EmailCallContactComponent],
  template: `
    <p><code>app-email-call-contact</code> shows a tile with the ways to reach us: email and phone.</p>
    <h3>Input Params:</h3>
    <ul>
      <li><code>heading:</code> a text</li>
      <li><code>headingType:</code> the level or type of the heading: 'h1', 'h2', 'h2-profile', 'h3', 'h4' or 'h5'</li>
    </ul>
    <div class="example"><app-email-call-contact heading="Contact us for more details" headingType="h3" /></div>
  `,
})
export default class ContactUsSection {}
