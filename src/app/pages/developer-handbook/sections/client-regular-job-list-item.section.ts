import { Component } from '@angular/core';
import { ClientRegularJobListItemComponent } from '@components/jobs/client-regular-job-list-item.component';
import { regularJobList } from '../demo-data';

@Component({
  selector: 'app-client-regular-job-list-item-section',
  imports: [ClientRegularJobListItemComponent],
  template: `
    <ol>
      <li>Add <code>app-client-regular-job-list-item</code> where the card is to show.</li>
      <li>It needs one input only, <code>job</code>: the job object.</li>
      <li><code>showActions</code> shows the buttons, too.</li>
    </ol>
    <p>Here is an example of this component:</p>
    @for (job of jobs; track job.id) {
      <app-client-regular-job-list-item [job]="job" [showActions]="$index === 1" />
    }
  `,
})
export default class ClientRegularJobListItemSection {
  protected readonly jobs = regularJobList;
}
