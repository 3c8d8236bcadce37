/*
 * Shows how to place app-job-properties and renders it once with a job from the demo data.
 */
import { Component } from '@angular/core';
import { JobPropertiesComponent } from '@components/jobs/job-properties.component';
import type { PostedJob } from '@domains/jobs/jobs.service';
import { regularJob } from '../demo-data';

@Component({
  selector: 'app-job-properties-section',
  imports: [JobPropertiesComponent],
  template: `
    <ol>
      <li>Add <code>app-job-properties</code> where the job properties are to appear.</li>
      <li>Its input is <code>job</code>: the job object.</li>
    </ol>
    <p>Here is an example of this component:</p>
    <div class="example"><app-job-properties [job]="job" /></div>
  `,
})
export default class JobPropertiesSection {
  /**
   * The cast goes by way of Partial, so the demo job may lack fields of PostedJob, and the
   * compiler won't report one that is absent.
   */
  protected readonly job = regularJob as Partial<PostedJob> as PostedJob;
}
