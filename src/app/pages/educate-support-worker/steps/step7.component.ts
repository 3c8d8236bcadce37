import { Component } from '@angular/core';
import { TrainingStepComponent } from '../training-step.component';

/** How soon a provider must report, which comes before the last step of the one training that has it. */
@Component({
  selector: 'app-step-7',
  imports: [TrainingStepComponent],
  template: `
    <app-training-step step="step7" heading="What is a reportable incident?">
      <p>
        Reportable incidents have two priorities, <strong>Priority 1</strong> and <strong>Priority 2</strong>. They
        decide how quickly the provider must act.
      </p>
      <p><strong>Priority 1 incidents</strong></p>
      <p>
        The provider tells the Commission <strong>within 24 hours</strong>, and the police where this is required. An
        incident has Priority 1 when:
      </p>
      <ul>
        <li>a client was hurt or so upset that they needed medical or psychological treatment</li>
        <li>a client could easily have been hurt or upset that badly</li>
        <li>there is reason to tell the police</li>
        <li>there was unlawful sexual contact or inappropriate sexual conduct</li>
        <li>a client died unexpectedly or is missing</li>
      </ul>
      <p><strong>Priority 2 incidents</strong></p>
      <p>
        All other reportable incidents have Priority 2. The provider tells the Commission within 30 days. You report
        both kinds in the same way: as soon as possible.
      </p>
    </app-training-step>
  `,
  styleUrl: '../training-content.scss',
})
export class Step7Component {}
