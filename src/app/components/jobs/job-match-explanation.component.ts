import { Component, computed, input } from '@angular/core';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';

interface Match {
  name?: string | null;
  percentage?: number | null;
}

interface MatchedJob {
  workerFields?: { matchExplanation?: Match[] | null } | null;
}

function inWords({ name, percentage }: Match): string {
  if (name === 'flexible_days_and_times') return 'Flexible days and times';
  const what = (name ?? '').toLowerCase().replace('specific_', '').replaceAll('_', ' ');
  return `${percentage === 100 ? 'All' : 'Some'} ${what}`;
}

/** Tells a worker what speaks for them. */
@Component({
  selector: 'app-job-match-explanation',
  imports: [HeadingComponent, IonIcon],
  template: `
    @if (matches().length) {
      <hr aria-hidden="true" />
      <zelvo-heading heading="h3" headingStyle="h5">Your profile matches this job</zelvo-heading>
      <ul>
        @for (match of matches(); track match) {
          <li><ion-icon name="zv-checkmark-circle" color="green-500" aria-hidden="true" />{{ match }}</li>
        }
      </ul>
    }
  `,
  styles: `
    hr {
      margin-block: 0.75rem;
      border-top: 1px solid var(--zv-grey-100);
    }
    ul {
      margin: 0;
      padding: 0;
      list-style: none;
    }
    li {
      display: flex;
      gap: 0.5rem;
      margin: 0;
    }
    ion-icon {
      flex: none;
      width: 1.25rem;
      height: 1lh;
    }
  `,
})
export class JobMatchExplanationComponent {
  readonly jobDetail = input.required<MatchedJob>();

  protected readonly matches = computed(() =>
    (this.jobDetail().workerFields?.matchExplanation ?? [])
      .filter(({ percentage }) => (percentage ?? 0) > 0)
      .map(inWords),
  );
}
