import { Component, viewChild } from '@angular/core';
import type { PostJobObject } from '@domains/post-jobs/post-job-object';
import { JobPostFrameComponent } from '../frame/job-post-frame.component';
import { PostJobFormPage } from '../post-job-step.page';
import { supportDetailsForm, SupportDetailsSharedComponent } from '../sections/support-details-shared.component';

/** What the job is, and for whom. */
@Component({
  selector: 'app-support-details',
  imports: [JobPostFrameComponent, SupportDetailsSharedComponent],
  template: `
    <app-job-post-frame
      heading="Support details"
      nextId="supportDetailsNextButton"
      [step]="step"
      [nextLabel]="isPrivate ? 'Preview' : 'Continue'"
      (previous)="back()"
      (next)="continue()"
    >
      <app-support-details-shared [form]="form" />
    </app-job-post-frame>
  `,
})
export class SupportDetailsComponent extends PostJobFormPage {
  readonly step = 'supportDetails';
  protected readonly pageEvent = 'client_jobpost_supportdetails';
  protected readonly isPrivate = this.postJobsService.current().jobType === 'private';
  readonly form = supportDetailsForm();
  private readonly section = viewChild.required(SupportDetailsSharedComponent);

  protected fill({ title, jobDescription, consumerDescription }: PostJobObject): void {
    this.form.patchValue({
      title: title ?? '',
      jobDescription: jobDescription ?? '',
      consumerDescription: consumerDescription ?? '',
    });
    this.form.markAsPristine();
    this.form.markAsUntouched();
  }

  protected answers(): PostJobObject {
    return this.form.getRawValue();
  }

  protected override async continue(): Promise<void> {
    if (await this.section().knowsParticipant()) await super.continue();
  }
}
