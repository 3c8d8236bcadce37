import { Component } from '@angular/core';
import { WorkerRegularJobListItemComponent } from '@components/jobs/worker-regular-job-list-item.component';
import { regularJob } from '../demo-data';

@Component({
  selector: 'app-worker-regular-job-list-item-section',
  imports: [WorkerRegularJobListItemComponent],
  template: `
    <ol>
      <li>Add <code>app-worker-regular-job-list-item</code> where the job card is to appear.</li>
      <li>
        It needs two inputs: <code>job</code>, the job object, and <code>category</code>, the kind of job, such as
        current, replied or related.
      </li>
    </ol>
    <p>Here is an example of this component:</p>
    <app-worker-regular-job-list-item category="related" [job]="job" />
  `,
})
export default class WorkerRegularJobListItemSection {
  protected readonly job = regularJob;
}
