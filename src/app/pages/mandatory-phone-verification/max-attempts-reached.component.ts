import { Component } from '@angular/core';
import { AppConfig } from '@core/config/app-config';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { OpenLinkButtonDirective } from '@shared/open-link/open-link-button.directive';
import { goOnOnceVerified } from './go-on-once-verified';
import { LogoHeaderComponent } from './logo-header.component';

const { support } = AppConfig;

/** Who has used up the codes or tries can only go on by calling the support line. */
@Component({
  selector: 'app-max-attempts-reached',
  imports: [
    BannerComponent,
    ButtonComponent,
    IonContent,
    IonFooter,
    IonToolbar,
    LogoHeaderComponent,
    OpenLinkButtonDirective,
  ],
  template: `
    <app-logo-header />
    <ion-content>
      <zelvo-banner
        category="headed-banner"
        headingType="h2"
        headingStyle="h3"
        icon="information-circle"
        [canClose]="false"
        [heading]="'Please call ' + phone"
      >
        <p class="content">
          You have reached your maximum verification attempts. For assistance, please call us on the number above during
          our business hours 9 AM to 5 PM (AEST), Monday to Friday to verify your mobile number and access your account.
        </p>
      </zelvo-banner>
    </ion-content>
    <ion-footer>
      <ion-toolbar>
        <zelvo-button zelvoOpenLinkButton expand="block" icon="call-outline" [link]="callLink"
          >Call {{ phone }}</zelvo-button
        >
      </ion-toolbar>
    </ion-footer>
  `,
})
export class MaxAttemptsReachedComponent {
  protected readonly phone = support.phone;
  protected readonly callLink = { ctaType: 'external', ctaLink: `tel:${support.phoneInternational}` };

  constructor() {
    goOnOnceVerified();
  }
}
