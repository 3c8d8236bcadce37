import { Component, inject, input } from '@angular/core';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { PostJobsService } from '@domains/post-jobs/post-jobs.service';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { SingleFlight } from '@core/util/single-flight';
import { NavController } from '@ionic/angular/nav-controller';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { FeatureTileComponent } from '@shared/feature-tile/feature-tile.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';

/** A new job is a standard one, or one for the next hours. */
@Component({
  selector: 'app-create-job-popup',
  imports: [DialogFrameComponent, FeatureTileComponent, HeadingComponent, IonIcon],
  templateUrl: './create-job-popup.component.html',
  styleUrl: './create-job-popup.component.scss',
})
export class CreateJobPopupComponent {
  private readonly postJobsService = inject(PostJobsService);
  private readonly navController = inject(NavController);
  private readonly analytics = inject(AnalyticsService);
  private readonly closeModal = injectCloseOwnModal();
  private readonly choosing = new SingleFlight();

  /** What led here, for the analytics side. */
  readonly source = input<string>();
  readonly origin = input<string>();

  protected readonly differences = [
    { name: 'Workers reply within', standard: '24 hours', lastMinute: '2 hours' },
    { name: 'Job post expires after', standard: '30 days', lastMinute: '2 days at most' },
    { name: 'Can search for workers and invite them to apply', standard: 'Yes', lastMinute: 'No' },
    { name: 'Maximum number of offers from workers', standard: 'No limit', lastMinute: '5' },
  ];

  ionViewDidEnter(): void {
    this.analytics.page('client_public_choose_job_type', {}, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
  }

  protected createRegularJob(): Promise<void> {
    return this.choosing.run(async () => {
      await this.closeModal();
      await this.postJobsService.getDraftJobDetails('public', null, this.tracking());
    });
  }

  protected createFlexJob(): Promise<void> {
    return this.choosing.run(async () => {
      await this.navController.navigateForward('/flex/jobs/create/info', { queryParams: this.tracking() });
      await this.closeModal();
    });
  }

  private tracking() {
    const source = this.source();
    const origin = this.origin();
    return { ...(source && { source }), ...(origin && { origin }) };
  }
}
