import { Component } from '@angular/core';
import { FormControl, Validators } from '@angular/forms';
import { JobTextComponent } from '@components/jobs/job-text.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { InputComponent } from '@shared/input/input.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { getRegularServiceDefinitions } from '@shared/worker-services/service-definitions';
import { WorkerServicesComponent } from '@shared/worker-services/worker-services.component';
import { PrivateJobStepPage } from './private-job-step.page';

/** What the support is. */
@Component({
  selector: 'app-step3',
  imports: [HeadingComponent, InputComponent, IonIcon, JobTextComponent, StepFrame, WorkerServicesComponent],
  template: `
    <app-step-frame isTitleHidden title="Share a job privately" start="/search" nextLabel="Done" (next)="continue()">
      <p class="step">Step 2 of 2</p>
      <zelvo-heading heading="h2" color="purple-500" class="ion-padding-horizontal"
        >Describe the support activities</zelvo-heading
      >
      <app-job-text label="What will the support person do?" [control]="job_description" />
      @if (job().id) {
        <zelvo-input noBorder label="Services (optional)">
          <div>
            @for (service of job().serviceCategories; track service.code) {
              <div class="fact"><ion-icon name="zv-checkmark" aria-hidden="true" />{{ service.name }}</div>
            } @empty {
              <div class="fact"><ion-icon name="zv-close" aria-hidden="true" />No services were selected</div>
            }
          </div>
        </zelvo-input>
      } @else {
        <zelvo-input noBorder label="Services (optional)">
          <div class="description fact">
            <ion-icon name="zv-shield-line" color="orange-500" aria-hidden="true" />
            <div>Services with a shield require a worker with a license or qualification.</div>
          </div>
          <app-worker-services [selectedServices]="basic_search" />
        </zelvo-input>
      }
    </app-step-frame>
  `,
  styles: `
    .step {
      margin: 1.5rem var(--ion-padding) 0;
      color: var(--zv-grey-400);
    }
    zelvo-heading {
      margin-block: 0 1rem;
    }
  `,
})
export class PrivateJobStep3Page extends PrivateJobStepPage {
  protected readonly job = this.privateJob.job;
  protected readonly job_description = new FormControl(this.job().jobDescription ?? '', {
    nonNullable: true,
    validators: [Validators.required, Validators.minLength(10)],
  });
  /** The codes that are ticked; the list of services changes it. */
  protected readonly basic_search = (this.job().serviceCategories ?? []).flatMap(({ code }) => code ?? []);

  protected override isComplete(): boolean {
    this.job_description.markAsTouched();
    return this.job_description.valid;
  }

  protected save(): void {
    if (!this.job_description.valid) return;
    this.privateJob.change({ jobDescription: this.job_description.value });
    // Of a saved job they stay, also those that are no longer offered.
    if (this.job().id) return;
    const known = getRegularServiceDefinitions();
    const nameOf = (code: string) => known.find(({ id }) => id === code)?.name ?? null;
    this.privateJob.change({ serviceCategories: this.basic_search.map(code => ({ code, name: nameOf(code) })) });
  }
}
