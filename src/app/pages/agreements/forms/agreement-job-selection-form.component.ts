import { Component, computed, inject, input, output } from '@angular/core';
import type { OpenJob } from '@domains/clients/consumers.service';
import { JobsService } from '@domains/jobs/jobs.service';
import { IonChip } from '@ionic/angular/ion-chip';
import { IonItem } from '@ionic/angular/ion-item';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { HeadingComponent } from '@shared/heading/heading.component';
import { MomentDisplayComponent } from '@shared/moment-display/moment-display.component';
import { injectStreamlinedFlow } from './streamlined-flow';

/** A choice of one of the client's jobs, or of none. */
@Component({
  selector: 'app-agreement-job-selection-form',
  imports: [HeadingComponent, IonChip, IonItem, IonRadio, IonRadioGroup, MomentDisplayComponent],
  templateUrl: './agreement-job-selection-form.component.html',
  styleUrl: './agreement-job-selection-form.component.scss',
})
export class AgreementJobSelectionFormComponent {
  private readonly jobsService = inject(JobsService);

  readonly jobs = input<OpenJob[]>([]);
  readonly selectedJob = input<OpenJob | null>();
  /** Null for a job that is not listed. */
  readonly valueChange = output<OpenJob | null>();

  protected readonly isStreamlinedFlowEnabled = injectStreamlinedFlow();
  protected readonly choices = computed(() =>
    this.jobs().map(job => ({
      job,
      title: this.jobsService.generateTitle(job, true),
      event: job.workerFields?.jobShared,
      frequency: job.frequency === 'once_off' ? 'One-off' : 'Ongoing',
    })),
  );

  protected choose(id: string | null): void {
    this.valueChange.emit(this.jobs().find(job => job.id === id) ?? null);
  }
}
