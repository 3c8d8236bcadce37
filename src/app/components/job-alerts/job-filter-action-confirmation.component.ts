import { Component, inject, input } from '@angular/core';
import {
  type JobFilterAlert,
  JobFilterAlertsService,
  type JobFilterPreview,
  type JobSearchFilter,
} from '@domains/job-alerts/job-filter-alerts.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { actionFailed } from '@core/overlays/texts';
import { SingleFlight } from '@core/util/single-flight';
import { ButtonComponent } from '@shared/button/button.component';
import { JobFilterPreviewComponent } from './job-filter-preview.component';
import { JobFilterSuccessMsgComponent } from './job-filter-success-msg.component';

/**
 * Asks before a job search becomes an alert, or an alert goes. A popover, which closes with the new alert, with true for
 * one that is gone, or with nothing.
 */
@Component({
  selector: 'app-job-filter-action-confirmation',
  imports: [ButtonComponent, JobFilterPreviewComponent],
  template: `
    @let isNew = action() === 'create';
    <h2 class="h4">
      {{
        isNew
          ? 'Do you want to receive alerts of new jobs that match this criteria?'
          : 'Are you sure you want to remove this alert and stop receiving jobs that match this criteria?'
      }}
    </h2>
    <p>{{ jobFilter().location }}</p>
    <app-job-filter-preview [jobFilter]="jobFilter()" />
    @if (isNew && !jobAlertsAvailability()) {
      <p><strong>Note:</strong> Your availability settings will be adjusted so you’ll receive job alerts.</p>
    }
    <div class="buttons">
      <zelvo-button category="outline" expand="block" (onClick)="close()">{{
        isNew ? 'No, thanks' : 'Cancel'
      }}</zelvo-button>
      <zelvo-button expand="block" (onClick)="performAction()">{{ isNew ? 'Yes, please' : 'Yes' }}</zelvo-button>
    </div>
  `,
  styleUrl: './job-alert-popover.scss',
})
export class JobFilterActionConfirmationComponent {
  private readonly jobFilterAlertsService = inject(JobFilterAlertsService);
  private readonly overlays = inject(OverlaysService);
  private readonly acting = new SingleFlight();

  readonly jobFilter = input.required<JobFilterAlert | JobFilterPreview>();
  readonly action = input.required<'create' | 'delete'>();
  /** The search, for "create". */
  readonly currentFilters = input<JobSearchFilter>();
  readonly jobAlertsAvailability = input(true);

  protected async close(result?: JobFilterAlert | true): Promise<void> {
    await this.overlays.closePopover(result);
  }

  protected performAction(): Promise<void> {
    return this.acting.run(async () => {
      const isNew = this.action() === 'create';
      try {
        const act = (): Promise<JobFilterAlert | true> => (isNew ? this.createFilter() : this.deleteFilter());
        await this.close(await this.overlays.busy('', act));
      } catch (failure) {
        await this.close();
        await this.overlays.tellFailure(failure, actionFailed);
        return;
      }
      if (isNew) await this.showSuccessMsg();
    });
  }

  private createFilter(): Promise<JobFilterAlert> {
    return this.jobFilterAlertsService.create(this.currentFilters()!);
  }

  private async deleteFilter(): Promise<true> {
    await this.jobFilterAlertsService.destroy(this.jobFilter() as JobFilterAlert);
    return true;
  }

  private async showSuccessMsg(): Promise<void> {
    await this.overlays.popover({ component: JobFilterSuccessMsgComponent, translucent: true });
  }
}
