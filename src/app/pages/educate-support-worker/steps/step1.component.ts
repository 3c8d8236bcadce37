import { Component } from '@angular/core';
import { TrainingStepComponent } from '../training-step.component';

@Component({
  selector: 'app-step-1',
  imports: [TrainingStepComponent],
  template: `
    <app-training-step step="step1" heading="Understanding the terms used in this training" [picture]="1">
      <dl>
        <dt>Home Care Package provider (HCP provider)</dt>
        <dd>The organisation that manages a client’s Home Care Package and answers for the care that they receive.</dd>
        <dt>staff member of the client's HCP provider</dt>
        <dd>
          Anybody who supports the provider’s clients, whether the provider hires them <strong>directly</strong> or they
          work independently, as you do on Zelvo.
        </dd>
        <dt>Aged Care Quality and Safety Commission (the Commission)</dt>
        <dd>
          The government body that protects people who receive aged care and checks how well providers look after them.
        </dd>
      </dl>
    </app-training-step>
  `,
  styleUrl: '../training-content.scss',
})
export class Step1Component {}
