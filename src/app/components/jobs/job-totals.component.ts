import { Component, computed, input } from '@angular/core';
import { jobTotals, type WordedJob } from '@domains/jobs/job-words';
import { BannerComponent } from '@shared/banner/banner.component';

/** Type, hours and sessions of a job. */
@Component({
  selector: 'app-job-totals',
  imports: [BannerComponent],
  template: `
    @for (total of totals(); track total.name) {
      <zelvo-banner category="callout" color="lilac-50">
        <div class="content total">
          {{ total.name }} <b>{{ total.value }}</b>
        </div>
      </zelvo-banner>
    }
  `,
  styles: `
    zelvo-banner {
      margin: 0 0 0.5rem;
      padding-block: 0.625rem;
    }
    .total {
      display: flex;
      flex-wrap: wrap;
      gap: 0 1rem;
      justify-content: space-between;
    }
  `,
})
export class JobTotalsComponent {
  readonly job = input.required<WordedJob>();
  /** What the screen calls a job that isn't ongoing. */
  readonly onceOff = input('One-off');

  protected readonly totals = computed(() => jobTotals(this.job(), this.onceOff()));
}
