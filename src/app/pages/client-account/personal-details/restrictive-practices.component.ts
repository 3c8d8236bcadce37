import { Component, inject } from '@angular/core';
import { AppConfig } from '@core/config/app-config';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { UtilityService } from '@core/overlays/utility.service';
import { ButtonComponent } from '@shared/button/button.component';
import { EmailCallContactComponent } from '@shared/contact-tile/email-call-contact.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';

/** Says which support the marketplace can't provide. */
@Component({
  selector: 'app-restrictive-practices',
  imports: [ButtonComponent, DialogFrameComponent, EmailCallContactComponent, HeadingComponent],
  template: `
    <app-dialog-frame isEdgeToEdge>
      <div class="column">
        <zelvo-heading heading="h1" color="purple-500">We aren't able to provide services</zelvo-heading>
        <p>
          Behaviour support plans with restrictive practices have to be delivered by a provider registered with the NDIS
          Commission.
        </p>
        <p>For more information, visit the NDIS Quality and Safeguard Commission website.</p>
        <zelvo-button category="link" icon="zv-external-link" iconSlot="end" (onClick)="visit()"
          >NDIS Quality and Safeguard Commission</zelvo-button
        >
        <app-email-call-contact heading="Contact us if you have any questions." headingType="h2" />
      </div>
      <div class="buttons">
        <zelvo-button expand="block" (onClick)="close()">Ok, got it</zelvo-button>
      </div>
    </app-dialog-frame>
  `,
  styles: `
    .column {
      display: grid;
      gap: 1rem;
      max-width: 40rem;
      margin: 0 auto;
      padding: 1.5rem var(--ion-padding);
    }
    zelvo-heading,
    p {
      margin: 0;
    }
    .column zelvo-button {
      justify-self: start;
    }
  `,
})
export class RestrictivePracticesComponent {
  private readonly utilityService = inject(UtilityService);
  protected readonly close = injectCloseOwnModal();

  protected visit(): void {
    void this.utilityService.openExternalLink(AppConfig.links.ndisCommission);
  }
}
