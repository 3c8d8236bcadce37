/*
 * Puts the two lists of replacement jobs into one dialog, with a way to all jobs below them. It
 * holds no job data: each list loads its own and reports only that it is done, by emitting close
 * after it has navigated. Those events and the Close button lead to the same closeModal.
 */
import { Component, inject } from '@angular/core';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { NavController } from '@ionic/angular/nav-controller';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { LastMinuteJobsComponent } from './last-minute-jobs.component';
import { OneOffJobsComponent } from './one-off-jobs.component';

/** What a worker can do in the time of a cancelled session. */
@Component({
  selector: 'app-recommended-jobs-modal',
  imports: [
    BannerComponent,
    ButtonComponent,
    DialogFrameComponent,
    HeadingComponent,
    LastMinuteJobsComponent,
    OneOffJobsComponent,
  ],
  template: `
    <app-dialog-frame>
      <zelvo-heading heading="h2" color="purple-500">Recommended replacement jobs</zelvo-heading>
      <app-last-minute-jobs (close)="closeModal()" />
      <hr />
      <app-one-off-jobs (close)="closeModal()" />
      <hr />
      <zelvo-banner category="headed-callout" color="lilac-50" heading="Haven't found what you are looking for?">
        <zelvo-button class="controls" category="outline" (onClick)="viewAllJobs()">View all jobs</zelvo-button>
      </zelvo-banner>
      <div class="buttons">
        <zelvo-button expand="block" size="large" (onClick)="closeModal()">Close</zelvo-button>
      </div>
    </app-dialog-frame>
  `,
  styles: `
    hr {
      margin-block: 1.5rem;
      border-top: 1px solid var(--zv-grey-100);
    }
    zelvo-banner {
      margin-inline: 0;
    }
  `,
})
export class RecommendedJobsModalComponent {
  /**
   * Fetched while the component is being made, when injection is possible, and called later from
   * the template and from viewAllJobs.
   */
  protected readonly closeModal = injectCloseOwnModal();
  private readonly navController = inject(NavController);

  protected async viewAllJobs(): Promise<void> {
    // Goes to the page first and closes afterwards, in the same order as the lists do. If the
    // navigation throws, the dialog is still there.
    await this.navController.navigateForward('/jobs/carer');
    await this.closeModal();
  }
}
