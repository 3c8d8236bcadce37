import { Component, inject } from '@angular/core';
import { AppConfig } from '@core/config/app-config';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { UtilityService } from '@core/overlays/utility.service';
import { FirebaseAnalyticsService } from '@core/services/analytics/firebase-analytics.service';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { AttachmentsService } from './attachments.service';

/** What a worker promises before adding photos of a client. */
@Component({
  selector: 'app-attachments-guidelines',
  imports: [BannerComponent, ButtonComponent, DialogFrameComponent, HeadingComponent],
  template: `
    <app-dialog-frame title="Adding attachments">
      <p class="lead">Please accept the guidelines to continue.</p>
      <zelvo-banner category="callout" class="collapsed rounded">
        <div class="content">
          <zelvo-heading heading="h2" headingStyle="h3">Attachment guidelines</zelvo-heading>
          <ul>
            <li>Ask for your client’s consent to share photos of them.</li>
            <li>Upload relevant attachments about the support only.</li>
            <li>Don’t include sensitive information content as under our privacy policy.</li>
            <li>Don't include prohibited content as under our terms of use.</li>
          </ul>
        </div>
      </zelvo-banner>
      <div class="links">
        <zelvo-button category="link" (onClick)="open('/privacy-policy/')">Privacy policy</zelvo-button>
        <zelvo-button category="link" (onClick)="open('/terms-of-use/#content-and-use')">Terms of use</zelvo-button>
      </div>
      <div class="buttons">
        <zelvo-button category="outline" expand="block" (onClick)="close()">Cancel</zelvo-button>
        <zelvo-button expand="block" (onClick)="accept()">Accept</zelvo-button>
      </div>
    </app-dialog-frame>
  `,
  styles: `
    .lead {
      margin-block: 0.5rem 1rem;
    }
    ul {
      margin-bottom: 0;
    }
    .links {
      display: grid;
      justify-items: start;
      margin-top: 1rem;
    }
  `,
})
export class AttachmentsGuidelinesComponent {
  private readonly attachmentsService = inject(AttachmentsService);
  private readonly firebaseAnalyticsService = inject(FirebaseAnalyticsService);
  private readonly utility = inject(UtilityService);
  protected readonly close = injectCloseOwnModal();

  ionViewDidEnter(): void {
    void this.firebaseAnalyticsService.logScreenEvent('Attachments Guidelines');
  }

  protected open(path: string): void {
    void this.utility.openExternalLink(AppConfig.links.website + path);
  }

  protected async accept(): Promise<void> {
    this.attachmentsService.acceptGuidelines();
    await this.close();
  }
}
