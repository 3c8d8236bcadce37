import { Component } from '@angular/core';
import { FormControl } from '@angular/forms';
import { JobTextComponent } from '@components/jobs/job-text.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { PrivateJobStepPage } from './private-job-step.page';

/** What the client hopes to find in a worker. */
@Component({
  selector: 'app-step4',
  imports: [JobTextComponent, StepFrame],
  template: `
    <app-step-frame isTitleHidden title="Share a job privately" start="/search" nextLabel="Done" (next)="continue()">
      <app-job-text
        size="large"
        label="What qualities are you looking for in a support person?"
        placeholder="Someone who..."
        [control]="carer_description"
      >
        <p class="description">
          Help {{ privateJob.workersFirstName() }} understand if they are a good match.<br />
          The description may include <b>personality, skills, experience, age, language,</b> etc.
        </p>
      </app-job-text>
    </app-step-frame>
  `,
})
export class PrivateJobStep4Page extends PrivateJobStepPage {
  protected readonly carer_description = new FormControl(this.privateJob.job().carerDescription ?? '', {
    nonNullable: true,
  });

  protected save(): void {
    this.privateJob.change({ carerDescription: this.carer_description.value });
  }
}
