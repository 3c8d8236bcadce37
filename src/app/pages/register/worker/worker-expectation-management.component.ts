import { Component } from '@angular/core';
import { brandImage } from '@core/config/app-config';
import { HeadingComponent } from '@shared/heading/heading.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { RegisterBasePage } from '../register-base.page';

/** The other first step of a worker: what the marketplace expects. */
@Component({
  selector: 'app-worker-expectation-management',
  imports: [HeadingComponent, StepFrame],
  templateUrl: './worker-expectation-management.component.html',
  styles: `
    img {
      display: block;
      width: min(100%, 20rem);
      margin: 1rem auto;
    }
  `,
})
export class WorkerExpectationManagementComponent extends RegisterBasePage {
  protected readonly picture = brandImage('expectation-management.svg');
  readonly form = this.fb.group({ account_type: ['worker'] });

  constructor() {
    super('worker-expectation-management', 'worker');
  }
}
