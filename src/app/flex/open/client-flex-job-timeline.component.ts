import { Component, input } from '@angular/core';
import type { PostedJob } from '@domains/jobs/jobs.service';
import { IonIcon } from '@shared/icons/icon.component';
import { MomentDisplayComponent } from '@shared/moment-display/moment-display.component';

const offersAtMost = 5;

/** What comes next for an open job. */
@Component({
  selector: 'app-client-flex-job-timeline',
  imports: [IonIcon, MomentDisplayComponent],
  template: `
    <ol>
      <li class="done">
        <ion-icon name="zv-checkmark-circle" aria-hidden="true" />
        <p>
          <strong>Now</strong>
          <span>{{
            bidCount() >= offersAtMost ? 'Closed to new offers (5 received)' : 'Open to new offers (5 maximum)'
          }}</span>
        </p>
      </li>
      <li>
        <span class="dot" aria-hidden="true"></span>
        <p>
          <strong><moment-display [date]="job().timestamps?.closingTime" [fromNow]="false" /></strong>
          <span>Job closes if no offers are accepted</span>
        </p>
      </li>
    </ol>
  `,
  styleUrl: './client-flex-job-timeline.component.scss',
})
export class ClientFlexJobTimelineComponent {
  protected readonly offersAtMost = offersAtMost;

  readonly job = input.required<PostedJob>();
  readonly bidCount = input(0);
}
