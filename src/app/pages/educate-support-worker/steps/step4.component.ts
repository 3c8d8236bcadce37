import { Component } from '@angular/core';
import { TrainingStepComponent } from '../training-step.component';
import { injectTraining, wcc } from '../trainings';
import { IncidentTypesComponent } from './incident-types.component';

/** The first reportable incidents, or more behaviours of the code. */
@Component({
  selector: 'app-step-4',
  imports: [IncidentTypesComponent, TrainingStepComponent],
  template: `
    <app-training-step step="step4" [heading]="heading" [picture]="training.isSirs ? undefined : 4">
      @if (training.isSirs) {
        <p>
          Your client’s HCP provider must report <strong>all reportable incidents</strong> to the Commission. An
          incident is reportable when it harmed a client, or could have, while they received care. There are eight
          types:
        </p>
        <app-incident-types [from]="0" [to]="4" />
      }
      @if (training.isWcc) {
        <p>When providing aged care support and services, you must:</p>
        <ol class="letters behaviours" start="4">
          <li>provide care in a <strong>safe and competent</strong> way, with care and skill.</li>
          <li>act with <strong>integrity, honesty and transparency</strong>.</li>
          <li>
            <strong>speak up promptly</strong> and act when something may affect the safety or the quality of care.
          </li>
        </ol>
      }
    </app-training-step>
  `,
  styleUrl: '../training-content.scss',
})
export class Step4Component {
  protected readonly training = injectTraining();
  protected readonly heading = this.training.isSirs ? 'What is a reportable incident?' : wcc.title;
}
