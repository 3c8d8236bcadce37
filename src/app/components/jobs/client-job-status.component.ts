import { Component, input } from '@angular/core';
import { IonChip } from '@ionic/angular/ion-chip';
import { IonIcon } from '@shared/icons/icon.component';
import { JobStatusColorPipe } from './job-status-color.pipe';

interface CheckedJob {
  approved?: boolean | null;
  status?: { clientStatus?: string | null; clientStatusDescription?: string | null } | null;
}

/** How a client's public job stands. One that nobody has checked yet is seen by no worker, whatever its status says. */
@Component({
  selector: 'app-client-job-status',
  imports: [IonChip, IonIcon, JobStatusColorPipe],
  template: `
    @if (!job().approved) {
      <ion-chip color="red-50"><ion-icon name="zv-alert-triangle-line" aria-hidden="true" />Under moderation</ion-chip>
    } @else {
      <ion-chip [color]="job().status?.clientStatus | jobStatusColor">{{
        job().status?.clientStatusDescription
      }}</ion-chip>
    }
  `,
  styles: ':host { display: contents; }',
})
export class ClientJobStatusComponent {
  readonly job = input.required<CheckedJob>();
}
