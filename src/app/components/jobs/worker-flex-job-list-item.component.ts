import { Component, inject, input } from '@angular/core';
import { lastMinuteJobPath } from '@domains/last-minute/last-minute-path';
import { NavController } from '@ionic/angular/nav-controller';
import { IonIcon } from '@shared/icons/icon.component';
import { JobStatusChipsComponent, type JobWithStatus } from '@shared/status-chips/job-status-chips.component';
import { FlexJobDateTimeComponent } from './flex-job-date-time.component';

type WorkersFlexJob = JobWithStatus & {
  id: string;
  title: string | null;
  status?: { clientStatus?: string | null } | null;
  timestamps?: { startTime?: string | null; endTime?: string | null } | null;
  location?: { address?: string | null } | null;
};

/** A Last Minute job as a worker finds it in lists. */
@Component({
  selector: 'app-worker-flex-job-list-item',
  imports: [FlexJobDateTimeComponent, IonIcon, JobStatusChipsComponent],
  template: `
    <div class="card">
      <button type="button" class="target" [attr.aria-label]="job().title" (click)="view()"></button>
      <div class="chips"><app-job-status-chips [job]="job()" /></div>
      <h2>{{ job().title }}</h2>
      <div class="fact"><ion-icon name="zv-pin-line" aria-hidden="true" />{{ job().location?.address }}</div>
      <app-flex-job-date-time [job]="job()" />
      <ion-icon class="arrow" name="zv-arrow-ios-forward" aria-hidden="true" />
    </div>
  `,
  styleUrl: './job-card.scss',
})
export class WorkerFlexJobListItemComponent {
  private readonly navController = inject(NavController);

  readonly job = input.required<WorkersFlexJob>();

  protected view(): void {
    void this.navController.navigateForward(lastMinuteJobPath(this.job(), 'carer'));
  }
}
