import { afterNextRender, Component, inject, input, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { JobFilterActionConfirmationComponent } from '@components/job-alerts/job-filter-action-confirmation.component';
import { JobFilterPreviewComponent } from '@components/job-alerts/job-filter-preview.component';
import { type JobFilterAlert, JobFilterAlertsService } from '@domains/job-alerts/job-filter-alerts.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { SingleFlight } from '@core/util/single-flight';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { NavController } from '@ionic/angular/nav-controller';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';

/** The worker's job alerts, which can be looked into and removed. */
@Component({
  selector: 'app-job-filter-alert-list',
  imports: [BannerComponent, ButtonComponent, IonSpinner, JobFilterPreviewComponent],
  templateUrl: './job-filter-alert-list.component.html',
  styleUrl: './job-filter-alert-list.component.scss',
})
export class JobFilterAlertListComponent {
  protected readonly jobFilterAlertsService = inject(JobFilterAlertsService);
  private readonly navController = inject(NavController);
  private readonly overlays = inject(OverlaysService);
  private readonly closeModal = injectCloseOwnModal();
  private readonly asking = new SingleFlight();

  readonly jobAlertsAvailability = input(true);
  protected readonly alerts = toSignal(this.jobFilterAlertsService.listSub, { requireSync: true });
  /** The ids of the alerts whose details are open. */
  protected readonly expanded = signal<string[]>([]);

  constructor() {
    afterNextRender(() => void this.jobFilterAlertsService.refresh());
  }

  protected toggle(id: string): void {
    this.expanded.update(ids => (ids.includes(id) ? ids.filter(other => other !== id) : [...ids, id]));
  }

  protected removeFilter(jobFilter: JobFilterAlert): Promise<void> {
    return this.asking.run(async () => {
      await this.overlays.popover({
        component: JobFilterActionConfirmationComponent,
        componentProps: { jobFilter, action: 'delete' },
        translucent: true,
      });
    });
  }

  protected async goToManageAvailability(): Promise<void> {
    await this.closeModal();
    await this.navController.navigateForward('/availability');
  }
}
