import { Component, computed, input } from '@angular/core';
import { jobTotals, type WordedJob } from '@domains/jobs/job-words';

/** Type, hours and sessions of a job, side by side while they have room. */
@Component({
  selector: 'app-job-totals',
  template: `
    <dl>
      @for (total of totals(); track total.name) {
        <div>
          <dt>{{ total.name }}</dt>
          <dd>{{ total.value }}</dd>
        </div>
      }
    </dl>
  `,
  styles: `
    dl {
      display: flex;
      flex-wrap: wrap;
      row-gap: 0.5rem;
      margin: 0 0 0.75rem;
      padding: 0.625rem 0;
      overflow: hidden;
      border-radius: 0.5rem;
      background: var(--zv-lilac-50);
    }
    div {
      flex: 1 0 auto;
      margin-inline-start: -1px;
      padding: 0 0.625rem;
      border-inline-start: 1px solid var(--zv-lilac-200);
    }
    dt {
      color: var(--zv-grey-400);
      font-size: 0.875rem;
    }
    dd {
      margin: 0;
      font-weight: 700;
      white-space: nowrap;
    }
  `,
})
export class JobTotalsComponent {
  readonly job = input.required<WordedJob>();
  /** What the screen calls a job that isn't ongoing. */
  readonly onceOff = input('One-off');

  protected readonly totals = computed(() => jobTotals(this.job(), this.onceOff()));
}
