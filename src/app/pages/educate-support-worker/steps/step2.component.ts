import { Component } from '@angular/core';
import { TrainingStepComponent } from '../training-step.component';
import { injectTraining } from '../trainings';

/** What the scheme, or the code, is for. */
@Component({
  selector: 'app-step-2',
  imports: [TrainingStepComponent],
  templateUrl: './step2.component.html',
  styleUrl: '../training-content.scss',
})
export class Step2Component {
  protected readonly training = injectTraining();
  protected readonly heading = this.training.isSirs
    ? 'The Serious Incident Response Scheme (SIRS) protects people in aged care from abuse and neglect.'
    : 'The Code of Conduct makes sure that older people can trust those who care for them.';
}
