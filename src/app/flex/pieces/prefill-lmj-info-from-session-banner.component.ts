import { Component, inject, input, output } from '@angular/core';
import { AppConfig } from '@core/config/app-config';
import { UtilityService } from '@core/overlays/utility.service';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';

export enum PrefillLmjInfoFromSessionBannerStatus {
  PREFILL = 'prefill',
  ERROR = 'error',
  OUT_OF_RANGE = 'out-of-range',
}

/** Says what became of the attempt to fill the form from a planned session. */
@Component({
  selector: 'app-prefill-lmj-info-from-session-banner',
  imports: [BannerComponent, ButtonComponent],
  template: `
    @switch (bannerStatus()) {
      @case (statuses.ERROR) {
        <zelvo-banner
          category="headed-banner"
          color="red-50"
          heading="Pre-fill failed"
          headingStyle="h4"
          headingType="h2"
          icon="zv-alert-triangle-line"
          [canClose]="false"
        >
          <p class="content">Retry or add your information to the form below to post a Last Minute job.</p>
          <div class="controls buttons">
            <zelvo-button category="purple-500" expand="block" (onClick)="retryPrefill.emit()"
              >Retry pre-fill</zelvo-button
            >
            <zelvo-button category="outline" expand="block" (onClick)="dismissBanner.emit()">Dismiss</zelvo-button>
          </div>
        </zelvo-banner>
      }
      @case (statuses.OUT_OF_RANGE) {
        <zelvo-banner
          category="headed-banner"
          color="cream-50"
          heading="Session must start in the next 4–48 hours"
          headingStyle="h4"
          headingType="h2"
          icon="zv-alert-triangle-line"
          [canClose]="false"
        >
          <p class="content">
            The start time of your planned session is less than 4 hours from now. Select a later start time or, contact
            us if you need support urgently.
          </p>
          <zelvo-button class="controls" category="link" (onClick)="contactUs()">Contact us</zelvo-button>
        </zelvo-banner>
      }
      @default {
        <zelvo-banner
          category="headed-banner"
          heading="We've pre-filled this job to save you time"
          headingStyle="h4"
          headingType="h2"
          icon="zv-info-line"
          [canClose]="false"
        >
          <p class="content">
            We've pre-filled this Last Minute job draft from the session details in your calendar and the original job
            post. Review and then post to local workers.
          </p>
        </zelvo-banner>
      }
    }
  `,
  styles: 'zelvo-banner { margin: 0; }',
})
export class PrefillLmjInfoFromSessionBannerComponent {
  private readonly utilityService = inject(UtilityService);

  readonly bannerStatus = input(PrefillLmjInfoFromSessionBannerStatus.PREFILL);
  readonly retryPrefill = output();
  readonly dismissBanner = output();

  protected readonly statuses = PrefillLmjInfoFromSessionBannerStatus;

  protected contactUs(): void {
    void this.utilityService.openExternalLink(`${AppConfig.links.website}/contact-us/`);
  }
}
