import { Component } from '@angular/core';
import { AppConfig } from '@core/config/app-config';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { OpenLinkButtonDirective } from '@shared/open-link/open-link-button.directive';

/** Tells clients that applications don't wait for ever. */
@Component({
  selector: 'app-new-feature-modal-time-limit',
  imports: [ButtonComponent, HeadingComponent, IonContent, IonFooter, IonToolbar, OpenLinkButtonDirective],
  template: `
    <ion-content class="ion-padding">
      <div class="column">
        <zelvo-heading heading="h2" color="purple-500">New: Respond to job applications within 7 days</zelvo-heading>
        <p>
          After 7 days, if you’ve not responded to a worker who has applied for your job, we’ll automatically close the
          application on your behalf and notify the worker, so they know to apply for other jobs.
        </p>
        <p>View applications and start a conversation with workers you’re interested in.</p>
      </div>
    </ion-content>
    <ion-footer>
      <ion-toolbar>
        <div class="buttons">
          <zelvo-button expand="block" (onClick)="dismiss()">OK, got it</zelvo-button>
          <zelvo-button category="outline" expand="block" zelvoOpenLinkButton [link]="help">Learn more</zelvo-button>
        </div>
      </ion-toolbar>
    </ion-footer>
  `,
  styles: `
    .column {
      max-width: 40rem;
      margin: 1.5rem auto;
    }
  `,
})
export class NewFeatureModalTimeLimitComponent {
  protected readonly dismiss = injectCloseOwnModal();

  protected readonly help = {
    ctaType: 'external',
    ctaLink: `${AppConfig.links.website}/help_centre/how-to-manage-workers`,
  };
}
