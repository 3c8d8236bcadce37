import { Component, input } from '@angular/core';
import type { PostedJob } from '@domains/jobs/jobs.service';
import { BannerComponent } from '@shared/banner/banner.component';

/** What the support is about, area by area. */
@Component({
  selector: 'app-job-display-services-tile',
  imports: [BannerComponent],
  template: `
    <zelvo-banner category="callout" color="lilac-50">
      <div class="content">
        @for (area of supportDetails(); track $index) {
          <p>{{ area.name }}</p>
          @if (area.details?.length) {
            <ul>
              @for (detail of area.details; track $index) {
                <li>{{ detail }}</li>
              }
            </ul>
          }
        }
      </div>
    </zelvo-banner>
  `,
  styles: `
    p {
      margin: 0;
      font-weight: 600;
    }
    ul {
      margin: 0;
      padding-inline-start: 1.25rem;
    }
    ul + p {
      margin-top: 0.5rem;
    }
  `,
})
export class JobDisplayServicesTileComponent {
  readonly supportDetails = input<PostedJob['supportDetails']>();
}
