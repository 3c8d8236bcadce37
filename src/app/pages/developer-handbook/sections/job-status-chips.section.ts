/*
 * Renders one app-job-status-chips for each demo job, so that both kinds show side by side with
 * the instructions.
 */
import { Component } from '@angular/core';
import { SharedModule } from '@shared/shared.module';
import { jobs } from '../demo-data';

/**
 * The position picks the kind: indexes 0 to 3 get summary, and from the fifth job on it is
 * details, so the order of the demo jobs matters. A custom element is inline by default; display
 * block puts each job's chips on a row of their own.
 */
@Component({
  selector: 'app-job-status-chips-section',
  imports: [SharedModule],
  template: `
    <p>The job status chips are used in job tiles and in job detail views.</p>
    <ol>
      <li>Add <code>app-job-status-chips</code> where the chips are to show.</li>
      <li>
        It needs the <code>job</code>, and takes a <code>kind</code>: <code>details</code>, which is the default, or
        <code>summary</code>.
      </li>
      <li>
        It shows the job's badges, from the list that <code>kind</code> names. There can be several, so several chips
        can show.
      </li>
    </ol>
    <p>Here is an example of this component:</p>
    <div class="bg-white example">
      @for (job of jobs; track job) {
        <app-job-status-chips [job]="job" [kind]="$index < 4 ? 'summary' : 'details'" />
      }
    </div>
  `,
  styles: `
    app-job-status-chips {
      display: block;
    }
    app-job-status-chips:first-child {
      margin-top: -0.5rem !important;
    }
  `,
})
export default class JobStatusChipsSection {
  protected readonly jobs = jobs;
}
