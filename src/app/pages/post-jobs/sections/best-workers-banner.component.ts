import { Component } from '@angular/core';
import { BannerComponent } from '@shared/banner/banner.component';

/** Asks for all that a worker has to know. */
@Component({
  selector: 'app-best-workers-banner',
  imports: [BannerComponent],
  template: `
    <zelvo-banner
      category="headed-callout"
      heading="Get the best workers for your job"
      headingStyle="h4"
      icon="zv-info-line"
      color="cream-50"
    >
      <p class="content">
        To get the best match, include all relevant information about the job. Workers can't read your profile until you
        enter an agreement with them.
      </p>
    </zelvo-banner>
  `,
})
export class BestWorkersBannerComponent {}
