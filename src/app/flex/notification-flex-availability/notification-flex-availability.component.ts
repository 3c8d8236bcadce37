import { Component } from '@angular/core';
import { HowItWorksComponent } from '@shared/how-it-works/how-it-works.component';
import { CancellationPolicyComponent } from '../pieces/cancellation-policy.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';

/** Introduces Last Minute jobs to workers. */
@Component({
  selector: 'app-notification-flex-availability',
  imports: [DialogFrameComponent, CancellationPolicyComponent, HowItWorksComponent],
  template: `
    <app-dialog-frame>
      <div class="hero">
        <img class="logo" src="assets/img/zelvo/zelvo-last-minute-logo.png" alt="zelvo last minute" />
        <h1>Introducing Zelvo Last Minute</h1>
        <p>A quick new way to find jobs required as soon as possible.</p>
      </div>
      <zelvo-how-it-works [items]="points" />
      <app-cancellation-policy buttonColor="purple-400" />
    </app-dialog-frame>
  `,
  styleUrl: '../info/last-minute-introduction.scss',
  styles: ':host { display: contents; }',
})
export class NotificationFlexAvailabilityComponent {
  protected readonly points = [
    { icon: 'zv-clipboard-line', label: 'Clients near you post jobs to start in the next 4-48 hours' },
    { icon: 'zv-bell-line', label: 'If you are set as ‘Available’, you’ll be immediately notified' },
    { icon: 'zv-dollar-sign', label: 'If you’d like the job, make an offer with an hourly rate' },
    {
      icon: 'zv-checkmark-circle-2-line',
      label: 'Clients make a quick decision, at least 2 hours before start time',
    },
  ];
}
