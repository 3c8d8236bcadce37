import { Component } from '@angular/core';
import type { PostJobObject } from '@domains/post-jobs/post-job-object';
import { JobPostFrameComponent } from '../frame/job-post-frame.component';
import { PostJobFormPage } from '../post-job-step.page';
import { preferencesForm, PreferencesSharedComponent } from '../sections/preferences-shared.component';

/** The worker whom the client would like. */
@Component({
  selector: 'app-preferences',
  imports: [JobPostFrameComponent, PreferencesSharedComponent],
  template: `
    <app-job-post-frame
      heading="Preferences"
      nextId="preferencesPreviewButton"
      nextLabel="Preview"
      [step]="step"
      (previous)="back()"
      (next)="continue()"
    >
      <app-preferences-shared [form]="form" />
    </app-job-post-frame>
  `,
})
export class PreferencesComponent extends PostJobFormPage {
  readonly step = 'preferences';
  protected readonly pageEvent = 'client_jobpost_preferences';
  protected override readonly refusalsShown = 1;
  readonly form = preferencesForm();

  protected fill({ carerDescription, preferredWorker }: PostJobObject): void {
    this.form.reset({ carerDescription: carerDescription ?? '', gender: preferredWorker?.gender ?? 'nopref' });
  }

  protected answers(): PostJobObject {
    const { carerDescription, gender } = this.form.getRawValue();
    return { carerDescription, preferredWorker: { gender } };
  }

  /** The back end says what is wrong with a text, once the client has seen the whole job. */
  protected override isComplete(): boolean {
    return true;
  }
}
