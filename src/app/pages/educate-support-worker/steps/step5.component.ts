import { Component } from '@angular/core';
import { TrainingStepComponent } from '../training-step.component';
import { injectTraining, wcc } from '../trainings';
import { IncidentTypesComponent } from './incident-types.component';

/** The other reportable incidents, or the last behaviours of the code. */
@Component({
  selector: 'app-step-5',
  imports: [IncidentTypesComponent, TrainingStepComponent],
  template: `
    <app-training-step step="step5" [heading]="heading" [picture]="training.isSirs ? undefined : 5">
      @if (training.isSirs) {
        <app-incident-types [from]="4" [to]="8" />
      }
      @if (training.isWcc) {
        <p>When providing aged care support and services, you must:</p>
        <ol class="letters behaviours" start="7">
          <li>
            provide care that is <strong>free from</strong>:
            <ol type="a">
              <li>violence, discrimination, exploitation, neglect and abuse</li>
              <li>sexual misconduct</li>
            </ol>
          </li>
          <li>
            do everything that is reasonable to <strong>prevent and respond to</strong>:
            <ol type="a">
              <li>violence, discrimination, exploitation, neglect and abuse</li>
              <li>sexual misconduct</li>
            </ol>
          </li>
        </ol>
      }
    </app-training-step>
  `,
  styleUrl: '../training-content.scss',
})
export class Step5Component {
  protected readonly training = injectTraining();
  protected readonly heading = this.training.isSirs ? 'What is a reportable incident?' : wcc.title;
}
