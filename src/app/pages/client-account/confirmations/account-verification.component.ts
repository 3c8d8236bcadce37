import { Component, input } from '@angular/core';
import { AccountConfirmationComponent } from './confirmation.component';

/** The account waits for staff. */
@Component({
  selector: 'app-account-verification',
  imports: [AccountConfirmationComponent],
  template: `
    <app-account-confirmation
      picture="paper-plane"
      cheer="Nice one! "
      heading="Account verification sent"
      [button]="hasAgreement() ? 'Complete your profile' : 'Search workers'"
      [target]="hasAgreement() ? '/client-account' : '/search/triage'"
    >
      <p>
        <b
          >We'll review {{ fundingSourceCode() === 'ndis_self_managed' ? 'your documents ' : '' }}and send you an email
          when your account is verified. You'll then be able to book support workers to provide you support.</b
        >
      </p>
      @if (hasAgreement()) {
        <div>
          While we process your verification, complete your profile to share with support workers you're in an agreement
          with. Your profile will include:
          <ul>
            <li>Your interests</li>
            <li>Medical information</li>
            <li>Support needs</li>
          </ul>
        </div>
      } @else {
        <p>While we process your verification, continue to find workers for your support needs.</p>
      }
    </app-account-confirmation>
  `,
  styles: `
    p {
      margin: 0;
    }
  `,
})
export class AccountVerificationComponent {
  readonly fundingSourceCode = input<string | null>();
  readonly hasAgreement = input(false);
}
