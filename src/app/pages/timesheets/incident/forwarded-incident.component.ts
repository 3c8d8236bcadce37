import { Component } from '@angular/core';
import { BannerComponent } from '@shared/banner/banner.component';

/** Tells a worker who else reads the report of an incident. */
@Component({
  selector: 'app-forwarded-incident',
  imports: [BannerComponent],
  template: `
    <zelvo-banner category="callout" class="collapsed rounded">
      <p class="content">
        If a registered disability provider or an approved home care provider is connected to your client’s account,
        we’ll forward the incident details to them to review and investigate.
      </p>
    </zelvo-banner>
  `,
})
export class ForwardedIncidentComponent {}
