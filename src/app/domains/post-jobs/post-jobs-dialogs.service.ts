import { inject, Service } from '@angular/core';
import { OverlaysService } from '@core/overlays/overlays.service';

/** What led to a new job, for the analytics side. */
interface Beginning {
  source?: string;
  origin?: string;
}

/** Opens the dialogs about new jobs, from wherever a client wants one. */
@Service()
export class PostJobsDialogsService {
  private readonly overlays = inject(OverlaysService);

  /** A standard job or one for the next hours: the dialog leads on to what was chosen. */
  async chooseJobType(componentProps: Beginning = {}): Promise<void> {
    const { CreateJobPopupComponent } = await import('@pages/post-jobs/create-job-popup/create-job-popup.component');
    await this.overlays.modal({
      component: CreateJobPopupComponent,
      cssClass: 'fullpage-modal',
      showBackdrop: true,
      componentProps,
    });
  }
}
