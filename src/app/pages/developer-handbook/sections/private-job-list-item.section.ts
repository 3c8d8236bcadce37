/*
 * Renders the demo's private jobs as cards, to show what the two display switches do.
 */
import { Component } from '@angular/core';
import { PrivateJobListItemComponent } from '@components/jobs/private-job-list-item.component';
import { privateJobList } from '../demo-data';

/**
 * The first card shows its title and the second its actions, while later ones show neither.
 * Tracking by id needs ids that are unique in the list.
 */
@Component({
  selector: 'app-private-job-list-item-section',
  imports: [PrivateJobListItemComponent],
  template: `
    <ol>
      <li>Add <code>app-private-job-list-item</code> where the card is to appear.</li>
      <li>It needs one input only, <code>job</code>: the job object.</li>
      <li><code>showActions</code> and <code>showTitle</code> show the buttons and the title.</li>
    </ol>
    <p>Here is an example of this component:</p>
    @for (job of jobs; track job.id) {
      <app-private-job-list-item [job]="job" [showActions]="$index === 1" [showTitle]="$index === 0" />
    }
  `,
})
export default class PrivateJobListItemSection {
  protected readonly jobs = privateJobList;
}
