import { Component } from '@angular/core';
import { IonIcon } from '@shared/icons/icon.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { RegisterBasePage } from '../register-base.page';

const reasons = [
  {
    icon: 'zv-people-group',
    lead: 'Freedom of choice -',
    sentence: 'enjoy work-life balance, choosing your rates, schedule and clients.',
  },
  {
    icon: 'zv-hand',
    lead: 'Rewarding connections -',
    sentence: 'build meaningful client relationships and make a positive impact in your community.',
  },
  {
    icon: 'zv-thumbs-up',
    lead: 'Strong foundations -',
    sentence: 'we give you tools and resources to manage your small business on Zelvo.',
  },
  {
    icon: 'zv-money-in-hand',
    lead: 'Long-term opportunities -',
    sentence: 'build your earning potential with a reliable career as a support worker.',
  },
];

/** The first step of a worker: what the work is like. */
@Component({
  selector: 'app-worker-type',
  imports: [HeadingComponent, IonIcon, StepFrame],
  templateUrl: './worker-type.component.html',
  styleUrl: './worker-type.component.scss',
})
export class WorkerTypeComponent extends RegisterBasePage {
  protected readonly reasons = reasons;
  readonly form = this.fb.group({ account_type: ['worker'] });

  constructor() {
    super('worker-type', 'worker');
  }
}
