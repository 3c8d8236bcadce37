import { Component } from '@angular/core';
import { HowItWorksComponent } from '@shared/how-it-works/how-it-works.component';
import { CancellationPolicyComponent } from '../pieces/cancellation-policy.component';

/** How clients get help at short notice. */
@Component({
  selector: 'app-flex-job-info-summary',
  imports: [CancellationPolicyComponent, HowItWorksComponent],
  template: `
    <div class="hero">
      <img class="logo" src="assets/img/zelvo/zelvo-last-minute-logo.png" alt="zelvo last minute" />
      <h2 class="h1">How Last Minute Jobs Work</h2>
      <p>If you need someone fast, Last Minute jobs speed up the usual process.</p>
    </div>
    <zelvo-how-it-works [items]="points" />
    <app-cancellation-policy buttonColor="purple-400" />
  `,
  styleUrl: './last-minute-introduction.scss',
})
export class FlexJobInfoSummaryComponent {
  protected readonly points = [
    { icon: 'zv-clipboard-line', label: 'Post a job starting in the next 4-48 hours' },
    { icon: 'zv-bell-line', label: 'Nearby Last Minute workers are notified in real-time' },
    {
      icon: 'zv-people-line',
      label: 'You will receive offers from up to 5 workers who are available and interested',
    },
    {
      icon: 'zv-checkmark-circle-2-line',
      label: 'Accept a worker’s offer at least 2 hours before the job start time',
    },
  ];
}
